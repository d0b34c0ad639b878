#pragma once

#include <string>

// Editions of the client, told apart by the name of their package (hostConfig.BundleID).
namespace CommonUtil {

bool isWeiXinBundleId(const std::string& bundleId);  // pays through WeChat
bool isCendroBundleId(const std::string& bundleId);
bool isAppStoreBundleId(const std::string& bundleId);  // pays through a charge platform of its own

// What the server keeps out of its reports.
bool isShieldDeviceMsg(const std::string& deviceId);
bool needShieldPlatform();

}  // namespace CommonUtil
