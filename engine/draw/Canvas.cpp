#include "engine/draw/Canvas.h"

#include <algorithm>

namespace ui {

void Canvas::clear(Size screen) {
    place = {};
    vertices.clear();
    batches.clear();
    grounds.clear();
    clips.assign(1, {{0, 0, screen.width, screen.height}, 0, 0});
}

// Plain colours go with any texture.
Canvas::Batch& Canvas::batchFor(const std::shared_ptr<Texture>& texture, Look look) {
    const Rect& clip = clips.back().box;
    if (!batches.empty()) {
        Batch& last = batches.back();
        const bool sameTexture = !texture || !last.texture || last.texture == texture;
        if (sameTexture && last.look == look && last.clip == clip && last.count < longestBatch) {
            if (!last.texture) last.texture = texture;
            return last;
        }
    }
    batches.push_back({texture, look, clip, static_cast<uint32_t>(vertices.size()), 0});
    return batches.back();
}

Canvas::Vertex* Canvas::quad(const Picture& picture, const Rect& part, const Rect& where, Color tint, Look look) {
    const Affine& t = place.toScreen;
    const Clip& clip = clips.back();
    const Rect there = t.bounds(where);
    if (there.intersect(clip.box).empty()) return nullptr;
    constexpr float least = 0.1f;
    if (t.b == 0 && t.c == 0 && t.d > 0 && clip.wholeAt > there.y + least && clip.wholeAt < there.maxY() - least) {  // only its foot fades
        const float foot = where.height * (clip.wholeAt - there.y) / there.height, share = part.height * foot / where.height;
        quad(picture, {part.x, part.y, part.width, part.height - share}, {where.x, where.y + foot, where.width, where.height - foot}, tint,
             look);
        return quad(picture, {part.x, part.maxY() - share, part.width, share}, {where.x, where.y, where.width, foot}, tint, look);
    }
    batchFor(picture.texture, look).count += 4;
    tint.a = static_cast<uint8_t>(tint.a * place.alpha / 255);
    const auto add = [&](float x, float y, float partX, float partY) {
        const Vec2 at = t.apply({x, y}), spot = picture.inTexture(partX, partY);
        vertices.push_back({at.x, at.y, spot.x, spot.y, {tint.r, tint.g, tint.b, static_cast<uint8_t>(tint.a * clip.shown(at.y))}});
    };
    add(where.x, where.y, part.x, part.maxY());
    add(where.maxX(), where.y, part.maxX(), part.maxY());
    add(where.maxX(), where.maxY(), part.maxX(), part.y);
    add(where.x, where.maxY(), part.x, part.y);
    return &vertices.back() - 3;
}

static constexpr Rect whole{0, 0, 1, 1};

// What covers the whole screen hides all that was drawn before it.
void Canvas::dropCovered(const Rect& where, Color color) {
    const Rect& screen = clips.front().box;
    const Affine& t = place.toScreen;
    const bool upright = t.b == 0 && t.c == 0;
    if (color.a < 255 || place.alpha < 255 || !upright || t.bounds(where).intersect(clips.back().box) != screen) return;
    vertices.clear();
    batches.clear();
    grounds.clear();
}

void Canvas::picture(const PicturePtr& p, const Rect& where, Color tint, Look look) {
    if (!p) return;
    if (p->opaque) dropCovered(where, tint);
    lay(where, p->ground);
    quad(*p, whole, where, tint, look);
}

void Canvas::nineSlice(const PicturePtr& p, const Rect& where, Color tint, Look look) {
    if (!p || !p->slice.any()) return picture(p, where, tint, look);
    lay(where, p->ground);
    const Insets& s = p->slice;
    const Size& size = p->size;
    const float fitX = std::min(1.f, where.width / std::max(1.f, s.left + s.right));
    const float fitY = std::min(1.f, where.height / std::max(1.f, s.top + s.bottom));
    const float xs[] = {where.x, where.x + s.left * fitX, where.maxX() - s.right * fitX, where.maxX()};
    const float ys[] = {where.maxY(), where.maxY() - s.top * fitY, where.y + s.bottom * fitY, where.y};
    const float us[] = {0, s.left / size.width, 1 - s.right / size.width, 1};
    const float vs[] = {0, s.top / size.height, 1 - s.bottom / size.height, 1};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rect cell{xs[column], ys[row + 1], xs[column + 1] - xs[column], ys[row] - ys[row + 1]};
            if (cell.empty()) continue;
            quad(*p, {us[column], vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]}, cell, tint, look);
        }
}

void Canvas::leftPart(const PicturePtr& p, const Rect& where, float shown, float edge, Color tint) {
    if (!p) return;
    edge = std::max(edge, 1e-4f);
    const auto show = [&](float from, float to) {
        if (to <= from) return;
        const Rect strip{where.x + from * where.width, where.y, (to - from) * where.width, where.height};
        Vertex* corners = quad(*p, {from, 0, to - from, 1}, strip, tint, Look::normal);
        const auto fade = [&](Vertex& corner, float x) {
            corner.color.a = static_cast<uint8_t>(static_cast<float>(corner.color.a) * std::clamp((shown - x) / edge, 0.f, 1.f));
        };
        if (!corners) return;
        for (const int left : {0, 3}) fade(corners[left], from);
        for (const int right : {1, 2}) fade(corners[right], to);
    };
    const float solid = std::clamp(shown - edge, 0.f, 1.f);
    show(0, solid);
    show(solid, std::clamp(shown, 0.f, 1.f));
}

void Canvas::fill(const Rect& where, Color color) {
    static const Picture plain{nullptr, {-1, -1, 0, 0}};  // left of every texture the renderer shows the colour alone
    dropCovered(where, color);
    constexpr int half = 128;
    if (color.a >= half) lay(where, color.r + color.g + color.b > 3 * half ? Ground::light : Ground::dark);
    quad(plain, whole, where, color, Look::normal);
}

bool Canvas::pushClip(const Rect& where, float foot) {
    Clip clip = clips.back();
    const Rect there = place.toScreen.bounds(where);
    clip.box = clip.box.intersect(there);
    if (clip.box.empty()) return false;
    if (foot > 0) clip.goneAt = there.y, clip.wholeAt = there.y + foot * there.height / where.height;
    clips.push_back(clip);
    return true;
}

void Canvas::popClip() { clips.pop_back(); }

void Canvas::lay(const Rect& where, Ground ground) {
    constexpr int seen = 128;
    if (ground != Ground::none && place.alpha >= seen)
        grounds.push_back({place.toScreen.bounds(where).intersect(clips.back().box), ground == Ground::light});
}

bool Canvas::isOnLight(const Rect& where) const {
    const Rect seen = place.toScreen.bounds(where).intersect(clips.back().box);
    const Vec2 there{seen.x + seen.width / 2, seen.y + seen.height / 2};
    const auto last = std::find_if(grounds.rbegin(), grounds.rend(), [there](const Lying& g) { return g.where.contains(there); });
    return last != grounds.rend() && last->isLight;
}

}  // namespace ui
