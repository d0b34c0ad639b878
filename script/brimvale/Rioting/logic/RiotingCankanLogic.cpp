#include <algorithm>
#include <cstdlib>

#include "Counsellor.tables.h"
#include "GlobalDetailBg.ui.h"
#include "Hero.tables.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Rewards.ui.h"
#include "Rioting.tables.h"
#include "RiotingCankan.ui.h"
#include "Stars.ui.h"
#include "base/Json.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kQualityChinese.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/platform/Log.h"
#include "network/melee.h"
#include "profile/HeroProperty.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_MixBattle.h"
#include "profile/Profile_Shilian.h"

class RiotingCankanLogic : public RiotingCankanBase {
    GCCrossWatchHeroListMessage lineUp;
    std::string owner;
    HeroView* figure = nullptr;
    bool isPlaying = false;
    int chosenType = 0;

    void setView() override {
        on(GC_CROSS_WATCH_HERO_LIST, [this](auto& known) { initView(known); });
        initView({});
    }
    void updateView() override {
        if (arg.roleId) send(CG_CROSS_BIG_RANGE_BATTLE_RANK_DETAIL{arg.roleId});
    }

    void initView(const GCCrossWatchHeroListMessage& known) {
        lineUp = known;
        std::ranges::stable_partition(lineUp.heros, &HeroRecord::leader);
        const Value name = json2tableOrNull(lineUp.extraInfo)["name"];
        owner = name.isNull() ? "" : name.toText();
        const int count = static_cast<int>(lineUp.heros.size());
        for (int place = 0; place < view->Panel_hero.size(); ++place) {
            view->Panel_hero[place]->setVisible(place < count);
            if (place < count) showHead(view->Panel_hero[place], lineUp.heros[place], place);
        }
        choose(0);
    }
    void showHead(ItemControl* head, const HeroRecord& hero, int place) {
        head->update({.isshowdetail = false,
                      .callback = [this, place] { choose(place); },
                      .icon = hero_HeroTemplateVO.getHeadId(bodyOf(hero)),
                      .quality = hero.quality});
    }

    // In a fashion a hero looks like another one.
    static int fashionOf(const HeroRecord& hero) { return std::max(0, HeroPropertyMap(hero.intProperties)[HeroProperty::transformid]); }
    static int bodyOf(const HeroRecord& hero) {
        const int fashion = fashionOf(hero);
        return fashion ? hero_TransformTemplateVO.getHeroId(fashion) : hero.heroTempID;
    }

    void choose(int place) {
        const bool isThere = place < static_cast<int>(lineUp.heros.size());
        view->model->removeAllChildren();
        figure = nullptr;
        isPlaying = false;
        view->Node_badges->setVisible(isThere);
        view->Node_awake->setVisible(isThere);
        for (int head = 0; head < view->Panel_hero.size(); ++head)
            view->Panel_hero[head]->Image_choose->setVisible(isThere && head == place);
        const HeroRecord hero = isThere ? lineUp.heros[place] : HeroRecord();
        showEquipment(hero.battleIndex);
        showHelpers(hero.battleIndex);
        if (isThere) showHero(hero, place == 0);
    }

    void showHero(const HeroRecord& hero, bool isLeader) {
        const auto& heroes = hero_HeroTemplateVO;
        const HeroPropertyMap properties(hero.intProperties);
        const int body = bodyOf(hero);
        figure = view->model->addChild(new HeroView(body));
        figure->setPosition(view->model->getContentSize().width / 2, 10);
        figure->stand();

        const std::string name =
            (isLeader && !owner.empty() ? owner : heroes.getName(body)) + (hero.giftLevel ? formatText("+%d", {hero.giftLevel}) : "");
        view->Text_39->setString(owner.empty() ? heroes.getName(body) : owner);
        view->Text_name->setString(name);
        view->Text_name->setTextColor(kQualityFontColor3b(hero.quality));
        const int leaderLevel = HeroPropertyMap(lineUp.heros.front().intProperties)[HeroProperty::level];
        const int level = properties[HeroProperty::level];
        view->Text_level_now->setVisible(level > 0);
        view->Text_level_now->setString(isLeader ? l_lang->getText("ActGMMainCellLogic1", {level})
                                                 : l_lang->getText("RiotingCankanLogic0", {level, leaderLevel}));

        const std::string flag = Profile_Hero::getCountryPicNameById(heroes.getCountry(body));
        view->country->setVisible(!flag.empty());
        if (!flag.empty()) view->country->loadTexture(flag);
        chosenType = heroes.getHeroType(body);
        view->soldier->setVisible(chosenType > 0);
        if (chosenType > 0) view->soldier->loadTexture(formatText("image/ui/global/card/zhiye%d.png", {chosenType}));

        const int mostStars = HeroQueries::getHeroAwakeMaxSatr();
        const int stars = std::clamp(properties[HeroProperty::awake_star], 0, mostStars);
        view->Node_awake->setVisible(stars > 0);
        view->Node_awake->update({static_cast<double>(stars), mostStars});
        view->Text_52->setString(Profile_Shilian::getStageNameByHeroData(hero).title);
        showGodLike(hero.quality, properties[HeroProperty::godPeriod]);
    }
    void showGodLike(int quality, int period) {
        const bool isGodLike = period > 0 && l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::GOD_LIKE);
        view->Text_40->setString(isGodLike ? kQualityChinese(quality) + ", " + l_lang->getText("OrnamentsUpgrade1Logic0", {period}) : "");
    }

    void showEquipment(int column) {
        std::vector<ItemControl*> slots(view->node_equip.begin(), view->node_equip.end());
        slots.insert(slots.end(), view->node_equips.begin(), view->node_equips.end());
        for (auto* slot : slots) slot->setVisible(false);
        for (const WatchBagEntry& piece : lineUp.bags) {
            const auto slot = static_cast<size_t>(item_ItemTemplateVO.getTypeId(piece.itemId)) - 1;
            if (piece.columnIndex != column || !piece.itemId || slot >= slots.size()) continue;
            constexpr size_t withStars = 4;
            slots[slot]->setVisible(true);
            slots[slot]->update({.type = TagEnum::ITEM,
                                 .id = shownItem(piece),
                                 .isshowdetail = false,
                                 .isShowLevel = piece.enhanceLevel,
                                 .starCnt = slot < withStars ? piece.starLv : 0});
        }
    }
    // Gold and dark gold change what a piece looks like.
    static int shownItem(const WatchBagEntry& piece) {
        const Value extra = json2tableOrNull(piece.extraInfo);
        const auto treasure = item_TreasureGoldTemplateVO.getGoldTemplateId(extra["treasureGoldId"].toInt());
        const auto gold = item_EquipGoldTemplateVO.getGoldTemplateId(extra["equipGoldId"].toInt());
        const auto darkGold = item_EquipDarkGoldTemplateVO.getDarkGoldItemTemplateId(extra["equipDarkGoldId"].toInt());
        if (darkGold) return static_cast<int>(darkGold);
        if (treasure && gold) return piece.itemId;
        return static_cast<int>(treasure ? treasure : gold ? gold : piece.itemId);
    }

    void showHelpers(int column) {
        view->Node_counsellor->setVisible(false);
        view->Node_beast->setVisible(false);
        for (const FormationOtherInfo& helpers : lineUp.formationOtherInfos) {
            if (helpers.columnIndex != column) continue;
            const auto& counsellors = counsellor_PetTemplateVO;
            if (helpers.petTemplateId) {
                view->Node_counsellor->setVisible(true);
                view->Node_counsellor->update({.isshowdetail = false,
                                               .icon = hero_HeroTemplateVO.getHeadId(counsellors.getHeroId(helpers.petTemplateId)),
                                               .quality = static_cast<int>(counsellors.getQualityIndex(helpers.petTemplateId))});
            }
            if (helpers.beastTemplateId > 0) {
                view->Node_beast->setVisible(true);
                view->Node_beast->update({.type = TagEnum::HOLY_ANIMAL, .id = helpers.beastTemplateId, .isshowdetail = false});
            }
        }
    }

    void onModelClick() override {
        if (!figure) return;
        if (std::exchange(isPlaying, !isPlaying)) return figure->stand();
        std::rand() % 2 ? figure->run() : figure->atk1();
    }
    void onSoldierClick() override { open(GlobalDetailBg{create(GeneralTips{chosenType})}); }
};
LOGIC(RiotingCankan)

class RiotingCankan2Logic : public RiotingCankan2Base {
    void updateView() override {
        const MeleeMember& member = arg.data;
        view->ProjectNode_12->update({member.roleId});
        view->Text_namenum->setString(member.roleName);
        view->Node_stars->update({static_cast<double>(member.maxStars), 3});
        view->Row_bonus->update({rioting_RiotingRankBounsTemplateVO.getRankBonus(arg.id)});

        const auto& melee = l_profile->mixBattle->getMemberData();
        const bool wasAttacked = member.roleId == melee.roleAtkId1 || member.roleId == melee.roleAtkId2;
        const bool isBeaten = wasAttacked && member.maxStars != 0;
        view->Button_27->setEnabled(!isBeaten);
        if (isBeaten) l_lang->setString(view->Button_27, "RiotingCankan2Logic0");
    }
    void onButton_27Click() override {
        if (l_profile->mixBattle->getMemberData().surplusBattleNum <= 0) return alert("RiotingCankan2Logic1");
        if (!l_profile->battle->expect(arg.data.roleName)) return;
        const int64_t enemy = arg.data.roleId;
        close();
        send(CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE{enemy});
    }
};
LOGIC(RiotingCankan2)

class RiotingChakLogic : public RiotingChakBase {
    void updateView() override { view->ProjectNode_3->update({arg.roleId}); }
};
LOGIC(RiotingChak)

class GeneralTipsLogic : public GeneralTipsBase {
    void updateView() override {
        if (arg.heroType < 1 || arg.heroType > 4) return;
        l_lang->setString(view->Text_name, formatText("GeneralTips%d", {arg.heroType}));
        l_lang->setString(view->Text_14, formatText("GeneralTipsLogic%d", {arg.heroType}));
    }
};
LOGIC(GeneralTips)
