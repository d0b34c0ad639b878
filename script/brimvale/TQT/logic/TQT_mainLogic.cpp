/*
 * Drives the main window of the platform event. Opening it sends three requests; each panel
 * message then redraws the stage, the numbers, the buttons and the row of boxes with its bar,
 * while the activity signals refresh the end day and shut the windows once the event is over. The
 * level last seen here is remembered, so that a rise between two panel messages opens the upgrade
 * popup.
 */
#include <algorithm>
#include <optional>

#include "Stage.tables.h"
#include "TQT_main.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kActType.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_TQT.h"

static constexpr const auto& boxes = stage_TongQueBuildBoxTemplateVO;
static constexpr const auto& platforms = stage_TongQuePlatformLevelTemplateVO;

// Sorted because the callers take the front as the first box of the level and the back as its
// last.
static std::vector<int64_t> boxesOf(int level) {
    auto found = boxes.keysWith("platformLevel", level);
    std::ranges::sort(found);
    return found;
}

class TQT_mainLogic : public TQT_mainBase {
    // Empty until the first panel message, so opening the window does not count as a rise in
    // level.
    std::optional<int> knownLevel;  // that the player has seen here

    void setView() override {
        dot(view->Button_1, [] { return l_profile->TQT->getAcountNum(); });
        // This dot waits until getAcountNum is 0, so the two buttons do not ask for attention
        // together.
        dot(view->Button_2, [] { return !l_profile->TQT->getAcountNum() && Profile_TQT::canAccent(); });
        on(GC_TONGQUE_PANEL, [this] { showPanel(); });
        on(g_signal_actList_Back, [this] { showEvent(); });
        on(g_signal_UPDATE_RED_POINT, [this] { showEvent(); });
    }
    void requestMsg() override {
        send(CG_OPEN_TONGQUE_PANEL{});
        send(CG_ACTIVITY_INFO{kActType::BRONZE_TERRACE});
        send(CG_TONGQUE_QUEST_RECOVER_LIST{});
    }

    void showEvent() {
        const auto* event = Profile_TQT::getActList();
        // Without event data nothing is known about its end, so the window stays open and
        // unchanged.
        if (!event || event->activityTempList.empty()) return;
        view->Text_day->setString(CommonUtil::timeStampConvertToDate(event->activityTempList[0].endTime));
        if (Profile_TQT::isRunning()) return;
        // The windows opened from here go first, as they belong to the event that has ended.
        for (const char* module : {"TQT_quest", "TQT_box", "TQT_look"}) close(module);
        alert("10798");
        close();
    }

    void showPanel() {
        const auto& panel = l_profile->TQT->getPanel();
        greet(panel.platformLevel);
        view->Node_bar->setVisible(true);
        view->Image_stage->setVisible(true);
        view->Image_stage->loadTexture(formatText("image/ui/TQT/%d.png", {platforms.getModelId(panel.platformLevel)}));
        view->Text_LV->setString(l_lang->getText("ActGMMainCellLogic1", {panel.platformLevel}));
        view->Text_num->setString(panel.buildVal);
        view->Text_jc2->setString(panel.ascendDays);
        view->Text_jc4->setString(formatText("%s%%", {100 * speedUp(panel.ascendDays)}));
        view->Text_dtcsnum->setString(panel.canAscendNum);
        // The two buttons exclude each other: the first works while ascents are left, the second
        // once there are none.
        view->Button_1->setEnabled(panel.canAscendNum > 0);
        view->Button_2->setEnabled(panel.canAscendNum <= 0);
        showBoxes(panel);
    }

    void greet(int level) {
        const int before = knownLevel.value_or(level);
        // The maximum keeps a lower level in a later message from undoing what was seen. Messages
        // with levels 3, 4 and 4 open the popup once, at the first 4.
        knownLevel = std::max(before, level);
        l_profile->TQT->setCurTongQueTaiLevel(*knownLevel);
        if (level > before) inTurn([level] { open(TQT_Upgrade{level}); });
    }

    // More days than the table has add as much as its last one.
    static double speedUp(int days) {
        const auto& rates = stage_TongQueAscendDaysBuildValAddTemplateVO;
        // The loop looks for the greatest key not above days, whatever order the keys come in.
        // With keys 1, 3 and 7, 5 days take the rate of 3. Days below the smallest key leave the
        // rate at 0.
        double rate = 0;
        int64_t last = 0;
        for (const int64_t row : rates.getKeyList())
            if (row <= days && row > last) last = row, rate = rates.getAddRate(row);
        return rate;
    }

    void showBoxes(const GCTongquePanelMessage& panel) {
        const auto ids = boxesOf(panel.platformLevel);
        const float width = view->Panel_boxes->getContentSize().width;
        auto* row = refill(view->Panel_boxes, new ui::Node);
        for (size_t place = 0; place < ids.size(); ++place) {
            auto* box = row->addChild(create(TQT_LvBox{static_cast<int>(ids[place])}));
            // Boxes are spread evenly with the last at the right end, where the bar is full: 4
            // boxes on a width of 400 aim at 100, 200, 300 and 400, less half a box. Multiplying
            // by the float width first avoids a whole-number division.
            box->setPosition(width * (place + 1) / ids.size() - box->getContentSize().width / 2, 0);
        }
        view->LoadingBar_1->setPercent(100 * progress(ids, panel));
    }

    // From the last box of the level below, or the very first of all, to the last one of this level. A single box fills from nothing.
    static float progress(const std::vector<int64_t>& ids, const GCTongquePanelMessage& panel) {
        if (ids.empty()) return 0;
        const auto below = boxesOf(panel.platformLevel - 1);
        const float first = boxes.getBuildVal(ids.front()), end = boxes.getBuildVal(ids.back());
        // With boxes at 100, 200 and 300, a last box below at 50 and a buildVal of 175, the bar is
        // at (175 - 50) / (300 - 50), one half. With no boxes below it starts at 100 and shows
        // 0.375.
        const float start = first == end ? 0 : below.empty() ? first : boxes.getBuildVal(below.back());
        // No range is left to divide by here, so the bar is either full or empty.
        if (end <= start) return panel.buildVal >= end;
        return std::clamp((panel.buildVal - start) / (end - start), 0.f, 1.f);
    }

    void onButton_1Click() override {
        send(CG_TONGQUE_ASCEND{});
        rest(view->Button_1, GC_TONGQUE_PANEL);
    }
    void onButton_2Click() override { open("TQT_quest"); }
    void onButton_lookClick() override { open("TQT_look"); }
    void onButton_20Click() override { help({"TQT_mainLogic0", "TQT_mainLogic1", "TQT_mainLogic2", "TQT_mainLogic3"}); }
};
LOGIC(TQT_main)
