#include "brimvale/vip/model/StoreOrder.h"

#include <algorithm>

#include "Charge.tables.h"
#include "base/HostConfig.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Edition.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"

CG_REQUEST_ORDER_ID orderOf(int offer) {
    constexpr int appStore = 20;
    Value extra;
    extra.set("thirdUID", l_sdk->getAccountId());
    extra.set("iswxpay", CommonUtil::isWeiXinBundleId(hostConfig.BundleID) ? "1" : "0");
    const int platform = CommonUtil::isAppStoreBundleId(hostConfig.BundleID) ? appStore : l_sdk->getChargePlatform();
    return {platform, "", "", "", offer, table2json(extra)};
}

std::optional<SdkManager::Purchase> purchaseOf(const GCOrderIdMessage& order) {
    const std::string parts = json2tableOrNull(order.extraInfo)["extra"].toText();  // name|...|product
    const auto& products = charge_ChargeParticularsTemplateVO;
    const size_t first = parts.find('|'), second = first == std::string::npos ? first : parts.find('|', first + 1);
    const std::string product = second == std::string::npos ? "" : parts.substr(second + 1, parts.find('|', second + 1) - second - 1);
    if (product.empty() || products.getChargeGradeStr(product).empty()) return {};
    return SdkManager::Purchase{.orderID = order.orderID,
                                .userParams = order.extraInfo,
                                .productName = parts.substr(0, first) + l_lang->getText("CommonUtil18"),
                                .productPrice = formatText("%s", {products.getCurrencyNum(product)}),
                                .productId = products.getChargeGradeStr(product),
                                .currencyName = products.getChargeCurrencySymbol(product)};
}

const std::vector<int64_t>& productsOf(int offer) { return charge_ChargeParticularsTemplateVO.keysWith("chargeGradeTemplateId", offer); }

std::string priceOf(int offer) {
    const auto& products = productsOf(offer);
    const auto& prices = charge_ChargeParticularsTemplateVO;
    if (products.empty()) return "";
    return formatText("%s %s", {prices.getChargeCurrencySymbol(products.front()), prices.getCurrencyNum(products.front())});
}

bool isOf(const SdkManager::Purchase& purchase, int offer) {
    return std::ranges::any_of(productsOf(offer), [&](int64_t product) {
        return charge_ChargeParticularsTemplateVO.getChargeGradeStr(product) == purchase.productId;
    });
}
