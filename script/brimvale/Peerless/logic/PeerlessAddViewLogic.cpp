#include "AttributeList.ui.h"
#include "PeerlessMainScene.ui.h"
#include "brimvale/Peerless/model/RunProps.h"
#include "profile/Profile_Kingdom.h"

class PeerlessAddViewLogic : public PeerlessAddViewBase {
    void setView() override {
        on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, [this] { updateView(); });
    }
    void updateView() override {
        const auto& run = l_profile->kingdom->getInfo();
        view->Text_zuigaoshu->setString(run.maxStar);
        view->Text_bencishu->setString(run.curStar);
        view->Text_dangqiankeyong->setString(run.useableStar);
        const auto props = RunProps::taken();
        view->Txt_dangqianjiacheng->setVisible(!props.empty());
        view->Node_shuxing->update({props});
    }
};
LOGIC(PeerlessAddView)
