#include "CityMap.ui.h"
#include "base/util/StringUtil.h"
#include "mvc/framework/TouchBinding.h"

class CityMapLogic : public CityMapBase {
    std::vector<MapPlace::Control*> places;

    void updateView() override {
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
        const auto point = StringUtil::split(arg.points[index], ',');
        if (point.size() == 2) place->setPosition(std::stof(point[0]), std::stof(point[1]));
        places.push_back(place);
    }
};
LOGIC(CityMap)
