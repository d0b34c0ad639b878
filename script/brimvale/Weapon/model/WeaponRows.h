#pragma once

#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

struct BagItem;

// A row of a god weapon, with the property that refining or practice has put there.
struct WeaponRow {
    int property = 0;  // 0: the row is open, but empty
    int grade = 0;     // from 0; the colour is kQualityFontColor3b(grade)
    double value = 0;  // shares in ten-thousandths
    int progress = 0;  // of practice
    bool isFilled() const { return property != 0; }
};

// What the server tells of a god weapon in extraInfo, place by place. Places behind the last are closed.
struct WeaponRows {
    explicit WeaponRows(const BagItem& weapon);

    using List = std::vector<WeaponRow>;
    List prop, trans;                    // there now, and what waits until the player takes or drops it
    List practise, practiseTrans;        // the same for rows to practise, from quality 7 on
    double transScore = 0, bgScore = 0;  // the weapon's score with what waits
};
int countFilled(const WeaponRows::List& rows);
int countEmpty(const WeaponRows::List& rows);  // open, but without a property
int countHigh(const WeaponRows::List& rows);   // orange and better

// How screens write them: "Attack +300", or with the most that there can be, "Attack +300 (up to +600)".
struct WeaponLine {
    std::string text;
    ui::Color color;
};
WeaponLine writeRow(const WeaponRow& row, bool withMost = false);
WeaponLine writePractice(const WeaponRow& row, bool withMost = false);
std::string closedRowText(int place);                                                  // from 1 to 8: what would open it
std::vector<WeaponLine> writeEightRows(const BagItem& weapon, bool withMost = false);  // also those that are empty or closed
