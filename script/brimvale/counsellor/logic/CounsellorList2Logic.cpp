#include "Counsellor.tables.h"
#include "CounsellorList2.ui.h"
#include "Stars.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Pet.h"

class CounsellorList2Logic : public CounsellorList2Base {
    void setView() override {
        on(g_signal_SET_PET_LIST, [this] { updateView(); });
    }
    void updateView() override {
        const auto counsellors = PetModel::getOrderPetsList();
        view->Text_none->setVisible(counsellors.empty());
        asynLoadListView(view->List_counsellors, counsellors, [](auto& counsellor) { return create(CounsellorCard{counsellor}); });
    }
};
LOGIC(CounsellorList2)

class CounsellorCardLogic : public CounsellorCardBase {
    void updateView() override {
        constexpr int assists = 2;
        const PetView& counsellor = arg.counsellor;
        view->Text_name->setString(counsellor_PetTemplateVO.getNameKey(counsellor.petTempID));
        view->Text_name->setTextColor(kQualityFontColor3b(counsellor.quality));
        view->Img_body->loadTexture(formatText("image/hero/halfbody/%d.png", {counsellor.heroId}));
        view->Node_stars->update({static_cast<double>(counsellor.magic_compute_level)});
        view->Text_level->setString(l_lang->getText("CounsellorCardLogic0", {counsellor.level}));
        view->Text_state->setString(l_lang->getText(counsellor.battleState == assists ? "CounsellorCardLogic1" : "CounsellorCardLogic2"));
    }
};
LOGIC(CounsellorCard)
