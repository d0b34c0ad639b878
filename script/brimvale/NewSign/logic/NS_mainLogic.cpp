#include <algorithm>
#include <utility>

#include "AlertTxt.ui.h"
#include "Dailyregist.tables.h"
#include "Item.ui.h"
#include "NS_main.ui.h"
#include "Rewards.ui.h"
#include "base/effect/EffectManager.h"
#include "base/util/Records.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_NewSign.h"

// "05" of the day that has the key 105
static std::string dayText(int64_t key) {
    const std::string digits = std::to_string(key);
    return digits.size() < 3 ? digits : digits.substr(1, 2);
}
static int dayOf(int64_t key) { return std::atoi(dayText(key).c_str()); }

template <class Table>
static std::vector<int64_t> rowsOf(const Table& table, int event) {
    std::vector<int64_t> keys = table.keysWith("gmId", event);
    std::ranges::sort(keys);
    return keys;
}

class NS_mainLogic : public NS_mainBase {
    static constexpr int columns = 6;
    bool isAtToday = false;  // from then on the player scrolls

    void setView() override {
        on(g_signal_FRESH_NEWSIGN_PANEL, [this] { showPanel(); });
    }
    void requestMsg() override { Profile_NewSign::askOpenPanel(); }

    void showPanel() {
        const auto& panel = l_profile->newsign->getNewSignInfo();
        const auto days = rowsOf(dailyregist_ExpeditionRegistTemplateVO, panel.gmId);
        const auto isMissed = [](int64_t day) { return l_profile->newsign->getChkinState(dayOf(day)) == Profile_NewSign::missed; };
        view->Text_tipTitle_Copy_Copy->setString(panel.retroactiveCount);
        view->Text_day1->setString(panel.registedDays.size());
        view->Text_day2->setString(std::ranges::count_if(days, isMissed));
        showEvent(panel.gmId);
        showBoxes(panel);
        asynLoadListView(view->ListView_item, days, [](auto day) { return create(NS_mainCell{static_cast<int>(day)}); },
                         {.columns = columns, .onDone = [this, today = panel.curDay] { bringIntoSight(today); }});
    }
    void bringIntoSight(int today) {
        if (!std::exchange(isAtToday, true)) view->ListView_item->jumpToItem(static_cast<size_t>(std::max(today - 1, 0) / columns));
    }

    void showEvent(int event) {
        enum { hero = 1, animal = 2 };
        const auto& events = dailyregist_ExpeditionRegistInfoTemplateVO;
        const int type = events.getType(event);
        view->Text_tipTitle->setString(events.getName(event));
        view->Text_tipTitle->setTextColor(kQualityFontColor3b(events.getQuality(event)));
        view->Text_tip->setString(events.getDesc(event));
        if (type != hero && type != animal) return;
        view->Image_hero->setVisible(true);
        const char* picture = type == hero ? "image/hero/halfbody/%d.pvr.ccz" : "image/animals/%d.pvr.ccz";
        view->Image_hero->loadTexture(formatText(picture, {events.getPic(event)}));
    }

    void showBoxes(const GCExpeditionRegistPanelMessage& panel) {
        const auto& rows = dailyregist_ExpeditionTotalRegistTemplateVO;
        RewardBar bar{.have = std::ssize(panel.registedDays)};
        for (const int64_t key : rowsOf(rows, panel.gmId)) {
            const int number = static_cast<int>(bar.boxes.size()) + 1;
            bar.boxes.push_back({.need = static_cast<int64_t>(rows.getDays(key)),
                                 .isTaken = contains(panel.givenRegistTotalBoxs, key),
                                 .tap = [number, event = panel.gmId](BoxState) {
                                     open(NS_box{number, event});
                                 }});
        }
        view->Bar_boxes->setVisible(!bar.boxes.empty());
        view->Bar_boxes->update(bar);
    }

    void onButton_helpClick() override { help({"NS_mainLogic0", "NS_mainLogic1", "NS_mainLogic2", "NS_mainLogic3", "NS_mainLogic4"}); }
};
LOGIC(NS_main)

class NS_mainCellLogic : public NS_mainCellBase {
    using Sign = Profile_NewSign;
    Sign::Day state() const { return l_profile->newsign->getChkinState(dayOf(arg.day)); }

    void setView() override {
        dot(view, [this] { return state() == Sign::canSign; });
    }
    void updateView() override {
        const auto& days = dailyregist_ExpeditionRegistTemplateVO;
        const Sign::Day now = state();
        const int vip = days.getVipLevel(arg.day);
        view->Text_2->setString(l_lang->getText("NS_mainCellLogic2", {dayText(arg.day)}));
        view->ProjectNode_1->update({.type = static_cast<int>(days.getBonusBonusType0(arg.day)),
                                     .id = static_cast<int>(days.getBonusBonusId0(arg.day)),
                                     .count = static_cast<int64_t>(days.getBonusBonusCount0(arg.day)),
                                     .isshowdetail = now == Sign::notYet || now == Sign::hasSigned});
        view->Node_1->setVisible(vip > 0);
        view->Text_vip->setString(l_lang->getText("VipMainViewLogic0", {vip}));
        view->Image_select->setVisible(now == Sign::canSign);
        view->Image_ok->setVisible(now == Sign::hasSigned);
        view->ProjectNode_1->setCascadeOpacity(true);
        view->ProjectNode_1->setOpacity(now == Sign::hasSigned ? 90 : 255);
        view->Image_kbq->setVisible(now == Sign::missed);
        if (now == Sign::canSign) shine();
    }
    void shine() {
        const ui::Size size = view->ProjectNode_1->getContentSize();
        view->ProjectNode_1->addChild(EffectManager("47").play(1, 11).node.get())->setPosition(size.width / 2, size.height / 2 + 3);
    }

    void onPanel_btnClick() override {
        const Sign::Day now = state();
        if (now == Sign::missed && l_profile->newsign->getNewSignInfo().retroactiveCount <= 0) return alert("NS_mainCellLogic1");
        if (now == Sign::missed && l_profile->character->getNewSignCount().curCount <= 0) return alert("NS_mainCellLogic0");
        if (now == Sign::missed || now == Sign::canSign) Sign::sendMsgRegist(dayOf(arg.day));
    }
};
LOGIC(NS_mainCell)

class NS_boxLogic : public NS_boxBase {
    int row = 0;  // 0: there is no such box

    void setView() override {
        on(g_signal_FRESH_NEWSIGN_PANEL, [this] { showState(); });
    }
    void updateView() override {
        const auto& boxes = dailyregist_ExpeditionTotalRegistTemplateVO;
        for (const int64_t key : boxes.keysWith("gmId", arg.GMid))
            if (key % 100 == arg.id) row = static_cast<int>(key);
        view->ListView_1->update({{boxes.getBonusBonusType0(row), boxes.getBonusBonusId0(row), boxes.getBonusBonusCount0(row)}});
        showState();
    }
    void showState() {
        const auto state = row ? l_profile->newsign->getBoxState(row) : Profile_NewSign::closed;
        view->Btn_close->setVisible(state != Profile_NewSign::drawn);
        view->Btn_close->setEnabled(state == Profile_NewSign::canDraw);
        view->Image_get->setVisible(state == Profile_NewSign::drawn);
    }

    void onBtn_closeClick() override {
        Profile_NewSign::sendReceiveBox(row);
        close();
    }
};
LOGIC(NS_box)
