#include "BiographyMain.ui.h"
#include "BiographyMainbattle.ui.h"
#include "Heroes.tables.h"
#include "Item.ui.h"
#include "brimvale/Biography/model/BiographyFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Dovran.h"

class BiographyMainLogic : public BiographyMainBase {
    void setView() override {
        on(g_signal_dovran_times_refresh, [this] { updateAtkTimes(); });
    }
    void requestMsg() override { send(CG_DOVRANDEL_INFO{}); }

    // The first biography, and one that is still to be written.
    void updateView() override {
        std::vector<int64_t> lives = heroes_DovrandelTemplateVO.getKeyList();
        lives.resize(std::min<size_t>(lives.size(), 1));
        lives.push_back(0);
        asynLoadListView(view->ListView_level, lives, [](int64_t life) { return create(Biographylist{static_cast<int>(life)}); });
        updateAtkTimes();
    }
    void updateAtkTimes() { view->Text_cost->setString(l_profile->dovran->getRefreshNums()); }

    void onButton_19Click() override { l_profile->dovran->buyChallenges(); }
    void onButton_helpClick() override { help(BiographyFunc::help); }
};
LOGIC(BiographyMain)

class BiographylistLogic : public BiographylistBase {
    void updateView() override {
        view->Image_54->setVisible(!arg.biography);
        view->Row_heroes->setVisible(arg.biography);
        view->Text_title->setString(arg.biography ? heroes_DovrandelTemplateVO.getDovrandelName(arg.biography) : "????");
        for (int i = 0; arg.biography && i < view->ProjectNode_.size(); ++i) view->ProjectNode_[i]->update({arg.biography, i + 1});
    }
};
LOGIC(Biographylist)

class Biography_HeroHeadLogic : public Biography_HeroHeadBase {
    int chapter() const { return static_cast<int>(heroes_DovrandelTemplateVO.getCheckpointId(arg.biography, arg.chapter)); }

    void setView() override {
        dot(view->Img_hero, [this] { return hasNews(); });
    }
    // One dot is enough for challenges, which can be fought anywhere, and none stands beside that of a reward.
    bool hasNews() const {
        const auto& lives = *l_profile->dovran;
        return lives.hasReward() ? lives.isShowWarnById(chapter()) : arg.chapter == 1 && lives.getRefreshNums() > 0;
    }
    void updateView() override {
        const auto& lives = heroes_DovrandelTemplateVO;
        const double head = arg.chapter == 1 ? lives.getHeadPortraitId(arg.biography) : lives.getHeadPortraitId(arg.biography, arg.chapter);
        view->Text_2->setString(lives.getCheckpointName(arg.biography, arg.chapter));
        view->Img_hero->update({.callback = [this] { enter(); }, .icon = static_cast<int>(head)});
    }
    void enter() {
        l_profile->dovran->setOutChapterId(chapter());
        open(BiographyMainbattle{});
    }
};
LOGIC(Biography_HeroHead)
