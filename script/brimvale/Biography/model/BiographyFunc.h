#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

#include "brimvale/global/model/Items.h"

// What the screens of the biographies share.
namespace BiographyFunc {

// Opponents and prizes of a checkpoint: the key of heroes_DovrandelNpcOrAwardTemplateVO.
int64_t rowOf(int checkpoint, int difficulty, int bracket);
int64_t chosenRow(int checkpoint);  // as difficult as the player has chosen
Items prizesOf(int64_t row);

int chosenChapter();  // the first one, until the player has chosen
std::string nameOf(int chapter);
bool isOpen(int checkpoint);

inline constexpr std::initializer_list<const char*> help = {"BiographyMainbattleLogic3", "BiographyMainbattleLogic4",
                                                            "BiographyMainbattleLogic5", "BiographyMainbattleLogic6",
                                                            "BiographyMainbattleLogic7", "BiographyMainbattleLogic8"};

}  // namespace BiographyFunc
