#include "Item.ui.h"
#include "MNLM_Block.ui.h"
#include "Rich.tables.h"
#include "base/TagEnum.h"
#include "engine/platform/Log.h"
#include "profile/Profile_Fuguoqiangbing.h"

class MNLM_BlockLogic : public MNLM_BlockBase {
    void updateView() override {
        view->Text_name->setString(rich_RichTravelRoadTemplateVO.getName(arg.block));
        view->Text_1->setString(Profile_Fuguoqiangbing::getMNLMEventDesc(arg.block));
        view->Image_ground->loadTexture(formatText("image/ui/fair/lit/block%d.png", {Profile_Fuguoqiangbing::getMNLMEventType(arg.block)}));
        view->Image_block->loadTexture(Profile_Fuguoqiangbing::getMNLMPicture(arg.block));
    }
};
LOGIC(MNLM_Block)

class MNLM_EventLogic : public MNLM_EventBase {
    void updateView() override {
        const auto& talks = rich_RichTravelDialogueTemplateVO;
        const BonusEntry& bonus = arg.bonuse;
        view->Image_hero->loadTexture(formatText("image/hero/halfbody/%d.png", {static_cast<int>(talks.getBody(arg.eventId))}));
        view->Text_1->setString(talks.getContent(arg.eventId));
        const bool hasIcon = bonus.bonusType != TagEnum::SPECIAL_PRIZE;
        view->Panel_item->setVisible(hasIcon);
        if (hasIcon)
            view->Panel_item->update({.type = bonus.bonusType, .id = bonus.bonusId, .count = bonus.bonusCount, .isshowname = true});
    }
};
LOGIC(MNLM_Event)
