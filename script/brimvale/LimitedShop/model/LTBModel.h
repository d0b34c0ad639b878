#pragma once

class ModuleControl;

struct SaleGood {
    int id, index;  // `index`: its place in the sale, from 0
    bool hasBought;
};

namespace LTBModel {

ModuleControl* addCurrencyNodeByType(int currency);  // a counter of it; null: there is none
bool isOnSale(const SaleGood& good);                 // it still stands in its place, and nobody has bought it

}  // namespace LTBModel
