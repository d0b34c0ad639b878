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

void Canvas::quad(const std::shared_ptr<Texture>& texture, const Rect& where, const Rect& part, bool rotated, Color tint, Look look) {
    const Affine& t = place.toScreen;
    if (t.bounds(where).intersect(clips.back()).empty()) return;
    batchFor(texture, look).count += 4;
    tint.a = static_cast<uint8_t>(tint.a * place.alpha / 255);
    const Vec2 corners[] = {{where.x, where.y}, {where.maxX(), where.y}, {where.maxX(), where.maxY()}, {where.x, where.maxY()}};
    const Vec2 upright[] = {{part.x, part.maxY()}, {part.maxX(), part.maxY()}, {part.maxX(), part.y}, {part.x, part.y}};
    for (int i = 0; i < 4; ++i) {
        const Vec2 at = t.apply(corners[i]), uv = upright[rotated ? (i + 3) % 4 : i];
        vertices.push_back({at.x, at.y, uv.x, uv.y, tint});
    }
}

void Canvas::picture(const PicturePtr& p, const Rect& where, Color tint, Look look) {
    if (p) quad(p->texture, where, p->part, p->rotated, tint, look);
}

void Canvas::nineSlice(const PicturePtr& p, const Rect& where, Color tint, Look look) {
    if (!p) return;
    if (!p->slice.any() || p->rotated) return picture(p, where, tint, look);
    const Insets& s = p->slice;
    const float fitX = std::min(1.f, where.width / std::max(1.f, s.left + s.right));
    const float fitY = std::min(1.f, where.height / std::max(1.f, s.top + s.bottom));
    const float xs[] = {where.x, where.x + s.left * fitX, where.maxX() - s.right * fitX, where.maxX()};
    const float ys[] = {where.maxY(), where.maxY() - s.top * fitY, where.y + s.bottom * fitY, where.y};
    const float pointU = p->part.width / p->size.width, pointV = p->part.height / p->size.height;
    const float us[] = {p->part.x, p->part.x + s.left * pointU, p->part.maxX() - s.right * pointU, p->part.maxX()};
    const float vs[] = {p->part.y, p->part.y + s.top * pointV, p->part.maxY() - s.bottom * pointV, p->part.maxY()};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rect cell{xs[column], ys[row + 1], xs[column + 1] - xs[column], ys[row] - ys[row + 1]};
            if (cell.empty()) continue;
            quad(p->texture, cell, {us[column], vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]}, false, tint, look);
        }
}

void Canvas::fill(const Rect& where, Color color) { quad(nullptr, where, plainColor, false, color, Look::normal); }

bool Canvas::pushClip(const Rect& where) {
    const Rect clip = clips.back().intersect(place.toScreen.bounds(where));
    if (clip.empty()) return false;
    clips.push_back(clip);
    return true;
}

void Canvas::popClip() { clips.pop_back(); }

}  // namespace ui
