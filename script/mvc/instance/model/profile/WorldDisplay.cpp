/*
 * Builds and moves the small figures, marks, icons and labels that screens put on their nodes.
 * Most functions make or change a node and hand it back; none keeps state between calls. The two
 * animations, playerAction and infoNodeAction, only queue their steps and return at once, so what
 * happens at the end stands in callbacks within the sequence.
 */
#include "profile/WorldDisplay.h"

#include "GlobalHelp.ui.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "base/widget/RichLabel.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"
#include "engine/widget/ImageView.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "profile/Bonus.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "profile/ScreenHelpers.h"

// Hero id 0 stands for the player's own figure. The view has no parent yet; the caller adds it.
HeroView* WorldDisplay::getPlayerLayer(int heroId) { return new HeroView(heroId == 0 ? l_profile->role->getPlayerId() : heroId); }

void WorldDisplay::playerAction(const Walk& walk) {
    constexpr int somebody = 1001;
    constexpr float seconds = 0.5f;
    if (!walk.node || walk.path.empty()) return;
    HeroView* player = walk.player;
    // A figure that the caller brings is neither added nor placed here: it sets out from where it
    // stands.
    if (!player) {
        player = walk.node->addChild(getPlayerLayer(somebody), walk.order);
        player->setPosition(walk.path.front());
    }
    std::vector<ui::ActionPtr> ride;
    // The index counts from 1. With index 3 and five points the ride goes to path[2], path[3] and
    // path[4], half a second each, however far apart they are.
    for (size_t i = walk.index - 1; i < walk.path.size(); ++i) {
        const ui::Vec2 next = walk.path[i];
        // The direction is found when the step begins, as only then does the figure stand at the
        // end of the step before. The values are captured as copies because this runs after
        // playerAction has returned.
        ride.push_back(ui::call([=, scale = walk.scale] {
            const bool toTheLeft = next.x < player->getPosition().x;  // as he looks by himself
            player->setScale(toTheLeft ? scale : -scale, scale);
            player->run();
        }));
        ride.push_back(ui::moveTo(seconds, next));
    }
    ride.push_back(ui::call([player] { player->stand(); }));
    ride.push_back(ui::delay(seconds));
    // The figure goes away half a second after it arrives, also one that the caller brought, so
    // its pointer mustn't be used after the ride.
    ride.push_back(ui::removeSelf());
    player->setScale(walk.scale);
    player->run(ui::sequenceOf(std::move(ride)));
}

// The marks come back without a parent, in the order of the points; the caller adds them.
std::vector<ui::Sprite*> WorldDisplay::getWayPoints(const std::vector<ui::Vec2>& points) {
    std::vector<ui::Sprite*> marks;
    for (const ui::Vec2 point : points) {
        marks.push_back(new ui::Sprite("image/raid/raidCommon/fb-lb.png"));
        marks.back()->setPosition(point);
    }
    return marks;
}

// Slides a panel in, or with a null panel slides the node back to x 0 and empties it. Touches are
// off during the slide and come back in its last step. An earlier slide is stopped first, or both
// would move the node at once.
void WorldDisplay::infoNodeAction(ui::Widget* node, ui::Widget* panel) {
    constexpr float seconds = 2;
    node->stopAllActions();
    node->setTouchEnabled(false);
    if (panel) {
        const ui::Size size = panel->getContentSize();
        // The panel waits left of the node by its own width, and the node then moves right by just
        // that much. Vertically it is centred: a height of 60 in a node of 100 gives y 20.
        node->addChild(panel)->setPosition(-size.width, (node->getContentSize().height - size.height) / 2);
        node->run(ui::sequence(ui::moveBy(seconds, {size.width, 0}), ui::call([node] { node->setTouchEnabled(true); })));
    } else {
        node->run(ui::sequence(ui::moveTo(seconds, {0, node->getPosition().y}), ui::call([node] {
                                   node->setTouchEnabled(true);
                                   // Takes away all children of the node, not only the panel.
                                   node->removeAllChildren();
                               })));
    }
}

ItemControl* WorldDisplay::createHeroIcon(int icon, int quality) {
    return GlobalFunc::getItemView({.type = TagEnum::HERO, .count = 1, .icon = icon, .quality = quality});
}

ItemControl* WorldDisplay::createHeroIconFromTemplate(int heroId) {
    return GlobalFunc::getItemView({.type = TagEnum::HERO, .id = heroId, .count = 1});
}

// The label may fill the node's size, but is centred by the width its text really takes: 120 in a
// node of 200 gives x 40. Without a node there is no label, and the caller gets null.
RichLabel* WorldDisplay::showWordInNode(const std::string& text, ui::Node* node, float fontSize, ui::Color color) {
    if (!node) return nullptr;
    const ui::Size size = node->getContentSize();
    auto* label = node->addChild(RichLabel::create({.fontSize = fontSize, .fontColor = color, .dimensions = size, .text = text}));
    label->setPosition((size.width - label->getLabelSize().width) / 2, size.height / 2);
    return label;
}

void WorldDisplay::setHelfBody(ui::ImageView* image, int heroId) {
    image->loadTexture(formatText("image/hero/halfbody/%d.pvr.ccz", {heroId}));
}

static std::string guildIcon(int iconId) { return formatText("image/ui/Alliance/lm-hz%d.png", {iconId}); }
void WorldDisplay::setGuildIcon(ui::ImageView* image, int iconId) { image->loadTexture(guildIcon(iconId)); }
ui::Sprite* WorldDisplay::setGuildIcon(int iconId) { return new ui::Sprite(guildIcon(iconId)); }

// The inner container takes the node's size, so that the view scrolls over the whole node. What
// comes back is that container, not the node.
ui::Node* WorldDisplay::addNodeToScrollView(ui::ScrollView* view, ui::Node* node) {
    view->setInnerContainerSize(node->getContentSize());
    view->getInnerContainer()->addChild(node);
    return view->getInnerContainer();
}

void WorldDisplay::addNodeToListView(ui::ListView* list, ui::Node* node) { list->pushBackCustomItem(node); }

void WorldDisplay::createNotice(const std::string& text) { ScreenHelpers::onSystemMessage(text); }
void WorldDisplay::createHelp(const std::vector<std::string>& texts) { l_command->createModule(GlobalHelp::module, GlobalHelp{texts}); }
std::string WorldDisplay::getStringByKey(int id) { return LangUtil::resolveSingleLang(id); }
std::string WorldDisplay::getMoneyName(int currency) { return CommonUtil::getCurrencyNameById(currency); }
std::tm WorldDisplay::getTime(int64_t seconds) { return TimeUtil::localTime(seconds); }
