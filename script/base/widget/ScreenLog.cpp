/*
 * Shows the latest lines of a log at the bottom of the running scene and lets them fade when no
 * more come. The lines outlive a scene, while the label belongs to one, so labelOf makes a new
 * label when the scene has changed.
 */
#include "base/widget/ScreenLog.h"

#include "base/HostConfig.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"

static constexpr size_t most = 30;

std::deque<std::string>& screenLogLines() {
    static std::deque<std::string> lines;
    return lines;
}

static ui::Text* labelOf(ui::Scene& scene) {
    static ui::Weak<ui::Text> label;
    if (label && label->getParent() == &scene) return label.get();
    const ui::Size screen = ui::director().screen.size();
    auto* text = scene.addChild(new ui::Text({}, 16, {249, 163, 87}, hostConfig.DEFAULT_FONTNAME), 9999);
    text->setOutline({135, 77, 14});
    text->setBox({screen.width * 0.85f, screen.height});
    text->setAlignment(ui::AlignX::left, ui::AlignY::bottom);
    text->setAnchorPoint({});
    text->setPosition(screen.width * 0.05f, 0);
    label = text;
    return text;
}

void screenLog(const std::string& line) {
    if (line.empty()) return;
    auto& lines = screenLogLines();
    lines.push_back(line);
    if (lines.size() > most) lines.pop_front();

    ui::Scene* scene = ui::director().runningScene();
    // Without a scene the line is kept and appears along with the next one.
    if (!scene) return;
    std::string all;
    for (const std::string& each : lines) all += '\n' + each;
    ui::Text* label = labelOf(*scene);
    label->setString(all);
    // Also stops the earlier fade and the clearing behind it, so the ten seconds start again with
    // each line. The fade may have begun, hence the full opacity.
    label->stopAllActions();
    label->setOpacity(255);
    label->run(ui::sequence(ui::delay(10), ui::fadeOut(1), ui::call([] { screenLogLines().clear(); })));
}
