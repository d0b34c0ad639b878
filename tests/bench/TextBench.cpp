#include "Bench.h"
#include "base/widget/RichLabel.h"
#include "base/widget/TextRules.h"

using namespace ui;

static const Figure cards("the 1440 texts of 240 cards are made", 5, "ms", [] {
    useTextRules();
    const Ref<Node> list(new Node);
    return milliseconds([&] {
        for (int i = 0; i < 240 * 6; ++i) {
            Text* text = list->addChild(new Text);
            text->setFontName("image/font/font.ttf");
            text->setFontSize(i % 2 ? 18 : 22);
            text->setString("Level " + std::to_string(i));
        }
    });
});

static const Figure news("100 rich lines of 60 letters are made", 10, "ms", [] {
    const Ref<Node> list(new Node);
    return milliseconds([&] {
        for (int i = 0; i < 100; ++i)
            list->addChild(RichLabel::create(
                {.dimensions = {300, 0}, .text = "[fontColor=37eb06]Ann[/fontColor] has given 300 gold for the guild's new hall"}));
    });
});
