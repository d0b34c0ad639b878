#include "profile/MallPurchases.h"

#include "Tmall.tables.h"
#include "base/util/Records.h"

namespace {

// Tells what the first purchase costs, then the second, and so on. The table has them in bands of one price.
class Prices {
public:
    explicit Prices(int id) : goodsId(id), price(table.getPriceOfTimesPrice(id, 0)) {}
    double next() {
        ++purchase;
        if (band >= bands) return price;
        const double last = table.getPriceOfTimesTimeHight(goodsId, band);
        const bool isInBand = table.getPriceOfTimesTimeLow(goodsId, band) <= purchase && purchase <= last;
        if (isInBand) price = table.getPriceOfTimesPrice(goodsId, band);
        if (!isInBand || purchase == last) ++band;
        return price;
    }
    // Behind the last band each costs the same, however many the server speaks of.
    double sumOfNext(int purchases) {
        double total = 0;
        for (; purchases > 0 && band < bands; --purchases) total += next();
        return total + price * std::max(0, purchases);
    }

private:
    static constexpr int bands = 40;
    static constexpr const Tmall_MallItemPriceTemplateVO& table = tmall_MallItemPriceTemplateVO;
    int goodsId, purchase = 0, band = 0;
    double price;
};

}  // namespace

void MallPurchases::count(const std::vector<GoodsCount>& changes) {
    for (const auto& goods : changes) putBy(bought, &GoodsCount::goodsId, goods);
}

int MallPurchases::getHasBuyCntByGoodsId(int goodsId) const {
    const auto* goods = findBy(bought, &GoodsCount::goodsId, goodsId);
    return goods ? goods->curCount : 0;
}

int64_t MallPurchases::getItemsAllPriceFrom0(int goodsId, int purchases) {
    return static_cast<int64_t>(Prices(goodsId).sumOfNext(purchases));
}

int64_t MallPurchases::getItemAllPrice(int goodsId, int purchases) const {
    const int made = getHasBuyCntByGoodsId(goodsId);
    return getItemsAllPriceFrom0(goodsId, made + purchases) - getItemsAllPriceFrom0(goodsId, made);
}

int MallPurchases::getItemTodayCanBuyCount(int goodsId, int limit, int64_t money) const {
    const int made = getHasBuyCntByGoodsId(goodsId);
    if (limit == -1) {
        const int64_t price = getItemAllPrice(goodsId, 1);
        return price > 0 ? static_cast<int>(money / price) : 0;
    }
    Prices prices(goodsId);
    prices.sumOfNext(made);
    int count = 0;
    for (double left = static_cast<double>(money); made + count < limit && (left -= prices.next()) >= 0;) ++count;
    return count;
}
