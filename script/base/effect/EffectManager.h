#pragma once

#include <string>

#include "engine/draw/Sprite.h"

// Plays one effect: a run of numbered frames from the effect's own sheet. The sheet is let go when the effect has not been
// seen for a while.
class EffectManager {
public:
    explicit EffectManager(std::string name, bool battle = false) { init(std::move(name), battle); }
    void init(std::string name, bool battle);

    // The frames from `start` on. `sub` names a run of its own inside the sheet.
    ui::ActionPtr getAnimation(int start, int count, const std::string& sub = "", float delayPerUnit = 0.1f) const;

    // A new node for the caller's screen, with a sprite that plays the frames for ever or once. Played once, the sprite goes;
    // with `onDone` the node goes too, and then `onDone` is called.
    struct Played {
        ui::Ref<ui::Node> node;
        ui::Sprite* sprite;
    };
    Played play(int start, int count, bool once = false, ui::Callback onDone = nullptr, float delayPerUnit = 0.1f,
                const std::string& sub = "") const;

    void setEffectColor(ui::Color color) { effectColor = color; }
    ui::Color effectColor;  // for the caller: the player doesn't use it

private:
    void addSheet() const;
    ui::PicturePtr frame(int number, const std::string& sub) const;
    std::string _name, sheet;
};
