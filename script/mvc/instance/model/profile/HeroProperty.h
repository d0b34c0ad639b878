#pragma once

#include <unordered_map>
#include <utility>
#include <vector>

#include "base/util/Records.h"
#include "network/shared.h"

// What the server counts about a hero, by its numbers. Those from 301 to 318 are attributes, see base/util/Attribute.h.
struct HeroProperty {
    enum {
        phy_atk = 301,
        hp_max = 303,
        phy_def,
        mag_def,
        pvp_damage = 317,
        pvp_protection,
        current_exp = 401,
        exp_max,
        level = 604,
        expBonus,
        quality = 616,
        giftLevel = 621,
        hero_jinjie_lv,  // the stage of its soldiers
        awake_star = 624,
        awake_level,
        awake_equip_mask,
        transformid = 629,
        transformlevel,
        godPeriod,
        godBeforeHeroId,  // the template from before it became godlike
        godLevel,         // within its period
        flagid,
        flaglevel,
        stage,  // of its trials
        stagelevel,
        stageBeforeHeroId,  // the template from before its trials
        darkGoldStar = 641,
        darkSoulLevel,
        darkSoulExp,
        sublimeLevel,
        coloredGoldLevel = 646,  // behind each of these four the realm that the level lies in
        gildGoldLevel = 648,
        metaGoldLevel = 650,
        fireGoldLevel = 652,
    };
};

// properties[HeroProperty::level]; 0 for what the server has not told.
class HeroPropertyMap {
public:
    HeroPropertyMap() = default;
    explicit HeroPropertyMap(const std::vector<IntProperty>& properties) {
        for (const auto& property : properties) values[property.key] = property.value;
    }
    int operator[](int property) const { return valueOf(values, property); }
    int replace(int property, int value) { return std::exchange(values[property], value); }  // returns the old one

private:
    std::unordered_map<int, int> values;
};
