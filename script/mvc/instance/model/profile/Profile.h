#pragma once

#include <memory>
#include <vector>

class BaseStore;
enum class kHomeFuncWarnType;

// The player's state as the server told it (l_profile), one store for each domain of the game:
//
//     #include "profile/Profile_Mails.h"
//     l_profile->mails->getMailList()
//
// Where there is no Profile_<Domain>.h yet, the pointer is null.
class Profile {
    struct Loading {
        std::vector<std::unique_ptr<BaseStore>>& stores;
        template <class Store>
        operator Store*() const;
    };
    std::vector<std::unique_ptr<BaseStore>> stores;  // before the fields, which fill it
    Loading load{stores};

public:
    Profile();
    ~Profile();
    void clear();                                 // back at the login scene
    void connectionEnded();                       // what was asked for won't come
    bool isLit(kHomeFuncWarnType kind) const;     // a store has news for the red dots of this kind
    bool canBeLit(kHomeFuncWarnType kind) const;  // a store has a rule for them

    class Profile_Login* login = load;                      // connection, login, role entry, notices
    class Profile_DailyTask* dailyTask = load;              // quests and achievements
    class Profile_Role* role = load;                        // role record, properties, currencies, server clock
    class Profile_Bag* bag = load;                          // bags and items
    class Profile_Shop* shop = load;                        // general shop
    class Profile_Office* office = load;                    // official ranks
    class Profile_Friend* friend_ = load;                   // friends and black list
    class Profile_Hero* hero = load;                        // hero roster
    class Profile_TreasurePiece* treasurePiece = load;      // treasure pieces
    class Profile_Activity* activity = load;                // timed activities
    class Profile_Mails* mails = load;                      // mail
    class Profile_CommonShop* commonshop = load;            // shop kinds and shop data
    class Profile_Raid* raid = load;                        // main campaign
    class Profile_Recharge* recharge = load;                // top-up and month cards
    class Profile_Character* character = load;              // daily and weekly counters
    class Profile_Equip* equip = load;                      // equipment
    class Profile_Kingdom* kingdom = load;                  // peerless stages
    class Profile_Formation* formation = load;              // battle columns
    class Profile_DailyRaid* dailyRaid = load;              // daily raids
    class Profile_Rebel* rebel = load;                      // rebels
    class Profile_Battle* battle = load;                    // battle relay
    class Profile_Ornaments* ornaments = load;              // ornaments
    class Profile_Escort* escort = load;                    // convoy
    class Profile_Alliance* alliance = load;                // guild
    class Profile_Tiger* tiger = load;                      // tiger-pass boss
    class Profile_Recruit* recruit = load;                  // hero recruiting
    class Profile_Common* common = load;                    // server constants, function gates, switches
    class Profile_SysBonus* sysBonus = load;                // system bonuses
    class Profile_Talk* talk = load;                        // story dialogue flags
    class Profile_GuildRaid* guildRaid = load;              // guild raid
    class Profile_Famous* famous = load;                    // famous-general raid
    class Profile_Arena* arena = load;                      // arena rank
    class Profile_Cwar* cwar = load;                        // country war
    class Profile_CwarShop* cwarShop = load;                // country-war shop
    class Profile_Dnew* dnew = load;                        // daily new raid
    class Profile_LimitedShop* limitedShop = load;          // limited-time sale
    class Profile_Jingying* jingying = load;                // elite raid
    class Profile_Fashion* fashion = load;                  // fashion
    class Profile_Groupon* groupon = load;                  // group buy
    class Profile_ASG* asg = load;                          // cross-server contest
    class Profile_ASGP* asgp = load;                        // cross-server team battle
    class Profile_Title* title = load;                      // titles
    class Profile_Saodang* saodang = load;                  // sweep settings
    class Profile_Zhuanpan* zhuanpan = load;                // prize wheels
    class Profile_Bagua* bagua = load;                      // card flip
    class Profile_Fuguoqiangbing* fuguoqiangbing = load;    // board event ranks and bags
    class Profile_Pet* pet = load;                          // pets
    class Profile_Camp* camp = load;                        // counsellor camp
    class Profile_AllianceBonus* allianceBonus = load;      // guild red packets
    class Profile_AllianceBattle* allianceBattle = load;    // guild war
    class Profile_GetPass* getPass = load;                  // overcome chapters
    class Profile_GodBook* godBook = load;                  // god hero books
    class Profile_Breach* breach = load;                    // breach team mode
    class Profile_Weapon* weapon = load;                    // god weapons
    class Profile_Wing* wing = load;                        // flags (wings)
    class Profile_HeroBack* heroBack = load;                // returning players
    class Profile_King* king = load;                        // king craft season
    class Profile_Holyanimal* holyanimal = load;            // holy beasts
    class Profile_AllianceCity* allianceCity = load;        // guild city camps
    class Profile_Shilian* shilian = load;                  // hero trial stages
    class Profile_Gong* gong = load;                        // smithy cities
    class Profile_GuildGranary* guildGranary = load;        // guild food war
    class Profile_Helper* helper = load;                    // template parameters, arena rank
    class Profile_GbBook* gbBook = load;                    // soldier books
    class Profile_ZZJZGrp* zzjzgrp = load;                  // expedition team
    class Profile_AllianceCave* allianceCave = load;        // guild cave
    class Profile_Babel* babel = load;                      // tower
    class Profile_World* world = load;                      // contested world map
    class Profile_Assault* assault = load;                  // charge formation mode
    class Profile_AssaultExt* assaultext = load;            // decisive engagement mode
    class Profile_GSWS* gsws = load;                        // dan ladder
    class Profile_AllianceCityExt* alliancecityext = load;  // guild city buildings
    class Profile_Soul* soul = load;                        // soul power
    class Profile_KingHall* kinghall = load;                // king's hall ranks
    class Profile_TQT* TQT = load;                          // bronze terrace
    class Profile_NewSign* newsign = load;                  // sign-in
    class Profile_Match* Match = load;                      // challenge platforms
    class Profile_Totem* totem = load;                      // totems
    class Profile_BattleField* battlefield = load;          // guild battlefield
    class Profile_Fengyunji* Fengyunji = load;              // chronicle quests
    class Profile_Crusade* crusade = load;                  // crusade mode
    class Profile_Luanshi* luanshi = load;                  // troubled-times ladder
    class Profile_fjtxAnjinZP* fjtxAnjinZP = load;          // dark-gold and colour wheel pools
    class Profile_GodBookExt* godBookExt = load;            // god hero legends
    class Profile_Dovran* dovran = load;                    // hero biography campaign
    class Profile_Martial* martial = load;                  // martial arts
    class Profile_Confer* confer = load;                    // fief cities
    class Profile_Lingjuege* lingjuege = load;              // rare books
    class Profile_Tomb* tomb = load;                        // tomb raid
    class Profile_BaguaZhen* baguazhen = load;              // five-elements trial
    class Profile_Invasion* invasion = load;                // tribe invasion
    class Profile_MixBattle* mixBattle = load;              // cross-server melee
    class Profile_CangBaoGe* cangbaoge = load;              // six-door treasures
};
