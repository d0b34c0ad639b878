#pragma once

namespace ui {
class ListView;
}

// Lets the sheet under a list (`rows`) end below the last row when it is much longer than its list.
void fitPaper(ui::ListView& list);
