#include "engine/draw/Canvas.h"

#include <algorithm>

namespace ui {

void Canvas::clear(Size screen) {
    place = {};
    vertices.clear();
    batches.clear();
    clips.assign(1, {0, 0, screen.width, screen.height});
}

// Plain colours go with any texture.
Canvas::Batch& Canvas::batchFor(const std::shared_ptr<Texture>& texture, Look look) {
    const Rect& clip = clips.back();
    if (!batches.empty()) {
        Batch& last = batches.back();
        const bool sameTexture = !texture || !last.texture || last.texture == texture;
        if (sameTexture && last.look == look && last.clip == clip && last.count < longestBatch) {
            if (!last.texture) last.texture = texture;
            return last;
        }
    }
    return batches.emplace_back(texture, look, clip, static_cast<uint32_t>(vertices.size()), 0);
}

Canvas::Vertex* Canvas::quad(const Picture& picture, const Rect& part, const Rect& where, Color tint, Look look) {
    const Affine& t = place.toScreen;
    if (t.bounds(where).intersect(clips.back()).empty()) return nullptr;
    batchFor(picture.texture, look).count += 4;
    tint.a = static_cast<uint8_t>(tint.a * place.alpha / 255);
    const auto add = [&](float x, float y, float partX, float partY) {
        const Vec2 at = t.apply({x, y}), spot = picture.inTexture(partX, partY);
        vertices.push_back({at.x, at.y, spot.x, spot.y, tint});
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
    const Rect& screen = clips.front();
    const Affine& t = place.toScreen;
    const bool upright = t.b == 0 && t.c == 0;
    if (color.a < 255 || place.alpha < 255 || !upright || t.bounds(where).intersect(clips.back()) != screen) return;
    vertices.clear();
    batches.clear();
}

void Canvas::picture(const PicturePtr& p, const Rect& where, Color tint, Look look) {
    if (!p) return;
    if (p->opaque) dropCovered(where, tint);
    quad(*p, whole, where, tint, look);
}

void Canvas::nineSlice(const PicturePtr& p, const Rect& where, Color tint, Look look) {
    if (!p || !p->slice.any()) return picture(p, where, tint, look);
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
    quad(plain, whole, where, color, Look::normal);
}

bool Canvas::pushClip(const Rect& where) {
    const Rect clip = clips.back().intersect(place.toScreen.bounds(where));
    if (clip.empty()) return false;
    clips.push_back(clip);
    return true;
}

void Canvas::popClip() { clips.pop_back(); }

}  // namespace ui
