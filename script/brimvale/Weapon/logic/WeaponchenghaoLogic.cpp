#include "Godweapon.tables.h"
#include "Weaponchenghao.ui.h"
#include "base/theme/Palette.h"
#include "base/util/Attribute.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "mvc/instance/command/ListLoader.h"

class WeaponchenghaoLogic : public WeaponchenghaoBase {
    void updateView() override {
        const int rows = WeaponModel::getAttrsActiveNum(arg.heroUUID);
        view->Text_668->setString(WeaponModel::getChenghaoNameByUUid(arg.itemuuid));
        asynLoadListView(view->ListView_1, godweapon_GodWeaponTitleAndAmendTemplateVO.getKeyList(), [rows](auto title) {
            return create(WeaponchenghaoCell{static_cast<int>(title), rows});
        });
    }
};
LOGIC(Weaponchenghao)

class WeaponchenghaoCellLogic : public WeaponchenghaoCellBase {
    void updateView() override {
        const auto& titles = godweapon_GodWeaponTitleAndAmendTemplateVO;
        const int needed = static_cast<int>(titles.getNeedOpenSlotCount(arg.titleId));
        view->Text_671->setString(l_lang->getText("WeaponchenghaoCellLogic0", {titles.getTitleLang(arg.titleId), needed}));
        for (const auto& line : CommonUtil::readKeys(titles.getAmendOfTitle(arg.titleId)))
            view->Text_671_Copy->setString(line.name + " " + line.valuestr());
        const auto color = needed <= arg.rows ? palette::gold : palette::grey;
        view->Text_671->setTextColor(color);
        view->Text_671_Copy->setTextColor(color);
    }
};
LOGIC(WeaponchenghaoCell)
