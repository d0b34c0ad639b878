#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "base/TagEnum.h"
#include "engine/scene/Geometry.h"

namespace ui {
class Node;
class ScrollView;
class Widget;
struct Touch;
}  // namespace ui
struct AttributeSum;

// Small things that the screens of all features ask. A store that is to answer them, too, derives from this.
//
// What else they need has a word of its own: a delayed call Node::after, a countdown BaseLogic::everySecond, a question
// open(Globalyesorno{...}), gold that may be short Profile_Role::chkGolEnough, a tap bindEventCallBack, a duration
// StringUtil::formatDuration, a short number GlobalFunc::getBigNumberDec, ranks and battle power in golden digits NumberLabel.h, an
// effect EffectManager, a server's name ServerLabel.h.
class ScreenHelpers {
public:
    // Things of any kind (TagEnum::GainItemType)
    static void getItemWay(int type, int templateId);  // opens the screen that tells where to get one
    static void showGameInfo(int templateId, int type);
    static void showItemInfo(int templateId) { showGameInfo(templateId, TagEnum::ITEM); }

    // Purchases that a day limits, by their counter (DailyCounter)
    static int getMaxNumForAll(int counter);
    static int getNumHasBuy(int counter);
    static int getBuyNumValue(int counter, int count);  // what so many more cost, or as many as the day still allows

    // Attributes, by the number of their property. getAttData reads the one at a place in a table's row.
    static std::string getAttName(int id);  // "" for what heroes don't gain
    struct AttData {
        std::string name;
        double value;
    };
    template <class Table>
    static AttData getAttData(const Table& table, int64_t row, int place) {
        return readAttData(table.getBaseAttributesAmendKey(row, place), table.getBaseAttributesAmendValue(row, place));
    }

    // Sums of attributes that a screen adds up: see AttributeSums
    static void clearTuqianAtt();
    static void setTuqianAtt(int id, double value);
    static const std::vector<AttributeSum>& getTuqianAtt();

    // Touches. A move counts when the finger has gone more than 10 points aside. A view hears of all touches, also of those beside
    // it, and leaves them to the others.
    using Action = std::function<void()>;
    static void addTouchEvent(ui::Widget* widget, Action onBegan, Action onMoved, Action onEnded);
    static void addTouchToView(ui::Node* view, std::function<void(const ui::Touch&)> listener);

    static void playerFighting(ui::Node* node, ui::Vec2 position, Action onDone);  // see ARModel
    static void listViewMoveByData(ui::ScrollView* list, int count, int index);    // sideways, to one of its items; the first is 1

private:
    static AttData readAttData(const std::string& code, const std::string& value);
};
