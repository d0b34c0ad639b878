#include <algorithm>

#include "AllianceCity.tables.h"
#include "AllianceMeritMain.ui.h"
#include "CounsellorListNone.ui.h"
#include "Globalyesorno.ui.h"
#include "Price.ui.h"
#include "Quest.tables.h"
#include "QuestRow.ui.h"
#include "base/util/Records.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_AllianceCity.h"

enum Kind { ofTheDay = 1, ofActivities, ofTheGuild, missed };
enum Status { underWay = 1, reached, taken };
static constexpr int activities = 5;  // in a day

class AllianceMeritMainLogic : public AllianceMeritMainBase {
    static Profile_AllianceCity& camps() { return *l_profile->allianceCity; }

    void setView() override {
        on(g_signal_FRESH_GUILD_MERIT, [this] { requestMsg(); });
        on({g_signal_FRESH_GUILD_MERIT, g_signal_FRESH_GUILD_BACK_QUEST}, [this] { updateView(); });
    }
    void requestMsg() override { camps().askBackQest(); }

    void updateView() override {
        std::vector<AllianceMeritMainCell> rows;
        for (const int kind : {ofTheDay, ofActivities, ofTheGuild}) {
            const auto quests = camps().getMeritQuset(kind);
            if (quests.empty()) continue;
            const auto next = std::ranges::find_if(quests, [](const QuestState& quest) { return quest.status < taken; });
            rows.push_back({kind, next == quests.end() ? quests.back() : *next});
        }
        if (const int quest = camps().getBackQuest().templateId; quest > 0) {
            rows.push_back({missed, {.questID = quest, .status = reached}});
            camps().setIsShowBack();
        }
        view->Node_none->setVisible(rows.empty());
        asynLoadListView(view->ListView_1, std::move(rows), [](auto& row) { return create(row); });
    }
};
LOGIC(AllianceMeritMain)

class AllianceMeritMainCellLogic : public AllianceMeritMainCellBase {
    static constexpr const auto& table = quest_QuestTemplateVO;
    static Profile_AllianceCity& camps() { return *l_profile->allianceCity; }
    static Items another() { return Items::gold(10); }
    int id() const { return arg.quest.questID; }

    void updateView() override {
        const int difficulty = static_cast<int>(allianceCity_GuildCityNorQuestTemplateVO.getDiffId(id()));
        const bool canChange = arg.kind == ofTheDay && arg.quest.status < taken;
        const int64_t need = arg.kind == missed ? 0 : static_cast<int64_t>(table.getTargetParams(id()));
        l_lang->setString(view->Text_questTitle, "AllianceMeritMainCellLogic" + std::to_string(arg.kind));
        view->Text_quest1_lv->setString(note(difficulty));
        if (arg.kind != ofActivities) view->Text_quest1_lv->setTextColor(kQualityFontColor3b(difficulty));
        view->Button_f->setVisible(canChange);
        view->Node_price->update({canChange ? another() : arg.kind == missed ? Items::gold(camps().getBackQuest().costMoney) : Items()});
        view->Node_quest->update({.text = table.getTitle(id()),
                                  .have = arg.quest.status == underWay ? std::min<int64_t>(arg.quest.currentCount, need - 1) : need,
                                  .need = need,
                                  .rewards = rewards(),
                                  .isTaken = arg.quest.status >= taken,
                                  .take = [this] { take(); },
                                  .go = arg.quest.status == underWay ? std::function([this] { go(); }) : nullptr,
                                  .answer = arg.kind == ofTheDay || arg.kind == ofTheGuild ? GC_GUILD_QUEST_UPDATE : SignalKey()});
    }

    // How hard a quest of the day is; of the others, which one of how many.
    std::string note(int difficulty) const {
        if (arg.kind == ofTheDay) return l_lang->getText("AllianceMeritMainCell1Logic" + std::to_string(std::clamp(difficulty, 1, 6) - 1));
        if (arg.kind != ofActivities) return step();
        const auto quests = camps().getActivityQuest();
        const auto place = std::ranges::find(quests, id(), &QuestState::questID) - quests.begin() + 1;
        return l_lang->getText("AllianceMeritMainCellLogic5", {place, activities});
    }

    std::string step() const {
        enum { walls = 10, tigerPass, gardens };
        const int type = static_cast<int>(table.getType(id())), steps = type == walls ? 5 : 6;
        const char* of = type == tigerPass ? "AllianceMainViewout_Button_hulaodazhan"
                         : type == gardens ? "AllianceMeritMainCell3Logic0"
                                           : "AllianceMeritMainCell3Logic1";
        return l_lang->getText("AllianceMeritMainCellLogic6", {l_lang->getText(of), id() % 10, steps});
    }

    // The first is always merit, and wood and stone have no number.
    Items rewards() const {
        Items all(TagEnum::GUILD_MERIT, 1, table.getBonusesBonusCount0(id()));
        if (const auto type = table.getBonusesBonusType1(id()); type > 0)
            all.push_back(Items(type, table.getBonusesBonusId1(id()), table.getBonusesBonusCount1(id())).front());
        return all;
    }

    void take() {
        if (arg.kind == missed)
            return pay(Items::gold(camps().getBackQuest().costMoney), [quest = id()] {
                if (camps().getBackQuest().templateId != quest) return alert("AllianceMeritMainCellLogic7");
                camps().getBackGuildQuestBonus();
            });
        if (arg.kind == ofTheGuild) return camps().receiveGuildQuestBonus();
        camps().getDailyBonus(id());
    }

    void go() {
        if (const auto way = camps().jumpFuncIsOpen(id()); !way.isOpen)
            return alert(way.funcId && arg.kind == ofTheDay ? "HomeMainViewLogic11" : "AllianceMeritMainCell1Logic7");
        const std::string place = quest_QuestJumpTemplateVO.getJumpId(table.getTargetType(id()));
        const bool isGuild = place == "AllianceMainView";
        if (isGuild && arg.kind == ofActivities) return Jump("AllianceLiveMainView").go();
        Jump(place).go();
        if (isGuild) close("AllianceMeritMain");
    }

    void onButton_fClick() override {
        const char* question = arg.quest.status == reached ? "AllianceMeritMainCell1Logic9" : "AllianceMeritMainCell1Logic8";
        open(Globalyesorno{.dis = l_lang->getText(question), .callback = [quest = id()] {
                               const auto today = camps().getMeritQuset(ofTheDay);
                               if (!findBy(today, &QuestState::questID, quest)) return alert("AllianceMeritMainCellLogic7");
                               payNow(another(), [] { camps().refreshGuildNorQuest(); });
                           }});
    }
};
LOGIC(AllianceMeritMainCell)
