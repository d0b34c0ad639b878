#include "CreateMain.ui.h"
#include "GlobalHeadUP.ui.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "network/login.h"
#include "profile/Bonus.h"
#include "profile/Profile_Login.h"

class CreateMainLogic : public CreateMainBase {
    static constexpr int countries = 4;
    GCInitroleTemplateMessage offer;
    size_t figure = 0;
    int country = 1;
    std::string proposal;  // of the server for a name

    void setView() override {
        on(GC_INITROLE_TEMPLATE, [this](auto& initial) { begin(initial); });
        on(GC_LOGIN_GET_NAME, [](auto& answer) { l_profile->login->receiveGetAutoRoleNameSendMessage(answer.name); });
        on(g_signal_Role_Auto_RoleName_Result, [this] { propose(l_profile->login->getAutoRoleName()); });
        on(GC_CREATE_ROLE_RESULT, [](auto& result) { l_profile->login->setRoleCreateResult(result.success); });
        on(g_signal_Role_Create_Result, [] {
            if (l_profile->login->getRoleCreateResult() != 1) l_loadingView->removeLoading();  // the server says why
        });
        view->TextField_name->onEnter([this] { onButton_beginClick(); });
        close("Login");
        view->But_back->update({[] { l_profile->login->showLoginScene(); }});
    }
    void requestMsg() override { send(CG_INITROLE_TEMPLATE{}); }

    void begin(const GCInitroleTemplateMessage& initial) {
        offer = initial;
        l_loadingView->removeLoading();
        chooseCountry(offer.recommendCountry);
        chooseFigure(0);
        const std::string currency = CommonUtil::getCurrencyNameById(offer.currencyType);
        view->Text_reward->setString(l_lang->getText("CreateMainLogic0", {countryName(offer.recommendCountry), offer.reward, currency}));
    }

    void chooseFigure(size_t chosen) {
        figure = chosen;
        view->Row_figures->removeAllChildren();
        for (size_t i = 0; i < offer.initRoleList.size(); ++i)
            view->Row_figures->addChild(create(CreateFigure{offer.initRoleList[i].hairImg, i == figure, [this, i] { chooseFigure(i); }}));
        if (figure >= offer.initRoleList.size()) return;
        const double body = hero_HeroTemplateVO.getBodyId(offer.initRoleList[figure].hairImg);
        auto* picture = refill(view->Node_body, new ui::ImageView(formatText("image/hero/halfbody/%s.pvr.ccz", {body})));
        picture->setAnchorPoint({0.5f, 0});
        picture->setScale(1.3f * ui::director().screen.height / 540);
        picture->setPositionX(view->Node_body->getContentSize().width / 2);
        askForName();
    }
    void chooseCountry(int chosen) {
        country = chosen;
        view->Text_reward->setVisible(offer.reward > 0 && country == offer.recommendCountry);
        view->Row_countries->removeAllChildren();
        for (int i = 1; i <= countries; ++i)
            view->Row_countries->addChild(create(CreateCountry{i, i == country, [this, i] { chooseCountry(i); }}));
    }

    void askForName() {
        if (figure < offer.initRoleList.size()) send(CG_LOGIN_GET_NAME{offer.initRoleList[figure].sex});
    }
    // Never over a name that the player has written.
    void propose(const std::string& name) {
        const std::string& written = view->TextField_name->getString();
        if (written.empty() || written == proposal) view->TextField_name->setString(name);
        proposal = name;
    }
    void onButton_diceClick() override {
        view->TextField_name->setString("");
        askForName();
    }

    void onButton_beginClick() override {
        if (figure >= offer.initRoleList.size()) return requestMsg();
        const std::string& name = view->TextField_name->getString();
        if (name.empty()) return alert("CreateMainLogic1");
        send(CG_CREATE_ROLE{.id = offer.initRoleList[figure].id, .countryid = country, .name = name});
    }
};
LOGIC(CreateMain)

class CreateFigureLogic : public CreateFigureBase {
    void updateView() override {
        view->Image_2->setVisible(arg.chosen);
        view->ProjectNode_1->update({.type = TagEnum::HERO, .id = arg.hero, .isshowdetail = false});
    }
    void onImage_1Click() override { arg.callback(); }
};
LOGIC(CreateFigure)

class CreateCountryLogic : public CreateCountryBase {
    void updateView() override {
        view->Image_2->setVisible(arg.chosen);
        view->Image_3->loadTexture(formatText("image/ui/country/%d.png", {arg.country}));
        view->Text_name->setString(countryName(arg.country));
    }
    void onImage_1Click() override { arg.callback(); }
};
LOGIC(CreateCountry)
