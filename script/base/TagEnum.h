#pragma once

// The layers of the scenes, by the tags of their nodes; and what a player can gain.
namespace TagEnum {

enum game {
    bgTag = 201,  // home screen, country war map
    headTag,      // chat
    uiTag,        // most screens; the only layer that sounds when one opens or closes
    topTag,
    leftTag,
    rightTag,
    uiSecondTag,
    uiThirdTag,
    windowTag,
    windowTopTag,  // questions to be answered
    tipsTag,       // floating tips
    lvUpTag,
    loadingTag,
    attrFloatTag,
    guideTag,
    animationTag,
    adjustTag,
};

enum battle {
    bgLayerTag = 301,
    starLayerTag,
    battleLayerTag,
    effectLayerTag,
    chatLayerTag,
    battleResuletTag,
};

enum GainItemType {
    CURRENCY = 1,
    ITEM,
    HERO,
    EXP,
    TREASURE_PIECE,
    VIP_EXP,
    CHAR_CHOOSE,
    COIN_LEVEL,
    TRANSFORM = 10,
    SPECIAL_PRIZE = 13,
    SPIRIT_VISA,
    HERO_FLAG,
    GUILD_MERIT,
    HOLY_ANIMAL,
    SOLDIER_BOOK,
    WOOD = 22,
    STONE,
};

}  // namespace TagEnum
