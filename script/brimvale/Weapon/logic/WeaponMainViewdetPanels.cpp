// The parts of WeaponMainViewdetail.
#include "AttributeList.ui.h"
#include "Item.tables.h"
#include "WeaponMainViewdetail.ui.h"
#include "Weaponcell.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "network/item.h"

// A uuid takes precedence: the owned weapon's own templateId is looked up, and tid counts only
// when uuid is empty.
static int templateOf(const std::string& uuid, int tid) { return uuid.empty() ? tid : WeaponModel::getWeapon(uuid).templateId; }

class WeaponMainViewdetAttLogic : public WeaponMainViewdetAttBase {
    void updateView() override {
        const bool isOwned = !arg.data.empty();
        // Without a uuid there is no bag item to read, so this substitute carries just the
        // template's quality, enough to ask for base attributes.
        const BagItem usual{.quality = static_cast<int8_t>(item_ItemTemplateVO.getQuality(arg.tid))};
        const auto& weapon = isOwned ? WeaponModel::getWeapon(arg.data) : usual;
        view->Node_attributes->update({WeaponModel::getBaseAttrs(weapon)});
        // The button needs an owned weapon below darkGold; a mere template has no uuid to hand to
        // openHub.
        view->Button_68->setVisible(isOwned && weapon.quality < WeaponModel::darkGold);
    }
    void onButton_68Click() override { WeaponModel::openHub(arg.data, "SJ"); }
};
LOGIC(WeaponMainViewdetAtt)

class WeaponMainViewdetlianhuaLogic : public WeaponMainViewdetlianhuaBase {
    void updateView() override {
        const auto lines = writeEightRows(WeaponModel::getWeapon(arg.data), true);
        // The loop follows the lines, so the view must have at least as many Text_att nodes as
        // writeEightRows returns.
        for (int i = 0; i < std::ssize(lines); ++i) {
            view->Text_att[i]->setString(lines[i].text);
            view->Text_att[i]->setTextColor(lines[i].color);
        }
    }
    void onButton_68Click() override {
        // Quality is read at the click, so a weapon that has reached darkGold since the last
        // update already opens "AJLH" instead of "LH".
        const bool isDark = WeaponModel::getWeapon(arg.data).quality >= WeaponModel::darkGold;
        WeaponModel::openHub(arg.data, isDark ? "AJLH" : "LH");
    }
};
LOGIC(WeaponMainViewdetlianhua)

class WeaponMainViewdetkillLogic : public WeaponMainViewdetkillBase {
    void updateView() override {
        const int quality = WeaponModel::getWeapon(arg.data).quality;
        // The shown number is one below the stored quality, so quality 3 reads 2; ProjectNode_2
        // gets the unshifted value.
        view->Text_attnum1_Copy->setString(quality - 1);
        view->ProjectNode_2->update({quality});
    }
};
LOGIC(WeaponMainViewdetkill)

class WeaponMainViewdetuersLogic : public WeaponMainViewdetuersBase {
    void updateView() override { view->Text_attnum1_Copy->setString(WeaponModel::getHeroNames(templateOf(arg.data, arg.tid))); }
};
LOGIC(WeaponMainViewdetuers)

class WeaponMainViewdetdetailLogic : public WeaponMainViewdetdetailBase {
    void updateView() override { view->Text_attnum1_Copy->setString(item_ItemTemplateVO.getDesc(templateOf(arg.data, arg.tid))); }
};
LOGIC(WeaponMainViewdetdetail)
