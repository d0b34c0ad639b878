#include "Kingdom.tables.h"
#include "PeerlessGetBox.ui.h"
#include "Rewards.ui.h"
#include "Stars.ui.h"
#include "brimvale/Peerless/model/ChapterBox.h"
#include "profile/Profile_Kingdom.h"

class PeerlessGetBoxLogic : public PeerlessGetBoxBase {
    void setView() override {
        on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, [this] { updateView(); });
    }
    void updateView() override {
        if (l_profile->kingdom->getInfo().status != Profile_Kingdom::BOX) return after(0, [this] { close(); });
        const int last = l_profile->kingdom->getInfo().maxRaidId;
        int stars = 0;
        for (int stage = last; stage > last - ChapterBox::stages; --stage) stars += l_profile->kingdom->getRaidStar(stage);
        view->Text_5->setVisible(stars > 0);  // else they weren't told, nor is it known which box it is
        view->ListItem->setVisible(stars > 0);
        if (stars <= 0) return;
        view->Text_5->setString(l_lang->getText("PeerlessGetBoxLogic0", {stars}));
        const int chapter = static_cast<int>(kingdom_KingdomRaidTemplateVO.getChapter(last));
        view->ListItem->update({ChapterBox::contentOf(chapter, ChapterBox::earnedBy(stars))});
    }
    void onBtn_GetClick() override {
        send(CG_GET_CHAPTER_BONUS{});
        rest(view->Btn_Get, GC_UPDATE_STATUS);
    }
};
LOGIC(PeerlessGetBox)

class PeerlessLookBoxLogic : public PeerlessLookBoxBase {
    void updateView() override {
        const auto& run = *l_profile->kingdom;
        const int chapter = static_cast<int>((run.getToFightLevel() + ChapterBox::stages - 1) / ChapterBox::stages);
        for (int tier = ChapterBox::least; tier <= ChapterBox::most; ++tier) {
            const int needed = (tier + 1) * ChapterBox::stages;
            view->Number_[tier]->update({static_cast<double>(tier + 1), 3});
            view->NeedStar_[tier]->setString(l_lang->getText("PeerlessLookBoxLogic0", {needed}));
            view->item_[tier]->update({ChapterBox::contentOf(chapter, tier)});
        }
        view->StarNumber->setString(run.getInfo().curStar);
    }
};
LOGIC(PeerlessLookBox)
