#include "brimvale/global/model/DropBox.h"

#include "Dropgroup.tables.h"

Items contentOfBox(double box, int count) {
    const auto& boxes = dropgroup_AllDropBoxTemplateVO;
    Items items;
    for (int place = 0; place < count; ++place)
        if (boxes.getBoxItemsBonusType(box, place) > 0)
            items.push_back(Items(boxes.getBoxItemsBonusType(box, place), boxes.getBoxItemsBonusId(box, place),
                                  boxes.getBoxItemsBonusMinCount(box, place))
                                .front());
    return items;
}
