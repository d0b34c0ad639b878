#include "CShopMainView.ui.h"
#include "GlobalTab.ui.h"
#include "MapPlace.ui.h"
#include "Smithy.tables.h"
#include "SmithyMap.ui.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Gong.h"

class SmithyMapLogic : public SmithyMapBase {
    std::vector<int> groups;
    int page = 1;
    std::pair<int, int> workplace;  // when the towns were asked for

    void setView() override {
        const auto all = Profile_Gong::getIndexGroups();
        groups.assign(all.begin(), all.end());
        on(GC_BLACKSMITH_CITY_LIST, [this](auto& list) {
            view->Grid_towns->removeAllChildren();
            for (const auto& town : list.cityList) view->Grid_towns->addChild(create(SmithyTown{town}));
        });
        on(GC_BLACKSMITH_SELF_INFO, [this] {
            if (l_profile->gong->getWorkplace() != workplace) choose(page);
            showOwn();
        });
        on(g_signal_Daily_Data_Info, [this] { showOwn(); });
    }
    void updateView() override {
        std::vector<std::string> names;
        for (size_t number = 1; number <= groups.size(); ++number) names.push_back(l_lang->getText("SmithyMapLogic0", {number}));
        view->Tabs->update({names, [this](int tab) { choose(tab); }, page});
        choose(page);
    }
    void choose(int tab) {
        page = tab;
        workplace = l_profile->gong->getWorkplace();
        if (page <= std::ssize(groups)) send(CG_BLACKSMITH_CITY_LIST{groups[page - 1]});
        showOwn();
    }
    void showOwn() {
        const int coins = l_profile->gong->getSelfCityInfo().gainCount;
        view->Text_coins->setString(coins);
        view->Button_take->setEnabled(coins > 0);
        view->Text_attacks->setString(l_profile->character->getTARNAttackCnt());
    }

    void onButton_takeClick() override {
        send(CG_GET_BLACKSMITH_BONUS{});
        rest(view->Button_take, GC_BLACKSMITH_SELF_INFO);
    }
    void onButton_moreClick() override {
        buyAttempts(l_profile->character->getTARNquickResetTime(), Profile_Gong::getConstCountByNum,
                    [](int count) { send(CG_ADD_BLACKSMITH_TIME{count}); });
    }
    void onButton_logClick() override { open(SmithyLog{}); }
    void onButton_shopClick() override { open(CShopMainView{kShopType::kSmithyShop}); }
    void onButton_helpClick() override { help({"SmithyMapLogic1", "SmithyMapLogic2", "SmithyMapLogic3", "SmithyMapLogic4"}); }
};
LOGIC(SmithyMap)

class SmithyTownLogic : public SmithyTownBase {
    void updateView() override {
        const int quality = static_cast<int>(smithy_SmithCityTemplateVO.getQuality(arg.town.cityId));
        const bool isOwn = arg.town.cityId == l_profile->gong->getSelfCityInfo().cityId;
        const auto free = std::ranges::count(arg.town.smithStatus, 0);
        constexpr const char* signs[] = {"tent", "hut", "house", "fort", "castle"};
        view->Panel_town->update({.name = Profile_Gong::getCityNameByQuality(quality),
                                  .sign = signs[std::clamp(quality, 1, 5) - 1],
                                  .note = isOwn ? l_lang->getText("SmithyTownLogic1")
                                                : l_lang->getText("SmithyTownLogic0", {free, arg.town.smithStatus.size()})});
    }
    void onPanel_townClick() override { open(SmithyCity{arg.town.cityId}); }
};
LOGIC(SmithyTown)
