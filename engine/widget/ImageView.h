#pragma once

#include <string_view>

#include "engine/draw/Canvas.h"
#include "engine/widget/Widget.h"

namespace ui {

// Shows a picture, tinted with the node's colour. It is as large as its picture until it is given a size; from then on every
// picture is stretched to that size, its edges kept. Buttons, check boxes and bars are images that do more.
class ImageView : public Widget {
public:
    explicit ImageView(std::string_view name = {});

    void loadTexture(std::string_view name);
    const PicturePtr& getPicture() const { return picture; }
    void setContentSize(Size size) override;
    void setLook(Look look) override;
    void setGray(bool gray) { setLook(gray ? Look::grey : Look::normal); }  // its edges stay as they are

protected:
    void draw(Canvas& canvas) const override;
    void drawPicture(Canvas& canvas, const PicturePtr& shown, bool dim = false) const;

private:
    PicturePtr picture;
    Look look = Look::normal;
    bool sized = false;
};

}  // namespace ui
