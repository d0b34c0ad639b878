#include "Martial.tables.h"
#include "MartialSkillsMainView.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Martial.h"

class MartialSkillsMainViewcellLogic : public MartialSkillsMainViewcellBase {
    static constexpr float slide = 0.2f;
    bool isOpen = false;

    static std::vector<AttributeLine> sumUp() {
        CommonUtil::Attributes sums;
        for (const auto& [art, row] : l_profile->martial->getWujiAndWuXingData().wujiData)
            CommonUtil::addAttributes(sums, martial_MartialAttributeTemplateVO.getAttributeList(row));
        return CommonUtil::readKeys(sums);
    }

    void updateView() override {
        const auto lines = sumUp();
        for (int place = 0; place < view->Row_sum.size(); ++place) {
            const bool isThere = place < std::ssize(lines);
            view->Row_sum[place]->setVisible(isThere);
            if (!isThere) continue;
            view->Text_name_[place]->setString(lines[place].name);
            view->Text_num_[place]->setString(lines[place].valuestr());
        }
        view->Text_14->setVisible(lines.empty());
        view->Image_38->setVisible(!lines.empty());
        asynLoadListView(view->ListView_1, lines, [](auto& line) { return create(MartialSkillsMainViewcellopenItem{line}); },
                         {.columns = 2});
    }

    void onImage_38Click() override {
        isOpen = !isOpen;
        const float height = view->Panel_7->getContentSize().height;
        view->Panel_7->stopAllActions();
        view->Panel_7->run(ui::moveTo(slide, {view->Panel_7->getPosition().x, isOpen ? 0 : -height}));
        view->Image_38->setRotation(isOpen ? 180 : 0);
    }
};
LOGIC(MartialSkillsMainViewcell)

class MartialSkillsMainViewcellopenItemLogic : public MartialSkillsMainViewcellopenItemBase {
    void updateView() override {
        view->Text_att1->setString(arg.line.name);
        view->Text_att2->setString(arg.line.valuestr());
    }
};
LOGIC(MartialSkillsMainViewcellopenItem)
