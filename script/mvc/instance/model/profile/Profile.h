#pragma once

#include <map>
#include <memory>
#include <vector>

class BaseStore;

// The player's state as the server told it (l_profile), one store for each domain of the game:
//
//     #include "profile/Profile_Mails.h"
//     l_profile->mails->getMailList()
//
// Where there is no Profile_<Domain>.h yet, the pointer is null.
class Profile {
    static constexpr int kept = 0;
    struct Loading {
        Profile& profile;
        int clearPlace;
        template <class Store>
        operator Store*() const;
    };
    Loading load(int clearPlace) { return {*this, clearPlace}; }

    std::vector<std::unique_ptr<BaseStore>> stores;  // before the fields, which fill it
    std::multimap<int, BaseStore*> clearOrder;

public:
    Profile();
    ~Profile();
    void clear();  // back at the login scene

    // In the order of loading, each with its place in the order of clearing. Those that are kept still hold the state of the
    // previous player until the server tells that of the next.
    class Profile_Login* login = load(1);                       // connection, login, role entry, notices
    class Profile_DailyTask* dailyTask = load(2);               // quests and achievements
    class Profile_Role* role = load(3);                         // role record, properties, currencies, server clock
    class Profile_Bag* bag = load(4);                           // bags and items
    class Profile_Shop* shop = load(5);                         // general shop
    class Profile_Office* office = load(6);                     // official ranks
    class Profile_Friend* friend_ = load(7);                    // friends and black list
    class Profile_Hero* hero = load(8);                         // hero roster
    class Profile_TreasurePiece* treasurePiece = load(9);       // treasure pieces
    class Profile_Activity* activity = load(10);                // timed activities
    class Profile_Mails* mails = load(11);                      // mail
    class Profile_CommonShop* commonshop = load(12);            // shop kinds and shop data
    class Profile_Raid* raid = load(13);                        // main campaign
    class Profile_Recharge* recharge = load(14);                // top-up and month cards
    class Profile_Character* character = load(15);              // daily and weekly counters
    class Profile_Equip* equip = load(16);                      // equipment
    class Profile_Kingdom* kingdom = load(17);                  // peerless stages
    class Profile_Formation* formation = load(18);              // battle columns
    class Profile_DailyRaid* dailyRaid = load(19);              // daily raids
    class Profile_Rebel* rebel = load(20);                      // rebels
    class Profile_Battle* battle = load(21);                    // battle relay
    class Profile_Ornaments* ornaments = load(22);              // ornaments
    class Profile_Escort* escort = load(23);                    // convoy
    class Profile_Alliance* alliance = load(24);                // guild
    class Profile_Tiger* tiger = load(25);                      // tiger-pass boss
    class Profile_Recruit* recruit = load(26);                  // hero recruiting
    class Profile_Common* common = load(27);                    // server constants, function gates, switches
    class Profile_SysBonus* sysBonus = load(28);                // system bonuses
    class Profile_Talk* talk = load(29);                        // story dialogue flags
    class Profile_GuildRaid* guildRaid = load(30);              // guild raid
    class Profile_Famous* famous = load(31);                    // famous-general raid
    class Profile_Arena* arena = load(32);                      // arena rank
    class Profile_Cwar* cwar = load(55);                        // country war
    class Profile_CwarShop* cwarShop = load(kept);              // country-war shop
    class Profile_Dnew* dnew = load(kept);                      // daily new raid
    class Profile_LimitedShop* limitedShop = load(33);          // limited-time sale
    class Profile_Jingying* jingying = load(34);                // elite raid
    class Profile_Fashion* fashion = load(86);                  // fashion
    class Profile_Groupon* groupon = load(87);                  // group buy
    class Profile_ASG* asg = load(85);                          // cross-server contest
    class Profile_ASGP* asgp = load(51);                        // cross-server team battle
    class Profile_Title* title = load(kept);                    // titles
    class Profile_Saodang* saodang = load(35);                  // sweep settings
    class Profile_Zhuanpan* zhuanpan = load(40);                // prize wheels
    class Profile_Bagua* bagua = load(41);                      // card flip
    class Profile_Fuguoqiangbing* fuguoqiangbing = load(42);    // board event ranks and bags
    class Profile_Pet* pet = load(36);                          // pets
    class Profile_Camp* camp = load(37);                        // counsellor camp
    class Profile_AllianceBonus* allianceBonus = load(38);      // guild red packets
    class Profile_AllianceBattle* allianceBattle = load(45);    // guild war
    class Profile_GetPass* getPass = load(39);                  // overcome chapters
    class Profile_GodBook* godBook = load(43);                  // god hero books
    class Profile_Breach* breach = load(52);                    // breach team mode
    class Profile_Weapon* weapon = load(44);                    // god weapons
    class Profile_Wing* wing = load(46);                        // flags (wings)
    class Profile_HeroBack* heroBack = load(47);                // returning players
    class Profile_King* king = load(kept);                      // king craft season
    class Profile_Holyanimal* holyanimal = load(50);            // holy beasts
    class Profile_AllianceCity* allianceCity = load(54);        // guild city camps
    class Profile_Shilian* shilian = load(48);                  // hero trial stages
    class Profile_Gong* gong = load(49);                        // smithy cities
    class Profile_GuildGranary* guildGranary = load(53);        // guild food war
    class Profile_Helper* helper = load(kept);                  // template parameters, arena rank
    class Profile_GbBook* gbBook = load(56);                    // soldier books
    class Profile_ZZJZGrp* zzjzgrp = load(88);                  // expedition team
    class Profile_AllianceCave* allianceCave = load(57);        // guild cave
    class Profile_Babel* babel = load(58);                      // tower
    class Profile_World* world = load(59);                      // contested world map
    class Profile_Assault* assault = load(60);                  // charge formation mode
    class Profile_AssaultExt* assaultext = load(61);            // decisive engagement mode
    class Profile_GSWS* gsws = load(62);                        // dan ladder
    class Profile_AllianceCityExt* alliancecityext = load(63);  // guild city buildings
    class Profile_Soul* soul = load(64);                        // soul power
    class Profile_KingHall* kinghall = load(65);                // king's hall ranks
    class Profile_TQT* TQT = load(66);                          // bronze terrace
    class Profile_NewSign* newsign = load(67);                  // sign-in
    class Profile_Match* Match = load(68);                      // challenge platforms
    class Profile_Totem* totem = load(69);                      // totems
    class Profile_BattleField* battlefield = load(70);          // guild battlefield
    class Profile_Fengyunji* Fengyunji = load(71);              // chronicle quests
    class Profile_Crusade* crusade = load(72);                  // crusade mode
    class Profile_Luanshi* luanshi = load(73);                  // troubled-times ladder
    class Profile_fjtxAnjinZP* fjtxAnjinZP = load(74);          // dark-gold and colour wheel pools
    class Profile_GodBookExt* godBookExt = load(75);            // god hero legends
    class Profile_Dovran* dovran = load(76);                    // hero biography campaign
    class Profile_Martial* martial = load(77);                  // martial arts
    class Profile_Confer* confer = load(78);                    // fief cities
    class Profile_Lingjuege* lingjuege = load(79);              // rare books
    class Profile_Tomb* tomb = load(80);                        // tomb raid
    class Profile_BaguaZhen* baguazhen = load(81);              // five-elements trial
    class Profile_Invasion* invasion = load(82);                // tribe invasion
    class Profile_MixBattle* mixBattle = load(83);              // cross-server melee
    class Profile_CangBaoGe* cangbaoge = load(84);              // six-door treasures
};
