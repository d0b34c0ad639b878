#include "AttributeList.ui.h"
#include "PeerlessPlusScene.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Peerless/model/RunProps.h"
#include "profile/Profile_Kingdom.h"

class PeerlessPlusSceneLogic : public PeerlessPlusSceneBase {
    std::vector<ExtraPropChoice> offers;
    int chosen = -1;  // the tier
    bool isLocked = false;

    void setView() override {
        on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, [this] { updateView(); });
    }
    void updateView() override {
        if (l_profile->kingdom->getInfo().status != Profile_Kingdom::CHOICE) return after(0, [this] { close(); });
        refreshProps();
        refreshSelectItem();
    }
    void refreshProps() {
        view->Text_shuxingzhi1_Copy->setString(l_profile->kingdom->getInfo().useableStar);
        const auto props = RunProps::taken();
        view->Txt_dangqianjiacheng->setVisible(!props.empty());
        view->Node_shuxing->update({props});
    }

    static bool isSame(const ExtraPropChoice& one, const ExtraPropChoice& other) {
        return one.propTempId == other.propTempId && one.starIndex == other.starIndex;
    }
    void refreshSelectItem() {
        auto now = l_profile->kingdom->getInfo().chooseProps;
        CommonUtil::tableSortAsc(now, &ExtraPropChoice::starIndex);
        if (!std::ranges::equal(now, offers, isSame)) chosen = -1;
        offers = std::move(now);
        size_t place = 0;
        for (auto* cell : {view->ProjectNode_kang, view->ProjectNode_4, view->ProjectNode_5}) {
            cell->setVisible(place < offers.size());
            if (place >= offers.size()) continue;
            const auto& offer = offers[place++];
            cell->update({offer, [this](auto& prop) { doAttrSelectClick(prop); }, offer.starIndex == chosen});
        }
    }

    void doAttrSelectClick(const ExtraPropChoice& prop) {
        if (std::exchange(isLocked, true)) return;
        after(2, [this] { isLocked = false; });
        chosen = prop.starIndex;
        send(CG_CHOOSE_EXTRA_PROPS{static_cast<uint8_t>(prop.starIndex + 1)});
        refreshSelectItem();
    }
};
LOGIC(PeerlessPlusScene)

class PeerlessPlusCellLogic : public PeerlessPlusCellBase {
    void updateView() override {
        const AttributeLine line = RunProps::lineOf(arg.prop);
        view->Image_tubiao1->setVisible(!line.name.empty());  // the server may tell of one that this client doesn't know
        if (!line.name.empty()) view->Image_tubiao1->loadTexture("image/ui/wushuang/bs-" + std::to_string(line.order) + ".png");
        view->Text_shuxing->setString(line.name);
        view->Text_shuxingjuti->setString(line.valuestr());
        view->Text_shuliang->setString(RunProps::priceOf(arg.prop));
        view->Image_duihao->setVisible(arg.chosen);
    }
    void onImage_dibanClick() override {
        if (l_profile->kingdom->getInfo().useableStar < RunProps::priceOf(arg.prop)) return alert("PeerlessPlusCellLogic1");
        if (arg.choose) arg.choose(arg.prop);
    }
};
LOGIC(PeerlessPlusCell)
