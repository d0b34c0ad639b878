#include "Mat_LVMain.ui.h"
#include "Match.tables.h"
#include "Person.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Match/model/StageState.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Match.h"
#include "profile/Profile_Role.h"

namespace Opponent {
constexpr int guardian = 1, owner = 2;
}

class Mat_LVMainLogic : public Mat_LVMainBase {
    const Profile_Match& match = *l_profile->Match;
    std::string rival;  // who holds it

    void setView() override {
        on(g_signal_leitai_data_back, [this](auto& record) { dataBack(record); });
        on(g_signal_panel_data_back, [this] { updateCdTime(); });
    }
    void updateView() override {
        view->Title->setString(match_StageInfoTemplateVO.getStageName(arg.id));
        send(CG_REQUEST_LEITAI_INFO{arg.id});
    }

    void dataBack(const GCResponseLeitaiInfoMessage& record) {
        if (record.stageInfo.templateId == arg.id) {
            showOwner(record);
            setLeiTaiTime(record);
        }
        updateCdTime();
    }
    void showOwner(const GCResponseLeitaiInfoMessage& record) {
        const auto& holder = record.roleInfo;
        rival = holder.name;
        const bool isFree = record.stageInfo.ownerId == 0, isOwn = holder.roleUUID == l_profile->role->getRoleUUID();
        const bool isRivals = !isFree && !isOwn && holder.roleUUID;
        view->Button_match->setVisible(isFree);
        view->Image_free->setVisible(isFree);
        view->Button_fight->setVisible(isRivals);
        view->Foot->setVisible(isFree || isRivals);
        view->ProjectNode_8->setVisible(holder.roleUUID != 0);
        view->ProjectNode_8->update({holder.icon, holder.quality, holder.name, holder.firstAtk, holder.guildName});
    }

    void setLeiTaiTime(const GCResponseLeitaiInfoMessage& record) {
        if (record.stageInfo.raceState == StageState::race) return TimeUtil::tickView(view->Text_lvtime2, record.stageInfo.endTime / 1000);
        const auto* last = match.returnLeizhuInfoById(arg.id);
        if (!last || last->name.empty()) return close();
        open(Mat_end{last->name, last->quality, arg.id});
    }

    void updateCdTime() {
        const int64_t end = match.getCdTime() / 1000;
        showCooldown(end > TimeUtil::getNowTimeStamp());
        TimeUtil::tickView(view->Text_8, end, [this] { showCooldown(false); });
    }
    void showCooldown(bool runs) {
        view->Node_1->setVisible(runs && view->Button_fight->isVisible());
        view->Button_fight->setTouchEnabled(!runs);
    }

    void onButton_matchClick() override { send(CG_GET_STAGE_OWNER{arg.id}); }
    void onButton_fightClick() override {
        if (l_profile->battle->expect(rival)) send(CG_VS_STAGE_OWNER{Opponent::owner, arg.id});
    }
};
LOGIC(Mat_LVMain)

// Filled again after the fight: who has won it goes on to the platform.
class Mat_yesLogic : public Mat_yesBase {
    void setView() override {
        on(g_signal_panel_data_back, [this] { battleEndHandle(); });  // it may come later than the result
    }
    void updateView() override {
        const auto& stages = match_StageInfoTemplateVO;
        view->Text_Lvc->setString(l_lang->getText("Mat_yesLogic0", {stages.getStageName(arg.id), stages.getRecommentApk(arg.id)}));
        battleEndHandle();
    }
    void battleEndHandle() {
        const auto* stage = findBy(l_profile->Match->getStageData(), &GCLeitaiPanelMessage::StageObjectInfo::id, arg.id);
        if (!stage || !stage->ifOpen) return;
        after(1 / 30.f, [this] {
            open(Mat_LVMain{arg.id});
            close();
        });
    }
    void onButton_yesClick() override {
        if (l_profile->character->getLeiTaiRewardTimes() <= 0) return alert("Mat_yesLogic3");
        l_profile->Match->setChapter(arg.chapter);
        if (l_profile->battle->expect()) send(CG_VS_STAGE_OWNER{Opponent::guardian, arg.id});
    }
};
LOGIC(Mat_yes)

class Mat_endLogic : public Mat_endBase {
    void updateView() override {
        view->Text_Lvc_Copy->setString(arg.name);
        view->Text_Lvc_Copy->setTextColor(kQualityFontColor3b(arg.quality));
        l_profile->Match->setLeitaiId(0);
        l_profile->Match->setEveryLeizhuInfo(arg.id);
        after(1, [this] {
            SignalListener::close(Mat_LVMain::module);
            close();
        });
    }
};
LOGIC(Mat_end)
