#include "AllianceApplyList.ui.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"

static const GuildPanelInfo& guild() { return l_profile->alliance->getGuildInfo(); }
static int mostMembers() { return Profile_Alliance::getMaxGuildMemberByLevel(guild().level); }

class AllianceApplyListLogic : public AllianceApplyListBase {
    void setView() override {
        on(g_signal_updateApplyChars, [this](auto& applicants) { applicants.empty() ? close() : view->update({applicants}); });
        on(g_signal_guildDetailInfo, [this] { countMembers(); });
    }
    void updateView() override {
        countMembers();
        asynLoadListView(view->ListView, arg.applyChars, [](auto& applicant) { return create(AllianceApplyListCell{applicant}); });
    }
    void countMembers() {
        if (guild().id) view->Text_shuliang->setString(formatText("%d/%d", {guild().memberCount, mostMembers()}));
    }
};
LOGIC(AllianceApplyList)

class AllianceApplyListCellLogic : public AllianceApplyListCellBase {
    void updateView() override {
        const RoleBrief& applicant = arg.applicant;
        view->Panel_wanjia->update(PlayerHead::of(applicant));
        view->Image_vip->setVisible(applicant.vipLevel > 0);
        view->Text_name->setString(applicant.name);
        view->Text_dengji_Copy->setString(applicant.level);
        view->Text_dengji_Copy_Copy->setString(applicant.firstAtk);
    }

    // A full guild takes nobody else, so that the others need no answer.
    void onButton_yesClick() override {
        const bool isFull = guild().memberCount >= mostMembers();
        send(CG_PROCESS_GUILD_APPLY{arg.applicant.charId, 1});
        if (!isFull) return;
        l_profile->alliance->clearApplyChars();
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
    }
    void onButton_noClick() override {
        send(CG_PROCESS_GUILD_APPLY{arg.applicant.charId, 0});
        l_profile->alliance->removeApplicantsById(arg.applicant.charId);
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
    }
};
LOGIC(AllianceApplyListCell)
