#include "GSWSLevel.ui.h"
#include "Gsws.tables.h"
#include "Rewards.ui.h"
#include "base/util/AttributeText.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_GSWS.h"

class GSWSLevelLogic : public GSWSLevelBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, gsws_CountryUnparalleledDanTemplateVO.getKeyList(),
                         [](int64_t dan) { return create(GSWSLevelCell{static_cast<int>(dan)}); });
    }
};
LOGIC(GSWSLevel)

class GSWSLevelCellLogic : public GSWSLevelCellBase {
    void updateView() override {
        const auto& dans = gsws_CountryUnparalleledDanTemplateVO;
        GlobalFunc::markOwn(view->Image_1, arg.dan == l_profile->gsws->getPanelData().dan);
        view->Image_lv->loadTexture(formatText("image/ui/gsws/%d.png", {dans.getDanIcon(arg.dan)}));
        view->Text_name->setString(dans.getDanName(arg.dan));
        view->Text_1_Copy->setString(inWords(CommonUtil::readKeys(dans.getAttrs(arg.dan))));
        view->Row_bonus->update({dans.getBreakBonuses(arg.dan)});
    }
};
LOGIC(GSWSLevelCell)

class GSWSLvChangeLogic : public GSWSLvChangeBase {
    void updateView() override {
        const int before = arg.data.oldDan, now = arg.data.currentDan;  // the smaller, the higher
        const bool hasRisen = now < before;
        const bool hasFallen = now > before;
        l_lang->setString(view->Title, hasRisen ? "GSWSLvChangeLogic1" : hasFallen ? "GSWSLvChangeLogic2" : "GSWSLvChangeLogic0");
        view->Rays->setVisible(hasRisen);
        show(view->Image_level1, before);
        show(view->Image_level2, now);
    }
    static void show(ui::ImageView* badge, int dan) {
        if (const auto icon = gsws_CountryUnparalleledDanTemplateVO.getDanIcon(dan))
            badge->loadTexture(formatText("image/ui/gsws/%d.png", {icon}));
    }
    void onButton_6Click() override { close(); }
};
LOGIC(GSWSLvChange)
