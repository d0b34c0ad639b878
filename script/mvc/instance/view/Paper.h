#pragma once

namespace ui {
class ListView;
}

// Lets the paper under a list end below the last row: the sheet of a screen (`rows`) when it is much longer than its list, that of a
// dialog always.
void fitPaper(ui::ListView& list);
