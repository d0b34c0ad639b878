#include "GlobalHelp.ui.h"
#include "Holyanimals.tables.h"
#include "HolyanimalsList2.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "Stars.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Locked.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Holyanimal.h"

class HolyanimalsList2Logic : public HolyanimalsList2Base {
    void setView() override {
        dot(view->Button_recruit, Profile_Holyanimal::isRececruitWarn);
        dot(view->Button_shop, Profile_Holyanimal::isHolyAnimalShopWarn);
    }
    void updateView() override {
        asynLoadListView(view->ListView_beasts, holyanimals_BeastTemplateVO.getKeyList(),
                         [](auto beast) { return create(HolyanimalsListCell{static_cast<int>(beast)}); });
    }
    void onButton_recruitClick() override { Profile_Holyanimal::showRecruitPage(); }
    void onButton_shopClick() override { Profile_Holyanimal::startAnimlaShop(); }
    void onButton_helpClick() override { open(GlobalHelp{l_lang->getTexts("HolyanimalsList2Logic", 0, 3)}); }
};
LOGIC(HolyanimalsList2)

class HolyanimalsListCellLogic : public HolyanimalsListCellBase {
    static constexpr int mostStars = 5;
    Profile_Holyanimal& beasts = *l_profile->holyanimal;

    int piece() const { return Profile_Holyanimal::getPieceOf(arg.beast); }
    int64_t pieces() const { return l_profile->bag->getItemCount(piece()); }
    int64_t piecesNeeded() const { return item_ItemTemplateVO.getComposeNeedCount(piece()); }

    void setView() override {
        on({GC_BEAST_LIST, GC_BEAST_ADD, g_signal_SET_ANIMAL_LEVEL_UP, g_signal_RESET_ANIMAL_IN_HERO, g_signal_bagChanged},
           [this] { updateView(); });
        dot(view->Button_level, [this] {
            const BeastInfo* own = beasts.getAnimalByTempId(arg.beast);
            return own && beasts.animalLevelUpWarn(*own);
        });
        dot(view->Button_star, [this] {
            const BeastInfo* own = beasts.getAnimalByTempId(arg.beast);
            return own && beasts.animalStarWarn(*own);
        });
    }

    void updateView() override {
        const BeastInfo* own = beasts.getAnimalByTempId(arg.beast);
        GlobalFunc::showName(view->Text_name, TagEnum::HOLY_ANIMAL, arg.beast);
        view->Image_beast->loadTexture(GlobalFunc::getItemInfo(TagEnum::HOLY_ANIMAL, arg.beast).icon);
        showLocked(*view->Image_beast, !own);
        view->Node_own->setVisible(own != nullptr);
        view->Node_star->setVisible(own != nullptr);
        view->Node_pieces->setVisible(!own);
        if (own) return showGrowth(*own);
        view->Text_pieces->setString(l_lang->getText("HolyanimalsListCellLogic1", {pieces(), piecesNeeded()}));
        view->Button_compose->setEnabled(pieces() >= piecesNeeded());
    }
    void showGrowth(const BeastInfo& own) {
        const int most = Profile_Holyanimal::getBeastMaxLevelByBeastTemplateId(arg.beast);
        view->Node_star->update({static_cast<double>(own.star)});
        view->Text_level->setString(l_lang->getText("HolyanimalsListCellLogic0", {own.soulForceLevel, most}));
        const int64_t hero = Profile_Holyanimal::getHeroOf(arg.beast);
        view->Button_help->setString(hero ? l_lang->getText("HolyanimalsListCellLogic3", {l_profile->hero->getHeroNameByUUID(hero)})
                                          : l_lang->getText("HolyanimalsListCell_Button_help"));
        view->Button_level->setEnabled(own.soulForceLevel < most);
        view->Button_star->setEnabled(own.star < mostStars);
        view->Node_cost->setVisible(own.star < mostStars);
        if (own.star < mostStars) view->Node_cost->update({starCost(own)});
    }
    Items starCost(const BeastInfo& own) const {
        const auto& prices = holyanimals_BeastStartLevelTemplateVO;
        const int row = arg.beast * 10 + own.star;
        Items cost = Items::silver(static_cast<int64_t>(prices.getUpStarCostSilver(row)));
        cost.push_back({.type = TagEnum::ITEM, .id = piece(), .count = static_cast<int64_t>(prices.getCostSelfFragment(row))});
        return cost;
    }

    void onButton_helpClick() override { open(BeastHelp{arg.beast}); }
    void onButton_levelClick() override {
        const BeastInfo* own = beasts.getAnimalByTempId(arg.beast);
        if (!own || !beasts.animalLevelUpWarn(*own)) return alert("HolyanimalsListCellLogic2");
        payNow({}, {GC_BEAST_UPDATE, view->Button_level}, [this] { beasts.animalLevelUpOneKey(arg.beast, 1); });
    }
    void onButton_starClick() override {
        if (const BeastInfo* own = beasts.getAnimalByTempId(arg.beast))
            pay(starCost(*own), [beast = arg.beast] { l_profile->holyanimal->animalStarUp(beast); });
    }
    void onButton_composeClick() override {
        payNow({}, {GC_BEAST_ADD, view->Button_compose}, [this] { beasts.compositionBest(piece()); });
    }
};
LOGIC(HolyanimalsListCell)

class BeastHelpLogic : public BeastHelpBase {
    void updateView() override {
        asynLoadListView(view->List_heroes, l_profile->formation->getBattleColumnList(), [beast = arg.beast](const BattleColumn& column) {
            return create(BeastHelpHero{beast, column.heroUuid});
        });
    }
};
LOGIC(BeastHelp)

class BeastHelpHeroLogic : public BeastHelpHeroBase {
    int helper() const { return l_profile->formation->getHolyAnimalByHeroUUID(arg.hero); }
    bool isHelping() const { return helper() == arg.beast; }

    void updateView() override {
        const HeroRecord* hero = l_profile->hero->getHeroDataByUUID(arg.hero);
        if (!hero) return;
        view->Item_hero->update({.type = TagEnum::HERO, .id = hero->heroTempID, .isshowdetail = false, .quality = hero->quality});
        view->Text_name->setString(l_profile->hero->getHeroNameByUUID(arg.hero));
        const auto helperName = [this] { return GlobalFunc::getItemInfo(TagEnum::HOLY_ANIMAL, helper()).itemname; };
        view->Text_beast->setString(helper() > 0 ? l_lang->getText("BeastHelpHeroLogic1", {helperName()})
                                                 : l_lang->getText("BeastHelpHeroLogic0"));
        if (isHelping()) l_lang->setString(view->Button_help, "BeastHelpHeroLogic2");
    }
    void onButton_helpClick() override {
        if (isHelping())
            l_profile->holyanimal->freeBestFromHero(l_profile->formation->getHeroIndex(arg.hero).value_or(0), arg.hero);
        else
            l_profile->holyanimal->setBestToHero(arg.beast, arg.hero);
        close();
    }
};
LOGIC(BeastHelpHero)
