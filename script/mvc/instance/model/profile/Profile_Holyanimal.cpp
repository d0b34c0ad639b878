#include "profile/Profile_Holyanimal.h"

#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/beast.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

void Profile_Holyanimal::askAnimalMaster() { sendIfOpen(CG_BEAST_MASTER_PANEL{}); }
void Profile_Holyanimal::askAnimalRecruitInfo() { sendIfOpen(CG_BEAST_RECRUIT_INFO{}); }
void Profile_Holyanimal::askHolyAnimalShopData() { sendIfOpen(CG_BATTLE_SHOP_INFO{12}); }
void Profile_Holyanimal::openBeastHandBook() { sendIfOpen(CG_OPEN_BEAST_HANDBOOK_PANEL{}); }

bool Profile_Holyanimal::isHolyAnimlayOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::HOLY_ANIMAL) && common.isGameFuncOpen(kGameFuncType::kBeast);
}

void Profile_Holyanimal::sendIfOpen(const RequestRecord& request) {
    if (isHolyAnimlayOpen()) send(request);
}
