#pragma once

#include "engine/text/Text.h"
#include "engine/widget/ImageView.h"

namespace ui {

// An image with a title that answers the finger. For a button to be enabled, touchable and bright is one state. The selected one of a
// row of tabs is disabled, and has a picture for that.
class Button : public ImageView {
public:
    explicit Button(std::string_view normal = {});

    // Without a picture of its own, a pressed button shrinks a little and a disabled one is dim.
    void loadTextures(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});

    void setString(std::string_view title) { getTitle().setString(title); }
    const std::string& getString() const;
    void setFontName(Name fileName);
    void setFontSize(float points) { getTitle().setFontSize(points); }
    void setTitleColor(Color color) { getTitle().setTextColor(color); }
    Text& getTitle();  // its position counts from the button's centre

    void setEnabled(bool enabled);
    bool isEnabled() const { return isTouchEnabled(); }
    void setTouchEnabled(bool enabled) override { setEnabled(enabled); }
    void touched(const Touch& touch) override;

protected:
    void draw(Canvas& canvas) const override;
    void onExit() override { setPressed(false); }

private:
    void setPressed(bool p);
    PicturePtr pressedPicture, disabledPicture;
    Ref<Text> title;  // no child: it is part of the button's own look
    bool pressed = false;
};

}  // namespace ui
