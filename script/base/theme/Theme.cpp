#include "base/theme/Theme.h"

#include "base/theme/Painter.h"
#include "base/theme/Palette.h"

using namespace paint;

ui::Pictures::Drawn drawPicture(std::string_view name) {
    Painter painter({48, 48}, 2);
    const Box body{2, 2, 44, 44, 10};
    const bool red = name.find("red") != name.npos, yellow = name.find("yellow") != name.npos;
    painter.draw(body, red ? Color{150, 62, 54} : yellow ? Color{176, 132, 62} : palette::panel);
    painter.draw(outline(body, 1.5f), palette::edge);
    return {std::move(painter.bitmap), painter.density, {16, 16, 16, 16}};
}
