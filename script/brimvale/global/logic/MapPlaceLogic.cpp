#include <algorithm>
#include <numeric>

#include "MapPlace.ui.h"
#include "base/theme/town/FeatureHouse.h"
#include "brimvale/global/model/ServerLabel.h"
#include "engine/platform/Log.h"

static constexpr int outlines = 10;  // of houses

// What kind of building a sign means; any other hangs over the door.
static constexpr struct Building {
    std::string_view sign;
    int outline;
} buildings[] = {{"hut", 9}, {"tent", 8}, {"house", 1}, {"fort", 3}, {"gate", 3}, {"castle", 6}, {"castle2", 6}};

class MapPlaceLogic : public MapPlaceBase {
    void setView() override {
        showWhile(view->Img_dot, [this] { return arg.isLit && arg.hasNews && arg.hasNews(); });
    }

    void updateView() override {
        showHouse();
        view->Img_light->setVisible(arg.isLit);
        view->Img_banner->setVisible(arg.banner);
        view->Img_banner->loadTexture(formatText("image/ui/town/pennant%d.png", {arg.banner}));
        view->Img_name->loadTexture(arg.isLit ? "image/ui/town/signboard.png" : "image/ui/common/plate.png");
        view->Text_name->setString(arg.name);
        view->Text_note->setString(arg.note);
        if (arg.serverId) showServerName(view->Text_server, arg.serverId);
        for (ui::Text* text : {view->Text_name, view->Text_note}) breakWhenLong(*text);
    }
    static void breakWhenLong(ui::Text& text) {
        constexpr float most = 200, half = 0.62f;  // so that both lines are about as long
        text.setBox({});
        const float length = text.getContentSize().width;
        if (length > most) text.setBox({length * half, 0});
    }

    void showHouse() {
        const auto* building = std::ranges::find(buildings, arg.sign, &Building::sign);
        const bool isBuilding = building != std::end(buildings), hasSign = !isBuilding && arg.sign != "village";
        const int any = anyNumber();
        const town::FeatureHouse house{isBuilding ? building->outline + any / outlines * outlines : any, town::District::events, arg.isLit,
                                       arg.banner, hasSign};
        const float scale = view->Img_house->getContentSize().width / house.box().width;
        view->Img_house->loadTexture(house.picture());
        view->Img_sign->setVisible(hasSign);
        view->Img_sign->loadTexture(formatText("image/ui/icon/%s.png", {arg.sign}));
        view->Img_sign->setOpacity(arg.isLit ? 255 : 110);
        view->Img_sign->setPositionY(view->Img_house->getPosition().y + (house.box().maxY() - house.sign().y) * scale);
    }
    // Each place keeps its house.
    int anyNumber() const {
        return std::accumulate(arg.name.begin(), arg.name.end(), 7,
                               [](int sum, char letter) { return (sum * 31 + static_cast<unsigned char>(letter)) % 9973; });
    }
};
LOGIC(MapPlace)
