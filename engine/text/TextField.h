#pragma once

#include "engine/text/Text.h"

namespace ui {

// A line that the player writes. A tap gives it the keyboard; whoever has the keyboard's events (the window) passes
// them to the field that is focused.
class TextField : public Widget {
public:
    TextField();

    void setString(std::string_view string);                 // who then writes a password begins anew, as he doesn't see this one
    const std::string& getString() const { return string; }  // as typed, also that of a password
    void setPlaceHolder(std::string_view hint);              // shown while the field is empty
    void setPasswordEnabled(bool hidden);
    void setMaxLength(size_t characters);  // 0: any
    Text& look() { return *label; }        // its font, size and colour
    void onFocus(std::function<void()> listener) { focusListener = std::move(listener); }

    static TextField* focused() { return focus.get(); }
    void takeFocus();
    void dropFocus();  // also when the field leaves the scene
    void enter();      // the player has written what he wanted
    void onEnter(std::function<void()> listener) { enterListener = std::move(listener); }
    void type(std::string_view text);
    void deleteBackward();

    // For a system whose own input box must take the field's place. This field has a phone's keyboard too, so it stays.
    TextField* convertToEditBox() { return this; }

    void setContentSize(Size size) override;
    void touched(const Touch& touch) override;

protected:
    void draw(Canvas& canvas) const override;
    void onExit() override { dropFocus(); }
    void childChanged(Node&) override;

private:
    void refresh();
    void placeLabel();

    std::string string, placeHolder;
    Text* label = nullptr;
    size_t maxLength = 0;
    bool password = false, isGiven = false;  // by setString(), and not written in since
    std::function<void()> focusListener, enterListener;
    static Weak<TextField> focus;
};

}  // namespace ui
