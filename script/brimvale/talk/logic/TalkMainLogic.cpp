#include "Raid.tables.h"
#include "TalkMain.ui.h"
#include "engine/platform/Log.h"
#include "profile/Profile_Role.h"

class TalkMainLogic : public TalkMainBase {
    int place = 0;  // of the line, from 0

    void updateView() override {
        const auto line = static_cast<int64_t>(raid_DialogPlotTemplateVO.getDialogId(arg.story, place));
        if (!line) return end();
        const auto& lines = raid_DialogConfigurationTemplateVO;
        const bool isLeft = lines.getDialogLocation(line) == 1;
        view->Img_left->setVisible(isLeft);
        view->Img_right->setVisible(!isLeft);
        constexpr int captain = 1001;  // who is the player, with the looks and the name that he has chosen
        const int person = lines.getNpcImage(line);
        const bool isPlayer = person == captain;
        (isLeft ? view->Img_left : view->Img_right)
            ->loadTexture(formatText("image/hero/halfbody/%d.png", {isPlayer ? l_profile->role->getIcon() : person}));
        view->Text_name->setString(isPlayer ? l_profile->role->getName() : lines.getNpcName(line));
        view->Text_words->setString(lines.getDialogContent(line));
    }

    void onPanel_nextClick() override {
        ++place;
        updateView();
    }

    void end() {
        const auto ended = arg.ended;
        close();
        if (ended) ended();
    }
};
LOGIC(TalkMain)
