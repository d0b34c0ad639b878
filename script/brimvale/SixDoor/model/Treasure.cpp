/*
 * Builds the path of a treasure's picture from its model and adds up picked pieces, 0 for no
 * picks.
 */
#include "brimvale/SixDoor/model/Treasure.h"

#include "Sixdoor.tables.h"
#include "engine/platform/Log.h"

std::string pictureOf(int treasure) { return formatText("image/ui/SixDoor/%s.png", {sixdoor_SixDoorTemplateVO.getModel(treasure)}); }

int sumOf(const Picks& picks) {
    int sum = 0;
    for (const auto& [treasure, count] : picks) sum += count;
    return sum;
}
