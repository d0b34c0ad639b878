#include "sdk/SdkManager.h"

#include <SDL.h>

void SdkManager::showAlert(const std::string& title, const std::string& text, const std::string& button) {
    const SDL_MessageBoxButtonData close{SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT | SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0,
                                         button.c_str()};
    const SDL_MessageBoxData box{.title = title.c_str(), .message = text.c_str(), .numbuttons = 1, .buttons = &close};
    SDL_ShowMessageBox(&box, nullptr);
}
