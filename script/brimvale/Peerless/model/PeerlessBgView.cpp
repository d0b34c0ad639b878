#include "brimvale/Peerless/model/PeerlessBgView.h"

#include "brimvale/battle/model/SkyBgView.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

PeerlessBgView::PeerlessBgView(const std::string& map) {
    const ui::Screen& screen = ui::director().screen;
    const ui::PicturePtr ground = ui::pictures().repeat("image/battle/TileMaps/" + map + "/1-1.jpg", {width, height});
    renderTexture = addChild(new ui::Sprite(camera.look(ground, ui::Matrix::tilt(-80.4f), screen.size())));
    renderTexture->setPosition(screen.width / 2, screen.height / 2 - 125);
    skyBgView = addChild(new SkyBgView(width - height, map));
    skyBgView->setPosition(0, 370);
}
