#include "engine/text/Keyboard.h"

#include <SDL.h>

#include <algorithm>
#include <vector>

#include "engine/scene/Director.h"
#include "engine/text/TextField.h"

namespace ui {

static void collectFields(Node& node, std::vector<TextField*>& fields) {
    if (!node.isVisible()) return;
    if (auto* field = dynamic_cast<TextField*>(&node)) fields.push_back(field);
    for (const auto& child : node.getChildren()) collectFields(*child, fields);
}

// As the fields stand on the screen, and from the last to the first.
static void moveOn(TextField* field, bool backwards) {
    std::vector<TextField*> fields;
    collectFields(*director().runningScene(), fields);
    if (backwards) std::ranges::reverse(fields);
    const auto found = std::ranges::find(fields, field);
    if (found != fields.end()) (found + 1 == fields.end() ? fields.front() : found[1])->takeFocus();
}

void typeIntoField(const SDL_Event& event) {
    TextField* field = TextField::focused();
    if (!field) return;
    if (event.type == SDL_TEXTINPUT) field->type(event.text.text);
    if (event.type != SDL_KEYDOWN) return;
    const SDL_Keycode key = event.key.keysym.sym;
    if (key == SDLK_BACKSPACE) field->deleteBackward();
    if (key == SDLK_TAB) return moveOn(field, event.key.keysym.mod & KMOD_SHIFT);
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) field->enter();
}

void showKeyboardForField() {
    const bool wanted = TextField::focused();
    if (wanted == static_cast<bool>(SDL_IsTextInputActive())) return;
    if (wanted)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

}  // namespace ui
