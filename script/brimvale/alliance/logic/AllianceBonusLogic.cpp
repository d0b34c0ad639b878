#include "Alliance.tables.h"
#include "AllianceBonus.ui.h"
#include "CounsellorListNone.ui.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceBonus.h"
#include "profile/Profile_Character.h"

static constexpr const auto& kinds = alliance_RedPacketTemplateVO;

class AllianceBonusLogic : public AllianceBonusBase {
    void setView() override {
        on({GC_RED_PACKET_LIST, g_signal_Daily_Data_Info}, [this] { updateView(); });
        for (int kind = 1; kind <= std::ssize(view->Button_give); ++kind) {
            view->Button_give[kind - 1]->setString(l_lang->getText("AllianceBonusLogic0", {kinds.getTotalGoldCount(kind)}));
            bindEventCallBack(view->Button_give[kind - 1], [kind] { give(kind); });
        }
    }
    void requestMsg() override { send(CG_OPEN_RED_PACKET_PANEL{}); }
    void updateView() override {
        const auto& packets = l_profile->allianceBonus->getRedPacketList();
        view->Text_left->setString(l_profile->character->getDailyDataInfoByType(DailyCounter::RED_PACKET_DRAW_COUNT).curCount);
        view->Node_none->setVisible(packets.empty());
        asynLoadListView(view->ListView_1, packets, [](auto& packet) { return create(RedPacketRow{packet}); });
    }
    static void give(int kind) {
        pay({TagEnum::ITEM, kinds.getSendNeedItem(kind), 1}, [kind] { send(CG_RED_PACKET_SEND{kind}); });
    }
    void onButton_helpClick() override { help({"AllianceBonusLogic1", "AllianceBonusLogic2"}); }
};
LOGIC(AllianceBonus)

class RedPacketRowLogic : public RedPacketRowBase {
    void updateView() override {
        const auto& packet = arg.packet;
        view->Text_sender->setString(
            l_lang->getText("RedPacketRowLogic0", {kinds.getTotalGoldCount(packet.templateId), packet.senderName}));
        view->Text_taken->setString(l_lang->getText("RedPacketRowLogic1", {packet.pickupTimes, packet.pickupTimesLimit}));
        view->Button_take->setEnabled(!packet.pickupState && packet.pickupTimes < packet.pickupTimesLimit);
    }
    void onButton_takeClick() override {
        send(CG_RED_PACKET_PICKUP{arg.packet.redPacketIndex});
        rest(view->Button_take, GC_RED_PACKET_LIST);
    }
};
LOGIC(RedPacketRow)
