#include <algorithm>

#include "Encounter.ui.h"
#include "Globalyesorno.ui.h"
#include "base/util/TimeUtil.h"

class EncounterLogic : public EncounterBase {
    bool isAsked = false;  // and not answered yet

    void setView() override {
        on(GC_RICH_DISCOVER_EVENT_UPDATE, [this](auto& update) { follow(update.events); });
        on(GC_RICH_DISCOVER_INFO, [this](auto& info) { seek(info.events); });
    }

    // The answer may bring another trader, who has a number of his own.
    template <class News>
    void follow(const News& news) {
        const bool isAnswer = std::exchange(isAsked, false) && news.eventType == arg.event.eventType;
        if (news.eventId == arg.event.eventId || isAnswer) accept(news);
    }

    // An answer may be lost with the connection. Then the list of those who wait, which is asked for again, tells what has come of it.
    void seek(const std::vector<DiscoverEvent>& waiting) {
        const auto found = std::ranges::find(waiting, arg.event.eventId, &DiscoverEvent::eventId);
        if (found != waiting.end()) return accept(*found);
        if (arg.event.eventStatus != 0) return;
        DiscoverEvent gone = arg.event;
        gone.eventStatus = 1;
        accept(gone);
    }

    template <class News>
    void accept(const News& news) {
        DiscoverEvent& event = arg.event;
        event.eventId = news.eventId;
        event.eventStatus = news.eventStatus;
        event.eventTempId = news.eventTempId;
        event.eventParam = news.eventParam;
        updateView();
        if (const auto changed = arg.changed) changed(DiscoverEvent(event));
    }

    void updateView() override {
        const bool isDone = arg.event.eventStatus != 0;
        view->Button_delete->setVisible(!isDone);
        TimeUtil::countdown(view->Text_time, isDone ? 0 : arg.event.finishTime, {}, [isDone](long long seconds) {
            return isDone ? l_lang->getText("EncounterLogic1")
                          : l_lang->getText("EncounterLogic0", {TimeUtil::formatTimeInterval4(seconds)});
        });
    }

    void operate(int what) override {
        isAsked = true;
        send(CG_RICH_DISCOVER_EVENT_OPERATION{arg.event.eventId, what});
    }

    void onButton_deleteClick() override {
        constexpr int remove = -1;
        open(Globalyesorno{.dis = l_lang->getText("JSEventBoxLogic0"), .callback = [id = arg.event.eventId, dialog = moduleName] {
                               send(CG_RICH_DISCOVER_EVENT_OPERATION{id, remove});
                               close(dialog);
                           }});
    }
};
LOGIC(Encounter)
