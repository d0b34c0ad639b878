#include "brimvale/global/model/ItemPlaces.h"

#include <algorithm>
#include <cstdlib>

#include "Funcshow.tables.h"
#include "Item.tables.h"
#include "Quest.tables.h"
#include "Shop.tables.h"
#include "ShopGoods.tables.h"
#include "Tmall.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/ShopKind.h"

static bool isNamed(int shortCut, int type, int id) {
    constexpr int most = 22;
    const auto& outputs = item_ItemOutputTemplateVO;
    for (const int64_t row : outputs.keysWith("itemId", id))
        for (int place = 0; place < most && outputs.getItemType(row) == type; ++place)
            if (outputs.getOutputIndexListOutputIndex(row, place) == shortCut) return true;
    return false;
}

template <class Table>
static bool sells(const Table& goods, int type, int id, int stall = 0) {
    return std::ranges::any_of(goods.keysWith("shopItem_bonusId0", id), [&](int64_t each) {
        if constexpr (requires { goods.getTimeShopType(each); })
            if (goods.getTimeShopType(each) != stall) return false;
        return goods.getShopItemBonusType0(each) == type;
    });
}

static bool isSold(const Jump& jump, int type, int id) {
    constexpr int general = 1;
    const int shop = std::atoi(jump.parameter.c_str());
    if (jump.module == "CShopMainView") return sells(ShopKind::get(shop).goods, type, id);
    if (jump.module == "Shopmain") return sells(tmall_MallItemTemplateVO, type, id);
    if (jump.module != "GeneralShopMain") return false;
    return shop == general ? sells(shop_HeroShopItemTemplateVO, type, id, shop) : sells(shop_WorldWarShopItemTemplateVO, type, id, shop);
}

bool ItemPlace::isOpen() const { return jump.isThere() && (!func || l_profile->common->isGameFuncOpen(func)); }

std::vector<ItemPlace> ItemPlace::find(int type, int id) {
    std::vector<ItemPlace> places;
    for (const int64_t key : funcshow_FuncFastInTemplateVO.getKeyList()) {
        const int shortCut = static_cast<int>(key);
        const double way = funcshow_FuncFastInTemplateVO.getJumpId(shortCut);
        const Jump jump(quest_QuestJumpTemplateVO.getJumpId(way));
        if (isSold(jump, type, id) || isNamed(shortCut, type, id))
            places.push_back({shortCut, static_cast<int>(quest_QuestJumpTemplateVO.getBindFuncId(way)), jump});
    }
    return places;
}
