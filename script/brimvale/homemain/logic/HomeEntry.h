#pragma once

#include "brimvale/homemain/model/HomeFeatures.h"

namespace ui {
class Button;
class ImageView;
class Text;
}  // namespace ui

// The button of a feature on the home screen, with its red dot and the level that opens it.
class HomeEntry {
public:
    explicit HomeEntry(ui::Button& b);
    void refresh();
    void showWarn(bool told);  // told: the stores say that the feature has news

    const HomeFeature& feature;

private:
    bool isOpen() const;

    ui::Button& button;
    ui::ImageView *dot, *lock;
    ui::Text* level;
};
