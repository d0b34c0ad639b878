#include "engine/draw/Camera.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"

namespace ui {

// What lies ahead of the eye, in a picture that counts from -1 to 1. Its first row is the upper one.
static Matrix perspective(float fieldOfView, float widthToHeight) {
    const float size = 1 / std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
    return {{size / widthToHeight, 0, 0, 0, 0, -size, 0, 0, 0, 0, 1, -1, 0, 0, 0, 0}};
}

PicturePtr Camera::look(const PicturePtr& flat, const Matrix& where, Size size) const {
    const Size& sheet = flat->size;
    Canvas canvas;
    canvas.clear(sheet);
    canvas.picture(flat, {0, 0, sheet.width, sheet.height});
    const Matrix projection = perspective(fieldOfView, size.width / size.height) * Matrix::tilt(-tilt) * Matrix::move(-x, -y, -z) * where *
                              Matrix::move(-sheet.width / 2, -sheet.height / 2, 0);
    const Screen& screen = director().screen;
    const auto wide = static_cast<int>(std::ceil(size.width * screen.scaleX)),
               high = static_cast<int>(std::ceil(size.height * screen.scaleY));
    auto texture = std::make_shared<Texture>(wide, high, Drawing{std::move(canvas), sheet, projection});
    return std::make_shared<Picture>(Picture{std::move(texture), {0, 0, 1, 1}, false, size});
}

}  // namespace ui
