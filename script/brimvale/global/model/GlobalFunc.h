#pragma once

#include <string>
#include <vector>

struct BonusEntry;
struct Item;
class ItemControl;
namespace ui {
class ImageView;
}

// What the screens of all features share.
namespace GlobalFunc {

struct BigNumber {
    double value;     // in the unit
    std::string dis;  // the unit's text
    int tag;          // 0: no unit, 1: thousands, 2: millions
};
BigNumber getBigBumValue(long long number);     // with five figures at most
std::string getBigNumberDec(long long number);  // the value and its unit: "250K"

ItemControl* getItemView(const Item& item);  // an icon, see Item.ui
ItemControl* getItemView(const BonusEntry& bonus);

std::string getEmblem(int icon);  // the picture of a guild's emblem

void markRow(ui::ImageView* row, bool isMarked);  // as the player's own, or as what he has chosen

std::vector<BonusEntry> addUp(std::vector<BonusEntry> bonuses);  // one entry for each thing

}  // namespace GlobalFunc
