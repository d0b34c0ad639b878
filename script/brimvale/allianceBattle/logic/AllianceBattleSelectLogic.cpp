#include <algorithm>
#include <set>

#include "AllianceBattleSelect.ui.h"
#include "GlobalTab.ui.h"
#include "base/util/Records.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceBattle.h"

// What the player ticks stands in the store, which the rows read and change, too. It stays until the server tells of other guards.
class AllianceBattleSelectLogic : public AllianceBattleSelectBase {
    Profile_AllianceBattle& war = *l_profile->allianceBattle;
    std::vector<RoleBrief> members;               // the gate's guards, and those who guard none
    std::pair<int, std::vector<int64_t>> posted;  // the gate, and its guards as the server has told them

    void setView() override {
        view->Node_choose->setVisible(GuildWar::isLeader());
        on(GC_VIEW_GUILD_WAR_DETAIL, [this] { showSubPanel(arg.gateType); });
        on(GC_GUILD_MEMBER_PANEL, [this] { listMembers(); });
        on(g_signal_GUILD_WAR_ASSIGN_CHANGE, [this] { showCount(); });
    }
    void requestMsg() override {
        send(CG_GUILD_WAR_ASSIGN_PANEL{});
        send(CG_GUILD_MEMBER_PANEL{});
    }
    void updateView() override {
        std::vector<std::string> gates;
        for (int gate = War::kLeft; gate <= War::kInner; ++gate) gates.push_back(war.getGateInfoByType(gate).name);
        const auto choose = [this](int gate) {
            view->ListView_1->jumpToTop();
            view->update({gate});
        };
        view->Tabs->update({gates, choose, arg.gateType});
        showSubPanel(arg.gateType);
    }
    void destoryModule() override { war.defInfo = {}; }
    using War = Profile_AllianceBattle;

    void showSubPanel(int gateType) {
        std::pair now{gateType, std::vector<int64_t>{}};
        for (const auto& guard : war.getGateInfoByType(gateType).defencers) now.second.push_back(guard.character.charId);
        if (posted != now) war.defInfo = {.defIds = now.second, .maxGuardsNum = War::getGuildWallMaxNumberOfGuards(gateType)};
        posted = std::move(now);
        listMembers();
    }
    void listMembers() {
        members.clear();
        for (const auto& guard : war.getGateInfoByType(arg.gateType).defencers) members.push_back(guard.character);
        for (auto& member : getCanDefenseList()) members.push_back(std::move(member));
        std::erase_if(war.defInfo.defIds, [this](int64_t id) { return !findBy(members, &RoleBrief::charId, id); });  // posted elsewhere
        showCount();
        asynLoadListView(view->ListView_1, members, [](auto& member) { return create(AllianceBattleSelectCell{member}); });
    }
    std::vector<RoleBrief> getCanDefenseList() const {
        std::set<int64_t> guards;
        for (int gate = War::kLeft; gate <= War::kInner; ++gate)
            for (const auto& guard : war.getGateInfoByType(gate).defencers) guards.insert(guard.character.charId);
        std::vector<RoleBrief> free;
        for (const auto& member : War::getCanFightMemberList())
            if (!guards.contains(member.characters[0].charId)) free.push_back(member.characters[0]);
        std::ranges::stable_sort(free, std::greater(), &RoleBrief::firstAtk);
        return free;
    }
    void showCount() { view->Text_defCount->setString(formatText("%d/%d", {war.defInfo.defIds.size(), war.defInfo.maxGuardsNum})); }

    void onBtn_OneKeyClick() override {
        auto strongest = members;
        std::ranges::stable_sort(strongest, std::greater(), &RoleBrief::firstAtk);
        std::vector<int64_t> guards;
        for (const auto& member : strongest)
            if (std::ssize(guards) < war.defInfo.maxGuardsNum) guards.push_back(member.charId);
        if (!guards.empty()) send(CG_GUILD_WAR_ASSIGN{arg.gateType, guards});
    }
    void onBtn_SaveClick() override {
        const auto& chosen = war.defInfo;
        if (std::ssize(chosen.defIds) < chosen.maxGuardsNum)
            return alert(l_lang->getText("AllianceBattleSelectLogic1", {chosen.maxGuardsNum}));
        send(CG_GUILD_WAR_ASSIGN{arg.gateType, chosen.defIds});
    }
};
LOGIC(AllianceBattleSelect)

class AllianceBattleSelectCellLogic : public AllianceBattleSelectCellBase {
    static auto& chosen() { return l_profile->allianceBattle->defInfo; }

    void setView() override {
        on(g_signal_GUILD_WAR_ASSIGN_CHANGE, [this] { showBox(); });
        view->CheckBox_1->onSelected([this](bool isTicked) { selfectEvent(isTicked); });
    }
    void updateView() override {
        view->Panel_head->update(PlayerHead::of(arg.member));
        view->txt_name->setString(arg.member.name);
        view->txt_name->setTextColor(kQualityFontColor3b(arg.member.quality));
        view->txt_level->setString(arg.member.level);
        view->txt_force->setString(GlobalFunc::getBigNumberDec(arg.member.firstAtk));
        view->CheckBox_1->setSelected(contains(chosen().defIds, arg.member.charId));
        showBox();
    }
    void showBox() {
        const bool hasPlace = std::ssize(chosen().defIds) < chosen().maxGuardsNum;
        view->CheckBox_1->setEnabled(GuildWar::isLeader() && (view->CheckBox_1->isSelected() || hasPlace));
    }
    void selfectEvent(bool isTicked) {
        std::erase(chosen().defIds, arg.member.charId);
        if (isTicked) chosen().defIds.push_back(arg.member.charId);
        emit(g_signal_GUILD_WAR_ASSIGN_CHANGE);
    }
};
LOGIC(AllianceBattleSelectCell)
