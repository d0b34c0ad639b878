#include "brimvale/battle/model/SkyBgView.h"

#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"

SkyBgView::SkyBgView(float length, const std::string& map) {
    constexpr float belowHorizon = 40;
    const ui::PicturePtr strip = ui::pictures().find("image/battle/TileMaps/" + map + "/sky.jpg");
    for (float x = 0; x < length; x += strip->size.width) {
        auto* piece = addChild(new ui::Sprite(strip));
        piece->setAnchorPoint({0, 0});
        piece->setPosition(x, -belowHorizon);
    }
}
