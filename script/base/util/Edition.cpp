/*
 * Answers questions about the client by looking names and numbers up in lists. Package names are
 * fixed here and must match whole; the lists of devices and platforms are texts with commas, split
 * anew at each call.
 */
#include "base/util/Edition.h"

#include <algorithm>
#include <initializer_list>

#include "base/ServerSwitches.h"
#include "base/util/StringUtil.h"
#include "engine/platform/Device.h"

namespace CommonUtil {

static bool isOneOf(const std::string& bundleId, std::initializer_list<const char*> editions) {
    return std::ranges::find(editions, bundleId) != editions.end();
}

bool isWeiXinBundleId(const std::string& bundleId) {
    return isOneOf(bundleId, {"com.bexford.tovin.guanfang", "com.bexford.tovin.guanfang.vosk", "com.bexford.tovin.guanfang.cendro",
                              "com.tn.varlo.pyra"});
}

bool isCendroBundleId(const std::string& bundleId) { return bundleId == "com.tn.varlo.cendro"; }

bool isAppStoreBundleId(const std::string& bundleId) {
    // This setting decides before the package's name is looked at.
    if (WEBCHARGE == "10") return true;
    // The names depend on the platform: "com.tn.varlo" counts on iOS only.
    if (device().platform() == Platform::iOS) return isOneOf(bundleId, {"com.tn.varlo", "com.tn.dov", "com.tn.varlo.ulmar179"});
    return isOneOf(bundleId, {"com.tn.varlo.pellow", "com.tn.varlo.new.pellow", "com.tn.varlo.ulmar"});
}

// Compares whole elements: "1" is not in "10,12", though a search in the text would find it.
static bool isListed(const std::string& element, const std::string& list) {
    return std::ranges::count(StringUtil::split(list, ','), element) > 0;
}

bool isShieldDeviceMsg(const std::string& deviceId) { return isListed(deviceId, SHIELDDEVICELIST); }

bool needShieldPlatform() {
    const Platform platform = device().platform();
    // The list names platforms by number: 3 is iOS, 2 Android and 1 whatever else.
    return isListed(platform == Platform::iOS ? "3" : platform == Platform::Android ? "2" : "1", NEEDSHIELDPLAPORMLIST);
}

}  // namespace CommonUtil
