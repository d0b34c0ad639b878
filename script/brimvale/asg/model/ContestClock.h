#pragma once

namespace ui {
class Text;
}

// Shows when a stage of the country contest (ContestStage) begins or ends: what comes, and how long it is until then. When the time has
// come, the server is asked for the next stage.
void showContestTime(ui::Text* caption, ui::Text* time, int stage);
