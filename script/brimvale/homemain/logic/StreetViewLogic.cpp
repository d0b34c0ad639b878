#include "TownStreet.ui.h"
#include "base/theme/town/FeatureHouse.h"
#include "base/theme/town/Street.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"

class StreetViewLogic : public StreetViewBase {
    void updateView() override {
        const auto district = static_cast<town::District>(std::clamp(arg.district, 0, 4));
        const ui::Size screen = view->getContentSize();
        const town::Street street{{{screen.width, screen.height - arg.lowest}}, district, static_cast<int>(arg.houses.size())};
        auto* content = refill(view->Scroll_street->getInnerContainer(), new ui::Node);
        content->setPosition(0, arg.lowest);
        auto* ground = content->addChild(new ui::Sprite(street.picture()));
        ground->setAnchorPoint({0, 0});
        const ui::Size size = ground->getContentSize();
        // Where there are more houses than the screen holds, they begin at its left edge.
        const float free = std::min(street.stage({0, 0}).x, size.width - screen.width);
        content->setPosition(-free, arg.lowest);
        view->Scroll_street->setInnerContainerSize({size.width - free, size.height + arg.lowest});
        for (int i = 0; i < street.houses; ++i) addHouse(content, arg.houses[static_cast<size_t>(i)], street, i);
        showNews(street, free, screen.width);
    }

    // When all that is lit stands further on, the street begins there.
    void showNews(const town::Street& street, float left, float width) {
        const float hidden = view->Scroll_street->getInnerContainerSize().width - width;
        float first = width + hidden;
        for (int i = 0; i < street.houses; ++i)
            if (const StreetHouse& house = arg.houses[static_cast<size_t>(i)]; house.isLit && house.hasNews && house.hasNews())
                first = std::min(first, street.stage(street.foot(i)).x - left);
        if (first > width - 60 && first < width + hidden)
            view->Scroll_street->jumpToPercentHorizontal(100 * std::min(1.0f, (first - width / 2) / hidden));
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
