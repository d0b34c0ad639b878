#pragma once

#include <string>
#include <vector>

namespace ui {
class Node;
}

// Looks at what is on the screen as a tester would, and says what is wrong with it: texts that are empty, cut off, lie on each
// other or touch a picture, and buttons that cannot be tapped.
std::vector<std::string> findFaults(ui::Node* root = nullptr);  // only this part of it
