#include <fstream>
#include <iostream>
#include <sstream>

#include "engine/draw/Svg.h"

// Stops the build when a drawing has something that the client doesn't draw: a shape would be missing, and nobody would notice.
int main(int count, char** files) {
    int wrong = 0;
    for (int i = 1; i < count; ++i) {
        std::stringstream text;
        text << std::ifstream(files[i]).rdbuf();
        const ui::Svg drawing(text.str());
        if (drawing.fault.empty()) continue;
        std::cerr << files[i] << ":1: unknown is " << drawing.fault << " (see docs/pictures.md)\n";
        ++wrong;
    }
    return wrong > 0;
}
