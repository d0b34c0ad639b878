#include <cmath>

#include "Encounter.ui.h"
#include "GlobalBonus.ui.h"
#include "Item.ui.h"
#include "Rich.tables.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Role.h"

// Hands are numbered from 1: each beats the next one, and the last beats the first.
class JSEventCaiQuanLogic : public JSEventCaiQuanBase {
    enum Outcome { WIN, DRAW, LOSE };
    int chosen = 0;
    bool isThrown = false;

    void setView() override {
        // The prize comes before the hands have shown who wins it, and also to who doesn't wait for that.
        on(g_signal_FGQB_CAIQUAN_GET_ITEM, [](auto& prizes) {
            ui::director().scheduler.once(1.5, [prizes, role = currentRole()] {
                if (role == currentRole()) inTurn([prizes] { open(GlobalBonus{prizes}); });
            });
        });
    }
    void updateView() override {
        view->Node_foot->update({arg.event, [this](auto& event) { follow(event); }});
        if (!isThrown) wait();
    }
    void follow(const DiscoverEvent& event) {
        const auto& facts = event.eventParam;
        isThrown = chosen && facts.size() > 1;  // else the throw or its answer was lost with the connection
        view->update({event});
        if (isThrown) after(1, [this, outcome = facts[1]] { showOutcome(outcome); });
    }
    void wait() {
        isThrown = false;
        for (auto* hand : {view->Image_girl, view->Image_girlbg}) {
            show(hand, 1);
            wave(hand);
        }
    }

    static void show(ui::ImageView* image, int hand) { image->loadTexture(formatText("image/ui/icon/hand%d.png", {hand})); }
    static void wave(ui::ImageView* hand) {
        hand->stopAllActions();
        hand->run(ui::eachFrame([hand, age = 0.f](float seconds) mutable { hand->setRotation(10 * std::sin((age += seconds) * 8)); }));
    }
    static void shake(ui::ImageView* image, int first) {
        image->stopAllActions();
        image->setRotation(0);
        image->run(ui::eachFrame([image, first, age = 0.f](float seconds) mutable {
            age += seconds;
            show(image, (first + static_cast<int>(age * 15)) % 3 + 1);
        }));
    }

    void chooseCai(int hand) {
        if (isThrown || arg.event.eventStatus != 0) return;
        chosen = hand;
        isThrown = true;
        shake(view->Image_girlbg, 0);
        shake(view->Image_girl, 1);
        view->Node_foot->logic->operate(hand);
    }
    void onImage_QuanBg1Click() override { chooseCai(1); }
    void onImage_QuanBg2Click() override { chooseCai(2); }
    void onImage_QuanBg3Click() override { chooseCai(3); }

    void showOutcome(int outcome) {
        const int other = outcome == WIN ? chosen % 3 + 1 : outcome == DRAW ? chosen : (chosen + 1) % 3 + 1;
        for (auto* image : {view->Image_girlbg, view->Image_girl}) image->stopAllActions();
        show(view->Image_girlbg, chosen);
        show(view->Image_girl, other);
        if (outcome >= WIN && outcome <= LOSE)
            view->Text_Title->setString(l_lang->getText("JSEventCaiQuanLogic" + std::to_string(outcome)));
    }

    void onButton_delete_CopyClick() override {
        open(JSEventCaiQuanJiangLi{rich_RichDiscoverRPSTemplateVO.getBonuses(arg.event.eventTempId)});
    }
};
LOGIC(JSEventCaiQuan)

class JSEventCaiQuanJiangLiLogic : public JSEventCaiQuanJiangLiBase {
    void updateView() override {
        size_t place = 0;
        for (auto* holder : {view->Panel_item1, view->Panel_item2, view->Panel_item3}) {
            holder->setVisible(place < arg.rewards.size());
            if (place < arg.rewards.size()) holder->update(arg.rewards[place++]);
        }
    }
};
LOGIC(JSEventCaiQuanJiangLi)
