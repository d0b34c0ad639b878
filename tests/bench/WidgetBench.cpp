#include "Bench.h"
#include "base/widget/TextRules.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "engine/widget/LoadingBar.h"
#include "engine/widget/Panel.h"

using namespace ui;

static Node* place(Node* node, Vec2 position) {
    node->setPosition(position);
    return node;
}

static Text* label(const std::string& string, float size) {
    auto* text = new Text({}, size, {255, 230, 160});
    text->setFontName("image/font/font.ttf");
    text->setString(string);
    return text;
}

static Panel* card(int number) {
    auto* panel = new Panel({190, 320});
    auto* frame = new ImageView("image/ui/common/frame.png");
    frame->setContentSize({190, 320});
    panel->addChild(place(frame, {95, 160}));
    panel->addChild(place(new ImageView("image/ui/weapon/" + std::to_string(number % 40) + ".png"), {95, 200}));
    panel->addChild(place(label("Weapon " + std::to_string(number), 20), {95, 290}));
    panel->addChild(place(label("Level " + std::to_string(number), 18), {95, 110}));
    auto* bar = new LoadingBar("image/ui/common/bar.png");
    bar->setContentSize({160, 14});
    bar->setPercent(static_cast<float>(number % 100));
    panel->addChild(place(bar, {95, 85}));
    auto* button = new Button("image/ui/button/yellow.png");
    button->setContentSize({150, 52});
    button->setFontName("image/font/font.ttf");
    button->setString("Upgrade");
    panel->addChild(place(button, {95, 40}));
    auto* dot = new ImageView("image/ui/common/dot.png");
    dot->setVisible(false);
    button->addChild(place(dot, {145, 48}));
    return panel;
}

static const Figure cards("a list of 240 cards of 8 widgets is built and shown", 30, "ms", [] {
    pictures().setStandIn([](std::string_view) { return Pictures::Drawn{Bitmap(30, 30), 1, {8, 8, 8, 8}}; });
    useTextRules();
    Canvas canvas;
    const Ref<Scene> scene(new Scene);
    director().replaceScene(scene);
    director().frame(0);
    const double time = milliseconds([&] {
        auto* list = scene->addChild(new ListView({960, 320}));
        list->setDirection(ScrollView::horizontal);
        for (int i = 0; i < 240; ++i) list->pushBackCustomItem(card(i));
        canvas.clear(director().screen.size());
        scene->paint(canvas);
    });
    director().end();
    return time;
});
