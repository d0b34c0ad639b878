#pragma once

#include <vector>

#include "base/GlobalConfig.h"
#include "engine/scene/Ref.h"

class BaseControl;

// The panels that lie over one another. Once a new one has grown to its size it hides the one beneath, which shows again when
// it closes. Alerts take no part in it.
class PanelStack {
public:
    // Fits the panel to the height, by its list or scroll view if it has one, and lets it grow at its place. Nothing happens to
    // one that grows or is the current panel.
    void setPanelSize(BaseControl& control, float height, float centerY, bool resizeOnly = false);
    void setPanelSize(BaseControl& control, float height = GlobalConfig::MAIN_PANEL_HEIGHT);  // at the top of the screen
    void pushPnale(BaseControl& control);  // hides an open panel until those over it have closed
    void panelClosed();                    // the module engine has closed a panel

    BaseControl* popPanel();  // closes the current panel; returns the one that shows now
    bool closeAllPanel();     // false: there was none

private:
    void transitionFinished(BaseControl& control);

    ui::Weak<BaseControl> panel;                // the one that shows
    std::vector<ui::Weak<BaseControl>> panels;  // those that it hides, the newest last
};
