#pragma once

namespace ui {
class Node;
}

// Who stands at the lower edge of a screen beside its sheet grows with the screen, as far as there is room, and stands in the middle of
// what the sheet leaves free. Returns how much higher than he is now the screen would allow him to be.
float standBesideSheet(ui::Node& stage);
