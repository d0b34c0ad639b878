#include "AttributeList.ui.h"
#include "ConferBag.ui.h"
#include "ConferUpgradeView.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/Confer/model/CityModel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Confer.h"

class ConferTuJianViewLogic : public ConferTuJianViewBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, Profile_Confer::getConferTujianList(),
                         [](int64_t set) { return create(ConferTuJianCell2{static_cast<int>(set)}); });
        updateAttrPanel();
    }
    void updateAttrPanel() {
        std::vector<int64_t> complete;
        std::ranges::copy_if(Profile_Confer::getConferTujianList(), std::back_inserter(complete), CityModel::isTujianComplete);
        view->Text_14->setVisible(complete.empty());
        view->ListView_2->removeAllItems();
        if (!complete.empty()) view->ListView_2->pushBackCustomItem(create(AttributeList{CityModel::getTujianAllAddAttr(complete)}));
    }
};
LOGIC(ConferTuJianView)

class ConferTuJianCell2Logic : public ConferTuJianCell2Base {
    void updateView() override {
        view->Text_title->setString(Profile_Confer::getTujianNameById(arg.set));
        const auto cities = CityModel::getTujianCities(arg.set);
        for (int place = 0; place < view->City_.size(); ++place) {
            view->City_[place]->setVisible(place < std::ssize(cities));
            if (place < std::ssize(cities)) view->City_[place]->update({cities[place]});
        }
        const auto lines = CityModel::getTujianAddAttr(arg.set);
        for (int place = 0; place < view->Text_att.size(); ++place) {
            auto* text = view->Text_att[place];
            text->setVisible(place < std::ssize(lines));
            if (place < std::ssize(lines)) text->setString(lines[place].name + " " + lines[place].valuestr());
            text->setTextColor(CityModel::isTujianComplete(arg.set) ? palette::green : palette::white);
        }
    }
};
LOGIC(ConferTuJianCell2)

class ConferTuJianCellLogic : public ConferTuJianCellBase {
    void updateView() override {
        const ui::Color missing{100, 100, 100};
        view->HeroImg->loadTexture(CityModel::getCityPicture(arg.cityTemplateId));
        view->HeroImg->setColor(l_profile->confer->getIsHaveCityInBag(arg.cityTemplateId) ? ui::Color{255, 255, 255} : missing);
        CityModel::showName(view->Text_128, arg.cityTemplateId);
    }
    void onHeroImgClick() override { open(ConferUpgradeView{arg.cityTemplateId}); }
};
LOGIC(ConferTuJianCell)
