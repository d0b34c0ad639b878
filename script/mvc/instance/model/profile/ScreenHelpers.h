#pragma once

#include <cstdint>
#include <cstdlib>
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "base/TagEnum.h"
#include "base/util/Attribute.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/Ref.h"
#include "mvc/framework/Argument.h"

namespace ui {
class Node;
class ScrollView;
class Text;
class Widget;
struct Touch;
}  // namespace ui
class BaseControl;

// Small things that the screens of all features ask. A store that is to answer them, too, derives from this. Many are another name for
// what has a home elsewhere; a countdown on a screen is shorter with BaseLogic::everySecond, which ends with it.
class ScreenHelpers {
public:
    using Action = std::function<void()>;

    // Questions and messages
    static void yesOrNo(const std::string& text, Action callback);
    static void onSystemMessage(const std::string& text);

    // Timers. A slot holds one, which calls back each second until it is stopped; the normal one is slot 1.
    static void startCdTime(int slot, Action everySecond);
    static void stopCdTime(int slot);
    static void startNormalTime(Action everySecond) { startCdTime(1, std::move(everySecond)); }
    static void stopNormalTime() { stopCdTime(1); }
    static void delayRun(ui::Node* node, float seconds, Action action);  // unless the node goes before
    static void delayNormalRun(ui::Node* node, Action action) { delayRun(node, 0.2f, std::move(action)); }
    static int64_t getFinishTime(int64_t end);  // in seconds from now; below 0: it is over
    static std::string showFinishTime(int64_t seconds, bool withUnits = false);

    // Numbers and texts
    static std::string getAtkWord(int64_t number);               // "250K"
    static void addPrower(ui::Node* node, int64_t number);       // battle power in golden digits, in place of the node's children
    static ui::Text* getRankNum(int lowest, int highest);        // one rank or a range
    static std::string clearEnterChar(const std::string& text);  // without the spaces around it
    static void getServerName(std::function<void(const std::string&)> callback, int serverId);
    static std::deque<std::string>& getDebugContent();  // what the log on the screen shows, the newest last
    static bool isWindows();
    static bool isMacOs();

    // Things of any kind (TagEnum::GainItemType)
    static void getItemWay(int type, int templateId);  // opens the screen that tells where to get one
    static void showGameInfo(int templateId, int type);
    static void showItemInfo(int templateId) { showGameInfo(templateId, TagEnum::ITEM); }

    // Purchases that a day limits, by their counter (DailyCounter)
    static int getMaxNumForAll(int counter);
    static int getNumHasBuy(int counter);
    static int getBuyNumValue(int counter, int count);  // what so many more cost, or as many as the day still allows

    // Attributes, by the number of their property. getAttData reads the one at a place in a table's row.
    static std::string getAttName(int id);
    template <class Table>
    static AttributeLine getAttData(const Table& table, int64_t row, int place) {
        const double value = std::atof(table.getBaseAttributesAmendValue(row, place).c_str());
        return CommonUtil::getPropertyIntr(table.getBaseAttributesAmendKey(row, place), value);
    }

    // Sums of attributes that a screen adds up: see AttributeSums
    static void clearTuqianAtt();
    static void setTuqianAtt(int id, double value);
    static std::vector<AttributeLine> getTuqianAtt();

    // Touches. A move counts when the finger has gone more than 10 points aside. A view hears of all touches, also of those beside
    // it, and leaves them to the others.
    static void addTouchEvent(ui::Widget* widget, Action onBegan, Action onMoved, Action onEnded);
    static void addTouchClick(ui::Widget* widget, Action onEnded) { addTouchEvent(widget, {}, {}, std::move(onEnded)); }
    static void addTouchToView(ui::Node* view, std::function<void(const ui::Touch&)> listener);

    static ui::Ref<ui::Node> playerAction(const std::string& effect, int frames);  // a new node that plays it for ever
    static void playerFighting(ui::Node* node, ui::Vec2 position, Action onDone);  // see ARModel

    // Slides a list to a place, in percent, or upright to its top
    static void listViewMoveTo(ui::ScrollView* list, float percent, bool vertical = false, float seconds = 0.2f);
    static void listViewMoveByData(ui::ScrollView* list, int count, int index);  // sideways, to one of its items; the first is 1

    // A module's control for who puts it somewhere himself. In a logic create(Cell{...}) is shorter.
    static BaseControl* createModule(const std::string& name, const Argument& argument = {});
    static BaseControl* createGbModule(const std::string& name, const Argument& argument = {}) { return createModule(name, argument); }
};
