#include <algorithm>

#include "Person.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Beside.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "brimvale/global/model/ServerLabel.h"
#include "engine/platform/Log.h"

class PersonLogic : public PersonBase {
    void updateView() override {
        refill(view->Node_hero, new HeroView(arg.hero))->setPosition(100, 0);
        refill(view->Node_power, createZhanliLabel(arg.power));
        view->Text_name->setString(arg.name);
        view->Img_name->setScale(std::min(1.f, view->getContentSize().width / view->Img_name->getContentSize().width));
        view->Text_note->setString(arg.note);
        view->Img_beaten->setVisible(arg.isBeaten);
        if (arg.serverId) showServerName(view->Text_server, arg.serverId);
    }
};
LOGIC(Person)

class PodiumLogic : public PodiumBase {
    void updateView() override {
        view->Img_hero->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.icon}));
        view->Img_title->setVisible(!arg.title.empty());
        view->Text_title->setString(arg.title);
        view->Text_note->setString(arg.note);
        setHeight(standBesideSheet(*view));
    }
    void setHeight(float share) override {
        constexpr float feet = 90;
        view->Img_hero->setScale(share);
        view->Img_hero->setPositionY(feet + view->Img_hero->getContentSize().height / 2 * share);
    }
};
LOGIC(Podium)

class PersonCardLogic : public PersonCardBase {
    void updateView() override {
        view->Img_body->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.icon}));
        view->Img_body->setGray(arg.isBeaten);
        view->Img_beaten->setVisible(arg.isBeaten);
        view->Text_name->setString(arg.name);
        view->Text_name->setTextColor(kQualityFontColor3b(arg.quality));
        view->Text_number->setString(GlobalFunc::getBigNumberDec(arg.power));
        view->Text_note->setString(arg.note);
    }
};
LOGIC(PersonCard)
