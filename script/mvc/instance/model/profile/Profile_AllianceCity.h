#pragma once

#include <optional>

#include "engine/scene/Node.h"
#include "network/guildCamp.h"
#include "network/quest.h"
#include "profile/CampSkills.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_FRESH_GUILD_MERIT{"FRESH_GUILD_MERIT"};            // quests of merit
inline constexpr Signal<> g_signal_FRESH_GUILD_BACK_QUEST{"FRESH_GUILD_BACK_QUEST"};  // the bonus that was missed
inline constexpr Signal<> g_signal_FRESH_GUILD_CAMP{"FRESH_GUILD_CAMP"};              // who has which place
inline constexpr Signal<> g_signal_OPEN_CAMP_PANEL{"OPEN_CAMP_PANEL"};                // the camp that was asked for
inline constexpr Signal<> g_signal_OPEN_SKILL_TREE{"OPEN_SKILL_TREE"};

struct AllianceCityState {
    QuestState dailyQuest, guildQuest;  // questID 0: there is none
    std::vector<QuestState> activityQuests;
    GCOpenGuildCityBonusBackPanelMessage backQuest;
    bool isShowBack = true;

    std::vector<GCRequestGuildCampListMessage::GuildCampInfos> camps;
    bool areCampsKnown = false;
    int ownPosition = -1, ownTemplateId = -1;
    GCOpenGuildCampPanelMessage campPanel;

    // What the screens of the camp share
    std::optional<std::string> cityTalk;
    std::vector<ui::Weak<ui::Node>> campNodes;
    int clickPos = -1, campTemplateId = 0, merit = 0;
};

// The camps in the guild's city. Each member may hold one of the places, from 0 on. Merit, which quests bring, raises his camp.
class Profile_AllianceCity : public Store<AllianceCityState>, public CampSkills {
public:
    Profile_AllianceCity();
    void clear() override;

    static bool isCityCampOpen();

    // Camps
    void askGuildCampList() { send(CG_REQUEST_GUILD_CAMP_LIST{}); }
    void asgGuildCampInfor(int position) {
        if (position == static_cast<int16_t>(position)) send(CG_OPEN_GUILD_CAMP_PANEL{position});  // the request can name no other
    }
    void askOwnCamp();
    void ownerGuildCamp(int position) { send(CG_OWNER_GUILD_CAMP{position}); }  // takes a free place
    void changeGuildCampWord(const std::string& words) { send(CG_UPDATE_GUILD_CAMP_WORDS{words}); }
    void receiveGuildCampLevelBonus() { send(CG_RECEIVE_GUILD_CAMP_LEVEL_BONUS{}); }
    using GuildCampInfo = GCRequestGuildCampListMessage::GuildCampInfos;
    std::vector<GuildCampInfo> getGuildCampList() const { return camps; }
    bool isListKnown() const { return areCampsKnown; }
    std::optional<GuildCampInfo> getGuildCamp(int position) const;                     // nothing: the place is free
    const GCOpenGuildCampPanelMessage& getGuildCampInfo() const { return campPanel; }  // of the camp asked for last
    int getOwnPosition() const { return ownPosition; }                                 // -1: none
    int getOwnPage() const;                                                            // of the map, from 0; -1: none
    int getOwnTemplateId() const { return ownTemplateId; }                             // the row of the player's camp; -1: none
    struct CampLevel {
        int level, star;
    };
    CampLevel getAllianceCampLevel() const;
    int64_t getTotalMerit() const;  // that the player's camp has seen

    // Merit. Quests come in four kinds: of the day, of activities, of the guild, and one that buys back a bonus that was missed.
    void refreshGuildNorQuest() { send(CG_REFRESH_GUILD_NORQUEST{}); }
    void getDailyBonus(int questId);  // of the day and of activities
    void receiveGuildQuestBonus() { send(CG_RECEIVE_GUILD_QUEST_BONUS{}); }
    void askBackQest() { send(CG_OPEN_GUILD_CITY_BONUS_BACK_PANEL{}); }
    void getBackGuildQuestBonus() { send(CG_BONUS_BACK_GUILD_QUEST_BONUS{}); }
    const QuestState& getDailyQuest() const { return dailyQuest; }
    std::vector<QuestState> getActivityQuest() const { return activityQuests; }
    const QuestState& getGuildQuest() const { return guildQuest; }
    const GCOpenGuildCityBonusBackPanelMessage& getBackQuest() const { return backQuest; }  // templateId 0: nothing was missed
    std::vector<QuestState> getMeritQuset(int kind) const;                                  // kinds 1 to 3
    struct Jump {
        bool isOpen;
        int funcId = 0;  // which function of the game isn't open yet
    };
    Jump jumpFuncIsOpen(int questId) const;  // the player can go where the quest is done

    // Skills
    void openSkillTree();
    void levelupSkill(int skill) { send(CG_LEVEL_UP_SKILL{skill}); }
    void resetSkillTree();

    // Rights that a level brings. The texts are by level, from 1 on.
    using Rights = std::vector<std::vector<std::string>>;
    static Rights getCityInfo();                                          // of a camp
    static Rights getGuildCityProw();                                     // of the guild's city
    static double getGuildCityProwByLevel(int rightType, int cityLevel);  // 0: there is no such right yet
    static double getGuildCampProwByLevel(int rightType, int campLevel);
    static double getFoodWarLevel();

    // Red dots
    static bool isNoInCamp();  // the player could take a place
    bool isDailyQuestWarn() const { return isDone(dailyQuest); }
    bool isActivityQuestWarn() const;
    bool isGuildQuestWarn() const { return isDone(guildQuest); }
    bool getIsShowBack() const { return backQuest.templateId > 0 && isShowBack; }
    void setIsShowBack() { isShowBack = false; }  // the player has seen it
    bool isMeritWarn() const;
    bool isCampSkillNumWarn() const;  // the camp's level brings points for skills
    bool isSkillWarn() const { return isCityCampOpen() && isHasSkillCanLevelUp(); }
    bool isCampWarn() const;

    // What the screens of the camp share
    void setClickPos(int position) { clickPos = position; }
    int getClickPos() const { return clickPos; }
    void setCampTempLateId(int id) { campTemplateId = id; }
    int getCampTempLateId() const { return campTemplateId; }
    void addNodeGuildCamp(ui::Node* place) { campNodes.emplace_back(place); }
    std::vector<ui::Node*> getNodeGuildCamp() const;  // the places on the map while it is open, from 0 on
    void clearNodeGuildCamp() { campNodes.clear(); }
    void setMerit(int value) { merit = value; }
    int getMerit() const { return merit; }
    void setCityTalk(const std::string& text) { cityTalk = text; }
    std::string getCityTalk() const;  // the camp's motto
    static std::vector<std::string> getHelpText();

private:
    void setGuildCampList(const GCRequestGuildCampListMessage& list);
    void keepQuest(const QuestState& quest);
    static bool isDone(const QuestState& quest);
};
