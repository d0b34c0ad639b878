#include "engine/text/Keyboard.h"

#include <SDL.h>

#include "engine/text/TextField.h"

namespace ui {

void typeIntoField(const SDL_Event& event) {
    TextField* field = TextField::focused();
    if (!field) return;
    if (event.type == SDL_TEXTINPUT) field->type(event.text.text);
    if (event.type != SDL_KEYDOWN) return;
    const SDL_Keycode key = event.key.keysym.sym;
    if (key == SDLK_BACKSPACE) field->deleteBackward();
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
