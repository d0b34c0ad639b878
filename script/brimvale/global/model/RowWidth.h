#pragma once

// Lets a row of a list, which has its content in Row_all on the ground Image_1, be as wide as its maker says, or else as its list.
template <class Row>
void fitWidth(Row& row, float wanted) {
    constexpr float margin = 16;
    const float width = wanted > 0 ? wanted : row.getContentSize().width, height = row.getContentSize().height;
    row.setContentSize({width, height});
    row.Image_1->setContentSize({width, height});
    row.Image_1->setPosition(width / 2, height / 2);
    row.Row_all->setContentSize({width - 2 * margin, height});
    row.Row_all->setPosition(margin, height / 2);
}
