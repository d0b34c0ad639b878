#include "brimvale/scene/EveningValley.h"

#include "brimvale/scene/Lanterns.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Ambient.h"
#include "engine/scene/Director.h"

town::Valley EveningValley::valley() {
    constexpr float lowered = 139;  // one looks from higher up than at home
    return {{ui::director().screen.size(), lowered}, 1};
}

EveningValley::EveningValley() {
    const town::Stage sky{ui::director().screen.size()};
    setContentSize(sky.screen);
    addChild(new ui::Sprite(valley().picture()))->setAnchorPoint({0, 0});
    const Lanterns roundTheMoon{{{700, 430}, {1010, 380}, {960, 90}, {470, 20}}, 32, 90, 0.15f, 1};  // and not as far as the title
    run(ui::ambient(roundTheMoon.addTo(*this, sky)));
}
