#include <algorithm>

#include "CShopMainView.ui.h"
#include "Consume.tables.h"
#include "GlobalVipCount.ui.h"
#include "Item.ui.h"
#include "PeerlessBuyItem.ui.h"
#include "PeerlessEliteMain.ui.h"
#include "PeerlessGetBox.ui.h"
#include "PeerlessMainScene.ui.h"
#include "PeerlessPlusScene.ui.h"
#include "PeerlessRank.ui.h"
#include "PeerlessThreeStar.ui.h"
#include "brimvale/Peerless/model/ChapterBox.h"
#include "brimvale/Peerless/model/EliteLevel.h"
#include "brimvale/Peerless/model/PeerlessBgView.h"
#include "brimvale/Peerless/model/RollView.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Command.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

class PeerlessMainSceneLogic : public PeerlessMainSceneBase {
    using Run = Profile_Kingdom;
    RollView* stages = nullptr;
    bool inited = false;
    bool isSweeping = false;  // asked, and not answered yet

    static const GCKingdomInfoMessage& run() { return l_profile->kingdom->getInfo(); }
    static int nextPlace() { return static_cast<int>(l_profile->kingdom->getToFightLevel() % ChapterBox::stages); }
    static bool isOver() { return run().status > Run::CHOICE; }
    static bool hasStage() { return !isOver() && l_profile->kingdom->getToFightLevel() <= Run::getMaxLevel(); }

    void setView() override {
        view->addChild(new PeerlessBgView("1001"), -1);
        view->Node_stages->setPositionX(view->getContentSize().width * 3 / 5);
        stages = view->Node_stages->addChild(
            new RollView({view->ProjectNode_1guan, view->ProjectNode_2guan, view->ProjectNode_3guan}, {500, 90}));
        view->ProjectNode_1guan->update({1});
        view->ProjectNode_2guan->update({2});
        view->ProjectNode_3guan->update({3});

        on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, [this](auto& update) {
            if (update.renew) jumpToCurrentRaid();
            refreshView();
        });
        on(GC_SWIPE_KINGDOM_RESULT, [this](auto& result) { onSweepCallBack(result); });
        // After a lost connection, no answer comes.
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL, GC_LOGIN_NOTIC_FINISHED}, [this] { endSweep(); });
        on(g_signal_GC_START_THREE_KINGDOM_SWEEP, [this](auto& sweep) { open(PeerlessThreeStarTotal{sweep, goOn()}); });
        on({g_signal_Daily_Data_Info, GC_SYSTEM_FUNC_LIST, GC_OPEN_NEW_FUNC_LIST}, [this] { showButtons(); });
        dot(view->Button_Elite, EliteLevel::canFight);
        dot(view->Button_shop, [] { return l_profile->commonshop->isShowPeerlessRedWarn(); });
    }

    void requestMsg() override { send(CG_BATTLE_SHOP_INFO{kShopType::kKingDomShop}); }  // for its dot

    // After a fight the ring turns to the next stage.
    void updateView() override {
        const bool isNext = (stages->getCurrentItemIdx() + 1) % ChapterBox::stages == nextPlace();
        if (std::exchange(inited, true) && isNext)
            stages->doSlider(RollView::Way::right);
        else
            jumpToCurrentRaid();
        isSweeping = false;
        showRun();
        after(0.1f, [this] { refreshView(); });
    }
    void jumpToCurrentRaid() { stages->jumpTo(nextPlace()); }

    void refreshView() {
        if (isSweeping || showsWinnings()) return;
        showRun();
        openWhatIsDue();
    }
    static bool showsWinnings() { return l_command->isOpen({"PeerlessThreeStar", "PeerlessThreeStarTotal"}); }
    std::function<void()> goOn() {
        return [held = ui::Weak<ui::Node>(view), this] {
            if (held) refreshView();
        };
    }

    // What is open already follows the run by itself.
    void openWhatIsDue() {
        const int status = run().status;
        if (status == Run::BOX && !l_command->isOpen({"PeerlessGetBox"})) open(PeerlessGetBox{});
        if (status == Run::CHOICE && hasStage() && !l_command->isOpen({"PeerlessPlusScene"})) open(PeerlessPlusScene{});
        if (status == Run::FINISH_BONUS)
            after(0.1f, [] {
                const bool isDue = run().status == Run::FINISH_BONUS && !showsWinnings();
                if (isDue && !l_command->isOpen({"PeerlessEliteMain", "PeerlessBuyItem"})) open(PeerlessBuyItem{});
            });
    }

    void showRun() {
        stages->setVisible(hasStage());
        view->Image_baoxiang->setVisible(hasStage());
        view->ProjectNode_end->setVisible(isOver());
        view->ProjectNode_end->update();
        view->Panel_end->setVisible(isOver());
        if (isOver()) {
            const BonusEntry& bonus = run().finishBonus;
            const bool isBought = run().status == Run::FINISHED;
            view->Text_offer->setString(l_lang->getText(isBought ? "PeerlessMainSceneBought" : "PeerlessMainSceneOffer"));
            view->Img_bought->setVisible(isBought);
            view->Button_offer->setVisible(!isBought);
            view->Panel_buy->update(
                {.type = bonus.bonusType, .id = bonus.bonusId, .count = bonus.bonusCount, .callback = [this] { onButton_offerClick(); }});
        }
        showButtons();
    }
    void showButtons() {
        const auto& common = *l_profile->common;
        const auto canSee = [&](int function) { return hasStage() && common.isGameFuncPreviewOpen(function); };
        view->Button_Elite->setVisible(common.checkSysFuncIsOpen(kSysFuncTypeSwitch::PEERLESS_ELITE));
        view->Button_yijiansanxing->setVisible(canSee(kGameFuncType::kKingDomAutoThreeStar));
        view->Button_rush->setVisible(canSee(kGameFuncType::kSanxingsaodang) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::BATCH_OPER));
        view->Button_rush->setEnabled(l_profile->kingdom->getThreeStarSwipeLevel() >= l_profile->kingdom->getToFightLevel());
        view->Button_chongzhi->setVisible(isOver());
        view->Text_chongzhicishu->setVisible(isOver());
        view->Text_chongzhicishu->setString(l_lang->getText("PeerlessMainSceneLogic0", {l_profile->character->getWsResetTime()}));
    }

    // A chapter without a fight. Until its replay is over, what the run asks for next has to wait.
    void onButton_yijiansanxingClick() override {
        if (!requireGameFunc(kGameFuncType::kKingDomAutoThreeStar)) return;
        send(CG_SWIPE_KINGDOM{});
        rest(view->Button_yijiansanxing, GC_SWIPE_KINGDOM_RESULT);
        isSweeping = true;
        after(10, [this] { endSweep(); });
    }
    void endSweep() {
        if (std::exchange(isSweeping, false)) refreshView();
    }
    void onSweepCallBack(const GCSwipeKingdomResultMessage& result) {
        isSweeping = false;
        open(PeerlessThreeStar{result, goOn()});
        jumpToCurrentRaid();
    }

    void onButton_rushClick() override {
        l_profile->kingdom->requireThreeStarSwipe();
        rest(view->Button_rush, g_signal_GC_START_THREE_KINGDOM_SWEEP);
    }

    void onButton_chongzhiClick() override {
        constexpr int lastPrice = 19, endlessVip = 8;
        const auto& counters = *l_profile->character;
        const int left = counters.getWsResetTime();
        if (left <= 0 && l_profile->role->getVip() < endlessVip) return open(GlobalVipCount{2, DailyCounter::KINGDOM_RESET});
        const int used = std::clamp(counters.getWsMaxResetCount() - left, 0, lastPrice);
        const auto price = left > 0 ? consume_DailyConsumeTemplateVO.getConsumesCost(DailyCounter::KINGDOM_RESET, used) : 0;
        pay(Items::gold(static_cast<int64_t>(price)), {GC_KINGDOM_INFO, view->Button_chongzhi}, [] { send(CG_RESET_KINGDOM{}); });
    }

    void onButton_offerClick() override { open(PeerlessBuyItem{}); }
    void onImage_baoxiangClick() override { open(PeerlessLookBox{}); }
    void onButton_EliteClick() override { open(PeerlessEliteMain{}); }
    void onImage_paihangClick() override { open(PeerlessRank{}); }
    void onButton_shopClick() override { open(CShopMainView{kShopType::kKingDomShop}); }
    void onImage_helpClick() override {
        help({"PeerlessMainSceneLogic2", "PeerlessMainSceneLogic3", "PeerlessMainSceneLogic4", "PeerlessMainSceneLogic5",
              "PeerlessMainSceneLogic6", "PeerlessMainSceneLogic7", "PeerlessMainSceneLogic8"});
    }
};
LOGIC(PeerlessMainScene)
