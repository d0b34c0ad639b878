#include "brimvale/global/model/ItemPlaces.h"

#include <algorithm>
#include <cstdlib>

#include "Funcshow.tables.h"
#include "Item.tables.h"
#include "Quest.tables.h"
#include "ShopGoods.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/ShopKind.h"

static bool isNamed(int shortCut, int item) {
    constexpr int most = 22;
    const auto& outputs = item_ItemOutputTemplateVO;
    for (const int64_t row : outputs.keysWith("itemId", item))
        for (int place = 0; place < most; ++place)
            if (outputs.getOutputIndexListOutputIndex(row, place) == shortCut) return true;
    return false;
}

static bool isSold(const Jump& jump, int type, int id) {
    if (jump.module != "CShopMainView") return false;
    const ShopGoods& goods = ShopKind::get(std::atoi(jump.parameter.c_str())).goods;
    return std::ranges::any_of(goods.keysWith("shopItem_bonusId0", id),
                               [&](int64_t each) { return goods.getShopItemBonusType0(each) == type; });
}

bool ItemPlace::isOpen() const { return jump.isThere() && (!func || l_profile->common->isGameFuncOpen(func)); }

std::vector<ItemPlace> ItemPlace::find(int type, int id) {
    std::vector<ItemPlace> places;
    for (const int64_t key : funcshow_FuncFastInTemplateVO.getKeyList()) {
        const int shortCut = static_cast<int>(key);
        const double way = funcshow_FuncFastInTemplateVO.getJumpId(shortCut);
        const Jump jump(quest_QuestJumpTemplateVO.getJumpId(way));
        if (isSold(jump, type, id) || (type == TagEnum::ITEM && isNamed(shortCut, id)))
            places.push_back({shortCut, static_cast<int>(quest_QuestJumpTemplateVO.getBindFuncId(way)), jump});
    }
    return places;
}
