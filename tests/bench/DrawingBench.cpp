#include "Bench.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"

using namespace ui;

// A large screen: ten panels of 59 pictures and 30 texts each.
struct Screenful {
    Canvas canvas;
    const Ref<Scene> scene{new Scene};
    std::vector<Node*> nodes;

    Screenful() {
        pictures().setStandIn([](std::string_view) { return Pictures::Drawn{Bitmap(30, 30)}; });
        for (int panel = 0; panel < 10; ++panel) {
            Node* parent = add(*scene, new Node, {panel * 90.f, 0});
            for (int i = 0; i < 59; ++i) add(*parent, new Sprite("image/ui/item.png"), {i % 3 * 30.f, i * 9.f});
            for (int i = 0; i < 30; ++i) add(*parent, new Text("Level 12"), {45, i * 18.f});
        }
        director().replaceScene(scene);
        frame();
    }
    ~Screenful() { director().end(); }

    Node* add(Node& parent, Node* node, Vec2 place) {
        nodes.push_back(parent.addChild(node));
        node->setPosition(place);
        return node;
    }
    // As the window does, up to the graphics card.
    void frame() {
        director().frame(1 / 60.f);
        if (!Node::takeChanges()) return;
        canvas.clear(director().screen.size());
        scene->paint(canvas);
    }
};

static const Figure still("a still frame of 900 nodes", 0.3, "ms", [] {
    Screenful screen;
    return milliseconds([&] { screen.frame(); });
});

static const Figure moving("a frame in which all 900 nodes have moved", Figure::noLimit, "ms", [] {
    Screenful screen;
    for (Node* node : screen.nodes) node->setPosition(node->getPosition() + Vec2{1, 1});
    return milliseconds([&] { screen.frame(); });
});
