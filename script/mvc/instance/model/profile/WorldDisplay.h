#pragma once

#include <cstdint>
#include <ctime>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

class HeroView;
class ItemControl;
class RichLabel;
namespace ui {
class ImageView;
class ListView;
class Node;
class ScrollView;
class Sprite;
class Widget;
}  // namespace ui

// What the screens of the contested map draw and move. See also ScreenHelpers.
class WorldDisplay {
public:
    static HeroView* getPlayerLayer(int heroId = 0);  // a rider; 0: the player's own leading hero

    // Somebody rides along a road, half a second from point to point, and vanishes at its end.
    struct Walk {
        ui::Node* node;
        std::vector<ui::Vec2> path;
        HeroView* player = nullptr;  // null: a new one, at the first point
        size_t index = 2;            // the point that he rides to, from 1 on
        float scale = 0.35f;
        int order = 20;
    };
    static void playerAction(const Walk& walk);
    static std::vector<ui::Sprite*> getWayPoints(const std::vector<ui::Vec2>& points);  // a mark for each

    // Slides a panel in from the left, with the node that it is put into, or out again (null). It takes two seconds.
    static void infoNodeAction(ui::Widget* node, ui::Widget* panel);

    static ItemControl* createHeroIcon(int icon, int quality);
    static ItemControl* createHeroIconFromTemplate(int heroId);
    static RichLabel* showWordInNode(const std::string& text, ui::Node* node, float fontSize = 25, ui::Color color = {249, 230, 203});
    static void setHelfBody(ui::ImageView* image, int heroId);
    static void setGuildIcon(ui::ImageView* image, int iconId);
    static ui::Sprite* setGuildIcon(int iconId);
    static ui::Node* addNodeToScrollView(ui::ScrollView* view, ui::Node* node);  // which becomes all of its content
    static void addNodeToListView(ui::ListView* list, ui::Node* node);

    // Other names for what has a home elsewhere
    static void createNotice(const std::string& text);              // floats by
    static void createHelp(const std::vector<std::string>& texts);  // stays to be read
    static std::string getStringByKey(int id);                      // a text by its number
    static std::string getMoneyName(int currency);
    static std::tm getTime(int64_t seconds);  // a date in the device's time zone
};
