#pragma once

namespace ui {
class Text;
}

void showServerName(ui::Text* label, int serverId);  // as soon as the name is known
