#pragma once

#include "brimvale/homemain/model/HomeFeatures.h"

namespace ui {
class Button;
class ImageView;
class Text;
}  // namespace ui

// The button of a feature on the home screen, with the level that opens it.
class HomeEntry {
public:
    explicit HomeEntry(ui::Button& b);
    void refresh();
    bool hasNews() const;

private:
    bool isOpen() const;

    const HomeFeature& feature;
    ui::Button& button;
    ui::ImageView* lock;
    ui::Text* level;
};
