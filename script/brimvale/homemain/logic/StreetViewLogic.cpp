#include <algorithm>
#include <cmath>

#include "TownStreet.ui.h"
#include "base/theme/town/FeatureHouse.h"
#include "base/theme/town/Street.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"

class StreetViewLogic : public StreetViewBase {
    bool hasBegun = false;

    void updateView() override {
        const auto district = static_cast<town::District>(std::clamp(arg.district, 0, 4));
        const ui::Size screen = view->getContentSize();
        const town::Street street{{{screen.width, screen.height - arg.lowest}}, district, static_cast<int>(arg.houses.size())};
        auto* content = refill(view->Scroll_street->getInnerContainer(), new ui::Node);
        auto* ground = content->addChild(new ui::Sprite(street.picture()));
        ground->setAnchorPoint({0, 0});
        // The houses stand in the middle; where there are more than the screen holds, they begin at its left edge.
        const float length = street.width() * street.stage.scale(), room = std::max(screen.width, length);
        content->setPosition((room - length) / 2 - street.stage({0, 0}).x, arg.lowest);
        view->Scroll_street->setInnerContainerSize({room, screen.height});
        for (int i = 0; i < street.houses; ++i) addHouse(content, arg.houses[static_cast<size_t>(i)], street, i);
        if (!arg.houses.empty() && !std::exchange(hasBegun, true)) showNews(street, content->getPosition().x);
    }

    // When all houses with news stand further on, the street begins there.
    void showNews(const town::Street& street, float left) {
        const float width = view->getContentSize().width, halfAHouse = 80 * street.stage.scale();
        float first = INFINITY;
        for (int i = 0; i < street.houses; ++i)
            if (const StreetHouse& house = arg.houses[static_cast<size_t>(i)]; house.isLit && house.hasNews && house.hasNews())
                first = std::min(first, left + street.stage(street.foot(i)).x);
        if (first < INFINITY && first + halfAHouse > width) view->Scroll_street->setContentOffset({width / 2 - first, 0});
    }

    static void addHouse(ui::Node* content, const StreetHouse& house, const town::Street& street, int place) {
        const town::FeatureHouse look{place * 3 + static_cast<int>(street.district) * 4, street.district, house.isLit};
        const float scale = 0.9f * street.stage.scale(), down = 9;
        auto* site = content->addChild(create(TownSite{.id = house.id,
                                                       .name = house.name,
                                                       .level = house.level,
                                                       .isLit = house.isLit,
                                                       .picture = look.picture(),
                                                       .box = look.box(),
                                                       .scale = scale,
                                                       .down = down,
                                                       .sign = formatText("image/ui/icon/%s.png", {house.sign}),
                                                       .signUp = -look.sign().y,
                                                       .enter = house.enter,
                                                       .hasNews = house.hasNews}));
        const ui::Vec2 foot = street.stage(street.foot(place));
        const ui::Size size = site->getContentSize();
        site->setPosition(foot.x - size.width / 2, foot.y - size.height - down);
    }
};
LOGIC(StreetView)
