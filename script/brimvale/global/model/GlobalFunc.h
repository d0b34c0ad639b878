#pragma once

#include <string>
#include <vector>

#include "base/util/BigNumber.h"

struct BonusEntry;
struct Item;
class ItemControl;
namespace ui {
class ImageView;
class ListView;
class LoadingBar;
struct Size;
class Text;
}  // namespace ui

// What the screens of all features share.
namespace GlobalFunc {

ItemControl* getItemView(const Item& item);  // an icon, see Item.ui
ItemControl* getItemView(const BonusEntry& bonus);

std::string getEmblem(int icon);  // the picture of a guild's emblem

void markRow(ui::ImageView* row, bool isMarked);  // as the player's own, or as what he has chosen
void markOwn(ui::ImageView* row, bool isOwn);     // the same in a list on a sheet, whose other rows have no ground of their own

// How far something is. Where nothing is needed, as on the highest level, the bar is full and the text, "30 / 100" else, only tells the
// first.
void setPart(ui::LoadingBar* bar, double have, double need);
std::string getPart(double have, double need);

// Writes words of any length on a sheet: into a text that a list holds, and that scrolls when it would be higher than this.
void showWords(ui::ListView* list, ui::Text* text, const std::string& words, ui::Size most);

std::vector<BonusEntry> addUp(std::vector<BonusEntry> bonuses);  // one entry for each thing

}  // namespace GlobalFunc
