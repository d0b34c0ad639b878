#pragma once

union SDL_Event;

namespace ui {

// Brings the window's keyboard to the text field that has the focus.
void typeIntoField(const SDL_Event& event);

// A phone shows its keyboard only while there is something to write.
void showKeyboardForField();

}  // namespace ui
