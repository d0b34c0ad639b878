#include "brimvale/Peerless/model/PeerlessBgView.h"

#include "brimvale/battle/model/SkyBgView.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

static constexpr float horizon = 370;

PeerlessBgView::PeerlessBgView(const std::string& map) {
    const ui::Screen& screen = ui::director().screen;
    const ui::PicturePtr ground = ui::pictures().repeat("image/battle/TileMaps/" + map + "/1-1.jpg", {width, height});
    renderTexture = addChild(new ui::Sprite(camera.look(ground, ui::Matrix::tilt(-80.4f), screen.size())));
    renderTexture->setPosition(screen.width / 2, screen.height / 2 - 125);
    auto* dusk = addChild(new ui::Sprite("image/ui/battle/plain.png"));  // nearer ground lies in the dark
    dusk->setAnchorPoint({0, 0});
    dusk->setScale(screen.width / dusk->getPicture()->size.width, horizon / dusk->getPicture()->size.height);
    skyBgView = addChild(new SkyBgView(width - height, map));
    skyBgView->setPosition(0, horizon);
}
