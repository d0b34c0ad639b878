#include "CityMap.ui.h"
#include "base/util/StringUtil.h"
#include "brimvale/global/model/GrowMap.h"
#include "mvc/framework/TouchBinding.h"

class CityMapLogic : public CityMapBase {
    std::vector<MapPlace::Control*> places;

    void updateView() override {
        if (places.empty()) addRoads();
        growMap(*view);
        while (places.size() < arg.cities.size() && places.size() < arg.points.size()) addPlace();
        for (size_t i = 0; i < places.size() && i < arg.cities.size(); ++i) places[i]->update(arg.cities[i]);
    }
    void addPlace() {
        const size_t index = places.size();
        auto* place = view->addChild(create(arg.cities[index]));
        place->setAnchorPoint({0.5f, 0.5f});
        place->setScale(0.8f);
        place->setTouchEnabled(true);
        bindEventCallBack(place, [this, city = static_cast<int>(index) + 1] {
            if (arg.enter) arg.enter(city);
        });
        place->setPosition(onMap(arg.points[index]));
        places.push_back(place);
    }
    // The tables' maps are as high as the screen; here there are bars above and below.
    static ui::Vec2 onMap(const std::string& point) {
        const auto at = StringUtil::numbers(point);
        return at.size() == 2 ? ui::Vec2{static_cast<float>(at[0]), 24 + 0.84f * static_cast<float>(at[1])} : ui::Vec2{};
    }

    void addRoads() {
        constexpr ui::Vec2 gate{0, -30};  // lies below a city's middle
        for (const auto& road : arg.roads)
            for (size_t i = 1; i < road.size(); ++i) layRoad(*view, onMap(road[i - 1]) + gate, onMap(road[i]) + gate);
    }
};
LOGIC(CityMap)
