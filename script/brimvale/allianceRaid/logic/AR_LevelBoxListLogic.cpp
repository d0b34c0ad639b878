#include <numeric>

#include "AR_LevelBoxList.ui.h"
#include "Guildraid.tables.h"
#include "Item.ui.h"
#include "base/util/Records.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_GuildRaid.h"

// The boxes of a stage: five kinds of them, each with so much of the same thing.
struct TeamBoxes {
    static constexpr int kinds = 5;
    int64_t row;

    explicit TeamBoxes(int stage) : row(static_cast<int64_t>(guildraid_GuildRaidSessionTemplateVO.getTeamBoxId(stage))) {}
    static const Guildraid_GuildRaidBoxTemplateVO& table() { return guildraid_GuildRaidBoxTemplateVO; }
    int countOf(int kind) const { return static_cast<int>(table().getBoxesTotalCount(row, kind - 1)); }
    int count() const {
        int all = 0;
        for (int kind = 1; kind <= kinds; ++kind) all += countOf(kind);
        return all;
    }
    Item reward(int kind) const {
        return {.type = static_cast<int>(table().getBonusType(row)),
                .id = static_cast<int>(table().getBonusId(row)),
                .count = static_cast<int64_t>(table().getBoxesBonusCount(row, kind - 1)),
                .isshowdetail = false};
    }
};

class AR_LevelBoxListLogic : public AR_LevelBoxListBase {
    using Opened = GCOpenTeamBoxPanelMessage::Boxs;

    void setView() override {
        on(GC_OPEN_TEAM_BOX_PANEL, [this](auto& panel) { showBoxes(panel); });
    }
    void updateView() override { send(CG_OPEN_TEAM_BOX_PANEL{arg.lv}); }

    void showBoxes(const GCOpenTeamBoxPanelMessage& panel) {
        const TeamBoxes boxes(arg.lv);
        std::vector<int> places(boxes.count());
        std::iota(places.begin(), places.end(), 0);
        asynLoadListView(view->List_Box, std::move(places),
                         [this, boxes, panel](int place) {
                             AR_LevelBox box{.index = place,
                                             .open = [this, isDone = panel.selfReceive](int index) { claim(index, isDone); }};
                             box.isReady = !panel.selfReceive && isWon();
                             if (const auto* opened = findBy(panel.boxs, &Opened::index, place);
                                 opened && opened->boxId >= 1 && opened->boxId <= TeamBoxes::kinds) {
                                 box.reward = boxes.reward(opened->boxId);
                                 box.player = opened->playerName;
                             }
                             return create(box);
                         },
                         {.columns = 5});
    }
    bool isWon() const { return contains(l_profile->guildRaid->getCanReceiveChapterIds(), arg.chapter); }
    void claim(int index, bool isDone) {
        if (isDone) return alert("AR_LevelBoxLogic0");
        if (!isWon()) return alert("AR_LevelBoxLogic1");
        send(CG_RECEIVE_TEAM_BOX_BONUS{arg.lv, index});
    }
    void onButton_11Click() override { open(AR_LookBox{arg.lv}); }
};
LOGIC(AR_LevelBoxList)

class AR_LevelBoxLogic : public AR_LevelBoxBase {
    void updateView() override {
        const bool isOpened = arg.reward.id != 0;
        view->Box->setVisible(!isOpened);
        view->Box->loadTexture(arg.isReady ? "image/ui/global/box/readybox.png" : "image/ui/global/box/box.png");
        view->Panel_item->setVisible(isOpened);
        if (isOpened) view->Panel_item->update(arg.reward);
        view->PlayerName->setString(arg.player);
    }
    void onBoxClick() override {
        if (arg.open) std::function(arg.open)(arg.index);
    }
};
LOGIC(AR_LevelBox)

class AR_LookBoxLogic : public AR_LookBoxBase {
    void setView() override {
        on(GC_PREVIEW_TEAM_BOX, [this](auto& opened) { showLeft(opened.openedBoxCounts); });
    }
    void updateView() override {
        const TeamBoxes boxes(arg.lv);
        for (int kind = 1; kind <= TeamBoxes::kinds; ++kind) view->Item[kind - 1]->update(boxes.reward(kind));
        showLeft({});
        send(CG_PREVIEW_TEAM_BOX{arg.lv});
    }
    void showLeft(const std::vector<int>& opened) {
        const TeamBoxes boxes(arg.lv);
        for (int kind = 1; kind <= TeamBoxes::kinds; ++kind) {
            const int gone = kind <= std::ssize(opened) ? opened[kind - 1] : 0;
            view->Txt_Num[kind - 1]->setString(l_lang->getText("AR_LookBoxLogic0", {boxes.countOf(kind) - gone}));
        }
    }
};
LOGIC(AR_LookBox)
