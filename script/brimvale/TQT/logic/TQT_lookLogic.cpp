/*
 * Lets the player page through the platform levels one at a time, starting at level 1. The first
 * draw and both arrow handlers go through showLevel, which stores the level and redraws everything
 * that depends on it. The small popup at the end shares pictureOf, shows the level it was opened
 * with and closes itself after 1.2 seconds.
 */
#include <algorithm>

#include "Rewards.ui.h"
#include "Stage.tables.h"
#include "TQT_main.ui.h"
#include "profile/Profile_Camp.h"

static constexpr const auto& platforms = stage_TongQuePlatformLevelTemplateVO;

static std::string pictureOf(int level) { return formatText("image/ui/TQT/%d.png", {platforms.getModelId(level)}); }

class TQT_lookLogic : public TQT_lookBase {
    static constexpr int highest = 10;
    int level = 1;

    void updateView() override { showLevel(level); }
    void showLevel(int shown) {
        // Clamping before anything is drawn keeps the table lookups below within levels 1 to 10,
        // whatever a click asks for.
        level = std::clamp(shown, 1, highest);
        view->Button_left->setVisible(level > 1);
        view->Button_right->setVisible(level < highest);
        view->Text_lv->setString(l_lang->getText("ActGMMainCellLogic1", {level}));
        view->Text_45->setString(platforms.getDesc(level));
        view->Image_build->loadTexture(pictureOf(level));
        view->ListView_2->update({Profile_Camp::getDropGroupItemListInfo(static_cast<int>(platforms.getDropId(level)))});
    }
    void onButton_leftClick() override { showLevel(level - 1); }
    void onButton_rightClick() override { showLevel(level + 1); }
};
LOGIC(TQT_look)

class TQT_UpgradeLogic : public TQT_UpgradeBase {
    void updateView() override {
        view->FrameBg_in->loadTexture(pictureOf(arg.platformLevel));
        view->Text_title->setString(l_lang->getText("ActGMMainCellLogic1", {arg.platformLevel}));
        after(1.2f, [this] { close(); });
    }
};
LOGIC(TQT_Upgrade)
