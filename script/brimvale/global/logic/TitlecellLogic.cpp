#include "Title.tables.h"
#include "Titlecell.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"

class TitlecellLogic : public TitlecellBase {
    void updateView() override {
        const std::string name = title_TitleTemplateVO.getNameKey(arg.id);
        view->Img_title->setVisible(!name.empty());
        view->Txt_title->setString(name);
        view->Txt_title->setTextColor(kQualityFontColor3b(title_TitleTemplateVO.getQualityIndex(arg.id)));
    }
};
LOGIC(Titlecell)
