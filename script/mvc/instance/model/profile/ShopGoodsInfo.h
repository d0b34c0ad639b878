#pragma once

#include "mvc/instance/model/cfg2profile/GameTable.h"

struct ShopGoods;

// What one of a shop's goods is, and how good that is.
GameTable::Bonus goodsOf(const ShopGoods& shop, int goodsId);
int qualityOf(const GameTable::Bonus& goods);
