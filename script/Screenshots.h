#pragma once

struct Options;

namespace ui {
class Window;
}

// Starts the client and saves the picture that --shot asks for: of what comes first, of a module, or of several on one sheet.
// Modules are opened in the game, with their samples, and filled by the server.
bool takeScreenshot(ui::Window& window, const Options& options);

// Shows frames until panels have grown, lists are filled and the server has answered all that they ask.
void settle();
