#include <algorithm>

#include "LTB_FuLi.ui.h"
#include "LimitedBuy.tables.h"
#include "QuestRow.ui.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "base/widget/LabelAtlas.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/NumberLabel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_LimitedShop.h"

class LTB_FuLiLogic : public LTB_FuLiBase {
    struct Tier {
        int id, targetCount, weight;  // `weight`: what can be taken comes first, what was taken last
    };

    void updateUI() override {
        const auto& sale = l_profile->limitedShop->getLimitedShopInfo();
        asynLoadListView(view->ListView_1, tiers(), [bought = sale.boughtCount](const Tier& tier) {
            const auto& presents = limitedBuy_LimitbuyBonusTemplateVO;
            const auto present = GlobalFunc::getItemInfo(presents.getBonusListBonusType0(tier.id), presents.getBonusListBonusId0(tier.id));
            return create(QuestRow{.text = l_lang->getText("LTB_FuLiLogic0", {tier.targetCount, present.itemname}),
                                   .have = std::max(0, bought),
                                   .need = tier.targetCount,
                                   .rewards = presents.getBonusList(tier.id),
                                   .isTaken = tier.weight == taken,
                                   .take = [id = tier.id] { send(CG_CLAIM_LIMIT_SHOP_BONUS{id}); }});
        });
        showDigits(std::max(0, sale.boughtCount));
    }

    enum { taken = 0, tooFew = 5, ready = 10 };
    static std::vector<Tier> tiers() {
        const auto& sale = l_profile->limitedShop->getLimitedShopInfo();
        std::vector<Tier> all;
        for (const int64_t key : limitedBuy_LimitbuyBonusTemplateVO.getKeyList()) {
            const int id = static_cast<int>(key), target = limitedBuy_LimitbuyBonusTemplateVO.getTargetCount(id);
            all.push_back({id, target, contains(sale.claimedBonuses, id) ? taken : sale.boughtCount >= target ? ready : tooFew});
        }
        CommonUtil::tableSort(all, CommonUtil::highFirst(&Tier::weight), CommonUtil::lowFirst(&Tier::targetCount));
        return all;
    }

    void showDigits(int count) {
        const int digits[] = {count / 1000, count / 100 % 10, count / 10 % 10, count % 10};
        for (int place = 0; place < 4; ++place) refill(view->Panel_num[place], createLabelAtlas(digits[place]));
    }
};
LOGIC(LTB_FuLi)
