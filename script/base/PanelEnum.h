#pragma once

// How much of the screen a panel takes. 0: not a panel.
enum PanelEnum {
    PANEL_ALERT = 1,            // as high as it is, in the middle, over the panel that is open
    PANEL_FULL,                 // the whole screen
    PANEL_SHOW_TOP,             // beneath the home screen's top bar
    PANEL_SHOW_BOTTOM,          // above its bottom bar
    PANEL_SHOW_TOP_AND_BOTTOM,  // between the two
};
