#pragma once

struct GmActInfo;
namespace ui {
class Text;
}

// How long an event still runs, or when it ends: the server says which of them it wants.
void showActEnd(ui::Text* label, const GmActInfo& activity);
