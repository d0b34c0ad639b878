#include "PeerlessMainScene.ui.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

class PeerlessEndLogic : public PeerlessEndBase {
    void updateView() override {
        view->Girl->loadTexture(formatText("image/hero/halfbody/%d.png", {l_profile->role->getIcon()}));
        view->Text1->setString(l_lang->getText("PeerlessEndLogic0", {l_profile->kingdom->getInfo().maxRaidId}));
    }
};
LOGIC(PeerlessEnd)
