/*
 * Holds the fixed list of common shops, each with its table of goods, its title and the text keys
 * of its taps. A caller names a shop by its number, and the place in the list is that number, so
 * nothing in an entry repeats it. The list is built at the first call and then stays, which is why
 * a reference to an entry can be handed out and kept.
 */
#include "profile/ShopKind.h"

#include "Alliance.tables.h"
#include "Arena.tables.h"
#include "Assault.tables.h"
#include "Battlefield.tables.h"
#include "Breach.tables.h"
#include "Contend.tables.h"
#include "Generalbook.tables.h"
#include "Godbook.tables.h"
#include "Heroback.tables.h"
#include "Holyanimals.tables.h"
#include "Kingdom.tables.h"
#include "Rebel.tables.h"
#include "Rioting.tables.h"
#include "Smithy.tables.h"
#include "Teamfight.tables.h"
#include "Tianxia.tables.h"

const ShopKind& ShopKind::get(int kind) {
    // The order is the numbering: kind 1 is the arena, kind 19 the rioting shop. A new shop goes
    // at the end, since one put in between would shift all the kinds behind it. Kinds 14 and 15
    // have equal entries; dropping one would turn kind 16 into 15. Kinds 9 to 11 name no taps and
    // get the empty default.
    static const std::vector<ShopKind> kinds = {
        {arena_ArenaShopItemTemplateVO, "Profile_CommonShop0", {"Profile_CommonShop1", "Profile_CommonShop2"}},
        {kingdom_KingdomShopItemTemplateVO,
         "Profile_CommonShop5",
         {"Profile_CommonShop1", "Profile_CommonShop6", "Profile_CommonShop7", "Profile_CommonShop2"}},
        {alliance_GuildShopItemTemplateVO,
         "Profile_CommonShop8",
         {"Profile_CommonShop9", "Profile_CommonShop10", "Profile_CommonShop11", "FashionTabLogic1"}},
        {rebel_RebelExploitShopItemTemplateVO, "Profile_CommonShop12", {"Profile_CommonShop1"}},
        {contend_ContendBattleShopItemTemplateVO, "Profile_CommonShop20", {"Profile_CommonShop1"}},
        {teamfight_CrossTeamShopItemTemplateVO, "MNLM_ShopLogic0", {"Profile_CommonShop1", "Profile_CommonShop2"}},
        {godbook_GodHeroBookBattleShopTemplateVO,
         "Profile_CommonShop22",
         {"PlayerStrongFunc2", "PlayerStrongFunc3", "PlayerStrongFunc4", "Profile_CommonShop50"}},
        {breach_BreachShopItemTemplateVO, "Profile_CommonShop23", {"Profile_CommonShop24", "Profile_CommonShop25", "Profile_CommonShop2"}},
        {alliance_GuildActShopItemTemplateVO, "Profile_CommonShop26"},
        {heroback_GoldBonusBackShopItemTemplateVO, "Profile_CommonShop26"},
        {heroback_HeroBackShopItemTemplateVO, "Profile_CommonShop26"},
        {holyanimals_BeastShopItemTemplateVO,
         "Profile_CommonShop28",
         {"HolyanimalsMasterLevelUp1Logic1", "Profile_CommonShop29", "Profile_CommonShop30", "Profile_CommonShop2"}},
        {smithy_SmithShopTemplateVO, "Profile_CommonShop33", {"Profile_CommonShop1"}},
        {generalbook_ZhengZhanShopItemTemplateVO, "Profile_CommonShop38", {"Profile_CommonShop39", "Profile_CommonShop2"}},
        {generalbook_ZhengZhanShopItemTemplateVO, "Profile_CommonShop38", {"Profile_CommonShop39", "Profile_CommonShop2"}},
        {tianxia_ZhuLuShopItemTemplateVO, "Profile_CommonShop42", {"Profile_CommonShop1", "Profile_CommonShop2"}},
        {assault_ChongFengCommonShopTemplateVO, "Profile_CommonShop45", {"Profile_CommonShop1"}},
        {battlefield_BattleFieldCommonShopTemplateVO, "Profile_CommonShop49", {"Profile_CommonShop1"}},
        {rioting_RiotingShopTemplateVO, "Profile_CommonShop52", {"Profile_CommonShop1"}},
    };
    // Kinds count from 1, the vector from 0. at() throws std::out_of_range for kind 20, and for
    // kind 0 as well, whose -1 becomes a huge unsigned index.
    return kinds.at(kind - 1);
}
