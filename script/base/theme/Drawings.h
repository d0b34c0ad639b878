#pragma once

#include "base/theme/PictureName.h"
#include "base/theme/Things.h"
#include "engine/draw/Pictures.h"

// Everything that the theme can draw. Which name gets which is told in Theme.cpp.
namespace drawings {

using ui::Pictures;
using Drawn = Pictures::Drawn;

// Grounds that stretch.
Drawn panel(const PictureName& name);
Drawn sheet(const PictureName& name);  // that reaches down to the edge of the screen
Drawn row(const PictureName& name);
Drawn sheetFoot(const PictureName& name);
Drawn stripe(const PictureName& name);  // of a list
Drawn input(const PictureName& name);   // where one writes; the one that listens has a golden edge
Drawn winner(const PictureName& name);  // behind the rank of the first three
Drawn plate(const PictureName& name);
Drawn bubble(const PictureName& name);  // what somebody says, and its tail
Drawn title(const PictureName& name);
Drawn tab(const PictureName& name);
Drawn bar(const PictureName& name);
Drawn line(const PictureName& name);
Drawn shade(const PictureName& name);  // darkens what lies beneath
Drawn fade(const PictureName& name);   // likewise, and more so towards the top or, if it says so, the bottom
Drawn frame(const PictureName& name);  // of an item or a hero, in the colour of its quality
Drawn tile(const PictureName& name);   // the ground inside such a frame

Drawn button(const PictureName& name);

// The dice board.
Drawn block(const PictureName& name);   // one that is lit is within reach, and a goal is where the piece will stop
Drawn garden(const PictureName& name);  // in their middle

// Marks.
Drawn badge(const PictureName& name);
Drawn shadow(const PictureName& name);
Drawn light(const PictureName& name);    // numbered pictures show it grow and fade
Drawn glow(const PictureName& name);     // eight of them make a light that goes on
Drawn aura(const PictureName& name);     // likewise, around somebody who stands in it
Drawn digits(const PictureName& name);   // the strip from which number labels take their glyphs
Drawn waiting(const PictureName& name);  // to be turned
Drawn nothing(const PictureName& name);
Drawn unknown(const PictureName& name);  // hardly to be seen
Drawn sectors(const PictureName& name);  // of a prize wheel; the number chooses their colours

// Pictures in colour.
Drawn landscape(const PictureName& name);
Drawn country(const PictureName& name);  // seen from a hill, a map for places to stand on
Drawn inside(const PictureName& name);   // of a house, in the light of its district
Drawn sand(const PictureName& name);     // to stand on, before a landscape
Drawn meadow(const PictureName& name);   // seen from above, a tile that goes with itself
Drawn sky(const PictureName& name);      // over a meadow, a strip that goes on in itself
Drawn head(const PictureName& name);
Drawn body(const PictureName& name);
Drawn figure(const PictureName& name);  // see FigurePicture.h

}  // namespace drawings
