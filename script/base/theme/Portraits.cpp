/*
 * Draws people from a picture's number or name: a head in a square, a whole body at rest, and a
 * figure on foot or mounted in the pose its name tells. Each function makes a brush, places the
 * drawing in it and takes the finished picture out.
 */
#include "base/theme/Drawings.h"
#include "base/theme/people/FigurePicture.h"

using namespace people;

namespace drawings {

// On the ground that its frame has.
Drawn head(const PictureName& name) {
    constexpr float size = 90;
    Brush brush({size, size});
    brush.glow({size * 0.75f, size * 0.2f}, size * 0.8f, ui::rgb(0xFF8F3F), 0.35f);
    drawPortrait(brush, personOf(name.number), size);
    return brush.take();
}

Drawn body(const PictureName& name) {
    Brush brush({300, 360});
    const auto there = brush.at({140, 350}, 2.6f);
    draw(brush, personOf(name.number), Pose::rest);
    return brush.take();
}

static void drawMounted(Brush& brush, const Figure& figure, const Person& person) {
    const bool leaps = figure.pose == Pose::swing || figure.pose == Pose::strike, braces = figure.pose == Pose::hurt;
    // The saddle's placement below adds to this one, so the rider tilts with the mount.
    const auto leaning = brush.at({0, 0}, 1, leaps ? -9 : braces ? -5 : 0);
    // mount counts from 1, as 0 means on foot.
    drawMount(brush, figure.mount - 1, figure.number, person.dress, leaps ? Gait::leap : braces ? Gait::brace : Gait::trot);
    const auto saddle = brush.at({-5, -20}, 0.94f, 3);
    drawRider(brush, person, figure.pose);
}

Drawn figure(const PictureName& name) {
    const Figure figure = figureOf(name.text);
    const Person person = personOf(figure.number, figure.steps);
    const ui::Rect box = figure.box();
    Brush brush({box.width * Figure::scale, box.height * Figure::scale}, std::min(2.f, ui::screenDensity()));
    {
        // Moves the box's top left corner to the bitmap's: a box.x of -40 at a scale of 2 would
        // shift by 80.
        const auto there = brush.at({-box.x * Figure::scale, -box.y * Figure::scale}, Figure::scale);
        figure.mount ? drawMounted(brush, figure, person) : draw(brush, person, figure.pose);
    }
    Drawn drawn = brush.take();
    if (figure.isWhite)
        for (ui::Color& pixel : drawn.bitmap.pixels) pixel = {pixel.a, pixel.a, pixel.a, pixel.a};
    return drawn;
}

}  // namespace drawings
