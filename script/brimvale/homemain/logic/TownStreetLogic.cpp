#include "TownStreet.ui.h"
#include "base/theme/town/FeatureHouse.h"
#include "base/theme/town/Street.h"
#include "brimvale/homemain/model/House.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "profile/Profile_Common.h"

class TownStreetLogic : public TownStreetBase {
    void setView() override {
        on({GC_OPEN_NEW_FUNC_LIST, g_signal_OPEN_FUNC_ARRIVE, g_signale_GCSysFuncChange}, [this] { updateView(); });
    }

    void updateView() override {
        const auto district = static_cast<town::District>(std::clamp(arg.district, 0, 4));
        const std::string word(town::districtWords[static_cast<size_t>(district)]);
        view->Title->setString(l_lang->getText("HomeMainView_" + word));

        const std::vector<const House*> houses = housesIn(static_cast<HousePlace>(district));
        const town::Street street{{ui::director().screen.size()}, district, static_cast<int>(houses.size())};
        auto* content = refill(view->Scroll_street->getInnerContainer(), new ui::Node);
        auto* ground = content->addChild(new ui::Sprite(street.picture()));
        ground->setAnchorPoint({0, 0});
        view->Scroll_street->setInnerContainerSize(ground->getContentSize());
        for (int i = 0; i < street.houses; ++i) addHouse(content, *houses[static_cast<size_t>(i)], street, i);
    }

    static void addHouse(ui::Node* content, const House& house, const town::Street& street, int place) {
        const bool isOpen = house.isOpen();
        const town::FeatureHouse look{place * 3 + static_cast<int>(street.district) * 4, street.district, isOpen};
        const float scale = 0.9f * street.stage.scale(), down = 9;
        auto* site = content->addChild(create(TownSite{.id = house.module,
                                                       .name = l_lang->getText(house.name),
                                                       .level = house.openingLevel(),
                                                       .isLit = isOpen,
                                                       .picture = look.picture(),
                                                       .box = look.box(),
                                                       .scale = scale,
                                                       .down = down,
                                                       .sign = formatText("image/ui/icon/%s.png", {house.picture}),
                                                       .signUp = -look.sign().y,
                                                       .enter = [&house] { house.enter(); },
                                                       .hasNews = [&house] { return house.hasNews(); }}));
        const ui::Vec2 foot = street.stage(street.foot(place));
        const ui::Size size = site->getContentSize();
        site->setPosition(foot.x - size.width / 2, foot.y - size.height - down);
    }
};
LOGIC(TownStreet)
