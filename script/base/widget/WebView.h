#pragma once

#include <optional>
#include <string>

#include "engine/platform/Device.h"
#include "engine/scene/Node.h"

// Holds the place of a web page and shows none: each operation does nothing.
class WebView : public ui::Node {
public:
    void loadUrl(const std::string&) {}
    void loadURL(const std::string&) {}
    void loadHTMLString(const std::string&, const std::string&) {}
    void loadFile(const std::string&) {}
    void setWebViewRect() {}
    void setJavascriptInterfaceScheme(const std::string&) {}
    void stopLoading() {}
    void reload() {}
    void canGoBack() {}
    void canGoForward() {}
    void goBack() {}
    void goForward() {}
    void evaluateJS(const std::string&) {}
    void setScalesPageToFit(bool) {}

    const std::optional<int> webviewId = device().isPhone() ? std::optional(0) : std::nullopt;
};
