#include "profile/ItemCount.h"

#include "base/Services.h"
#include "base/TagEnum.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"

int64_t ShopFunc::getItemCount(int id, int type) {
    switch (type) {
        case TagEnum::CURRENCY: return l_profile->role->getConsumeNumById(id);
        case TagEnum::ITEM: return l_profile->bag->getItemCount(id);
        case TagEnum::WOOD: return l_profile->alliancecityext->getBuildNumberValue().woodCount;
        case TagEnum::STONE: return l_profile->alliancecityext->getBuildNumberValue().stoneCount;
        default: return 0;
    }
}
