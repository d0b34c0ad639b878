#include "base/theme/town/TownPictures.h"

#include "base/theme/people/Person.h"
#include "base/theme/town/FeatureHouse.h"
#include "base/theme/town/Numbers.h"
#include "base/theme/town/Street.h"

namespace town {

using ui::faded, ui::Paint, ui::Pictures, ui::screenDensity;

static Pictures::Drawn house(std::string_view name) {
    const FeatureHouse house = featureHouseOf(name);
    const ui::Rect box = house.box();
    Brush brush({box.width, box.height});
    const auto foot = brush.at({-box.x, -box.y});
    drawFeatureHouse(brush, house);
    return brush.take();
}

// A lit one. The valley has it dark.
static Pictures::Drawn landmark(std::string_view name) {
    size_t district = 0;
    while (district + 1 < std::size(districtWords) && name.find(districtWords[district]) == name.npos) ++district;
    const Place& place = placeOf(static_cast<District>(district));
    const ui::Rect& box = place.box;
    Brush brush({box.width, box.height});
    const auto foot = brush.at({-box.x, -box.y});
    drawLandmark(brush, static_cast<District>(district), place.near, true);
    return brush.take();
}

// With a lantern, on the way home.
static Pictures::Drawn player(std::string_view name) {
    people::Person person = people::personOf(numbersIn<1>(name)[0]);
    person.weapon = "staff";
    Brush brush({200, 200});
    const auto foot = brush.at({64, 190}, 1.62f);
    people::draw(brush, person, people::Pose::rest);
    return brush.take();
}

static Pictures::Drawn glow(std::string_view) {
    Brush brush({128, 128}, 0.5f);
    brush.glow({64, 64}, 64);
    return brush.take();
}

// It flies.
static Pictures::Drawn paperLantern(std::string_view) {
    Brush brush({96, 96});
    drawLantern(brush, {48, 37}, 10);
    return brush.take();
}

// What bears a name that can be tapped.
static Pictures::Drawn sign(std::string_view) {
    Brush brush({40, 32});
    brush.fill(Path::box({0, 2, 40, 28}, 9), faded(colors::ink, 0.35f));
    brush.fill(Path::box({0, 0, 40, 29}, 9), Paint(rgb(0xFFF6DC), rgb(0xFFDF9F)));
    Pictures::Drawn drawn = brush.take({12, 12, 10, 12});
    drawn.ground = ui::Ground::light;
    return drawn;
}

static Pictures::Drawn lock(std::string_view) {
    Brush brush({16, 18});
    const auto middle = brush.at({8, 8.5f}, 1.1f);
    brush.stroke("M-3.6,-1 V-4 C-3.6,-8.6 3.6,-8.6 3.6,-4 V-1", 1.8f, colors::smallOnDusk);
    brush.fill(Path::box({-5.4f, -1, 10.8f, 8.6f}, 1.8f), colors::smallOnDusk);
    return brush.take();
}

// Whose a place on a map is.
static Pictures::Drawn pennant(std::string_view name) {
    const auto banner = static_cast<size_t>(std::max(numbersIn<1>(name)[0], 1) - 1);
    Brush brush({40, 72});
    drawFlag(brush, {5, 71}, 66, 32, banners[banner % std::size(banners)]);
    return brush.take();
}

// From place to place, as long as it has to be.
static Pictures::Drawn road(std::string_view name) {
    Brush brush({24, 12}, 1);
    brush.fill(Path::box({0, 0, 24, 12}, 6), name.find("shut") == name.npos ? rgb(0xC99A98) : rgb(0x6A5180));
    return brush.take({8, 8, 0, 0});
}

Pictures::Drawn drawPicture(std::string_view name) {
    static constexpr struct {
        std::string_view word;
        Pictures::Drawn (*draw)(std::string_view);
    } pictures[] = {{"/valley", drawValley},    {"/street", drawStreet}, {"/building", house}, {"/landmark", landmark},
                    {"/wayfarer", player},      {"/halo", glow},         {"/signboard", sign}, {"/padlock", lock},
                    {"/lantern", paperLantern}, {"/pennant", pennant},   {"/road", road}};
    for (const auto& [word, draw] : pictures)
        if (name.find(word) != name.npos) return draw(name);
    return {};
}

}  // namespace town
