#include "Battlefield.tables.h"
#include "WeaponDepot.ui.h"
#include "base/theme/Palette.h"
#include "base/util/AttributeText.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"

class WeaponDepotLogic : public WeaponDepotBase {
    void setView() override {
        on(g_signal_weapon_data_back, [this] { updateView(); });
    }
    void requestMsg() override { send(CG_WEAPON_DEPOT_OPEN{}); }
    void updateView() override {
        asynLoadListView(view->List_weapons, battlefield_WeaponDepotTemplateVO.getKeyList(),
                         [](int64_t weapon) { return create(WeaponDepotCell{static_cast<int>(weapon)}); }, {.columns = 2});
    }
};
LOGIC(WeaponDepot)

class WeaponDepotCellLogic : public WeaponDepotCellBase {
    Profile_BattleField& field = *l_profile->battlefield;

    void updateView() override {
        const auto& weapons = battlefield_WeaponDepotTemplateVO;
        const auto& levels = battlefield_WeaponDepotLevelTemplateVO;
        const auto state = field.getWeaponDataById(arg.weapon);
        const int row = arg.weapon * 100 + std::max<int>(1, state.level);
        view->Text_name->setString(weapons.getWeaponTypeName(arg.weapon));
        view->Text_name->setTextColor(kQualityFontColor3b(static_cast<int>(weapons.getQualityIndex(arg.weapon))));
        view->Text_level->setString(
            state.level ? l_lang->getText("WeaponDepotCellLogic1", {state.level, state.curExp, levels.getLevelUpNeedExp(row)}) : "");
        auto gives = weapons.getProperties(arg.weapon);
        for (auto& [property, value] : gives) value *= levels.getLevelUpPropertyCoefficient(row);
        view->Text_gives->setString(inWords(Profile_BattleField::readKeys(gives)));
        showPieces();
        view->Btn_build->setEnabled(field.ifWeaponCanHechengById(arg.weapon));
    }
    void showPieces() {
        const auto pieces = field.getComponents(arg.weapon);
        for (int i = 0; i < view->Text_piece.size(); ++i) {
            const bool isThere = i < std::ssize(pieces);
            view->Text_piece[i]->setVisible(isThere);
            if (!isThere) continue;
            const std::string name = battlefield_WeaponDepotComponentTemplateVO.getComponentName(pieces[i].id);
            view->Text_piece[i]->setString(l_lang->getText("WeaponDepotCellLogic0", {name, pieces[i].count}));
            view->Text_piece[i]->setTextColor(pieces[i].count ? palette::white : palette::red);
        }
    }
    void onBtn_buildClick() override {
        payNow({}, {GC_WEAPON_DEPOT_ASSEMBLE_UPDATE, view->Btn_build}, [this] { send(CG_WEAPON_DEPOT_ASSEMBLE{arg.weapon, 1}); });
    }
};
LOGIC(WeaponDepotCell)
