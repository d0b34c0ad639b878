#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Action.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/Name.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Touch.h"

namespace ui {

class Canvas;
enum class Look : uint8_t;

// When a node's life events come. A node that is added under a running one gets `enter` and, when the scene's
// opening is over, `entered` inside the addChild call. `entered` reaches children before their parent.
// A scene pushed over another makes the nodes below leave; popping it makes them enter again.
enum class Life { enter, entered, leaving, leave, cleanup };

// A place in the tree that everything on the screen is made of.
//
// Children stay in the order in which they were added; the z-order changes only how they are drawn and touched.
// A parent owns its children. Removing a node fires its leave events at once and ends its actions.
// A new node's anchor is its bottom left corner; pictures, texts and buttons stand on their centre instead.
class Node : public Shared {
public:
    static constexpr int noTag = -1;

    Node();
    ~Node() override;

    template <class T>
    T* addChild(Ref<T> child) {
        T* added = child.get();
        attach(added);
        return added;
    }
    template <class T>
    T* addChild(T* child) {
        return addChild(Ref<T>(child));
    }
    template <class T>
    T* addChild(T* child, int z, int tag = noTag) {
        const Ref<T> held(child);
        child->setLocalZOrder(z);
        if (tag != noTag) child->setTag(tag);
        return addChild(held);
    }
    void removeFromParent();
    void removeChild(Node* child);
    void removeChildByTag(int tag);
    void removeAllChildren();
    Node* getParent() const { return parent; }
    const std::vector<Ref<Node>>& getChildren() const { return children; }
    Node* getChildByTag(int tag) const;

    void setName(Name n) { name = n; }
    Name getName() const { return name; }
    virtual bool isNamed(Name n) const { return name == n; }
    void setTag(int t) { tag = t; }
    int getTag() const { return tag; }

    // The visible part. Setters of what a parent arranges by (size, scale, anchor, visibility) tell it: see childChanged.
    void setPosition(Vec2 p);
    void setPosition(float x, float y) { setPosition({x, y}); }
    void setPositionX(float x) { setPosition({x, position.y}); }
    void setPositionY(float y) { setPosition({position.x, y}); }
    Vec2 getPosition() const { return position; }
    void setAnchorPoint(Vec2 a);
    Vec2 getAnchorPoint() const { return anchor; }
    virtual void setContentSize(Size s);
    virtual Size getContentSize() const { return size; }
    void setScale(float s) { setScale(s, s); }
    void setScale(float x, float y);
    Vec2 getScale() const { return scale; }
    void setRotation(float clockwiseDegrees);
    float getRotation() const { return rotation; }
    void setVisible(bool v);
    bool isVisible() const { return visible; }
    bool isShown() const;  // it and all its parents are visible, under the running scene
    void setLocalZOrder(int z);
    int getLocalZOrder() const { return zOrder; }
    void setOpacity(int o);  // 0 to 255
    int getOpacity() const { return opacity; }
    void setCascadeOpacity(bool c);  // whether the opacity passes to the children
    void setColor(Color c);
    Color getColor() const { return color; }
    virtual void setLook(Look) {}  // pictures can be shown in grey

    Rect getBoundingBox() const;       // in the parent's space
    virtual Rect getListRoom() const;  // there too: what a list keeps free for it, its anchor in the middle
    const Affine& toParent() const;
    Affine toScreen() const;
    Vec2 convertToScreen(Vec2 p) const { return toScreen().apply(p); }
    Vec2 convertFromScreen(Vec2 p) const { return toScreen().inverse().apply(p); }

    // Actions and delayed calls; they end when they are stopped or the node is removed. A delay of 0 is over in a
    // later frame, never inside the call. An action with a tag takes the place of the one that has it.
    void run(ActionPtr action, int tag = noTag);
    void after(float seconds, Callback callback, int tag = noTag);
    void stopAllActions();
    void stopActionsByTag(int tag);
    bool isActing() const { return !actions.empty(); }

    bool isRunning() const { return inScene; }
    void onLife(std::function<void(Life)> listener);

    // Touches: see Touch.h.
    virtual bool takesTouch() const { return false; }
    virtual bool swallowsTouch() const { return true; }
    virtual bool isHit(Vec2 screenPoint) const;
    virtual bool keepsTouch() const { return false; }  // its children get none
    virtual void touched(const Touch&) {}

    // Whether the children show, and take touches, only inside the node's box.
    void setClippingEnabled(bool c);
    bool isClippingEnabled() const { return clipping; }

    const std::vector<Node*>& drawOrder() const;  // the children, lowest first
    void paint(Canvas& canvas) const;

    // Something that is seen has changed since the last picture. Setters call it; a still frame costs nothing.
    static void changed() { changes = true; }
    static bool takeChanges() { return std::exchange(changes, false); }

protected:
    virtual void onEnter() {}
    virtual void onEnterTransitionFinish() {}
    virtual void onExitTransitionStart() {}
    virtual void onExit() {}
    virtual void onCleanup() {}
    virtual void draw(Canvas&) const {}  // the node's own look, in its own space, beneath its children
    virtual void childChanged(Node&) {}  // a child came, went, or changed its size, scale, anchor or visibility
    virtual bool showsChild(const Node&) const { return true; }
    virtual float softFoot() const { return 0; }  // how high a clipping node fades out above its lower edge
    void setDefaultAnchor(Vec2 a) { anchor = a; }

private:
    friend class Director;
    struct Playing;
    void attach(Ref<Node> child);
    void detach(Node& child);
    void enterScene();
    void finishEntering();
    void leaveScene();
    void cleanUp();
    void fire(Life event);
    void act(float seconds);
    void moved();
    void reshaped();  // something that the parent arranges by is another

    std::vector<Ref<Node>> children;
    mutable std::vector<Node*> ordered;
    Node* parent = nullptr;
    std::vector<std::shared_ptr<Playing>> actions;
    std::vector<std::function<void(Life)>> lifeListeners;
    mutable Affine transform;
    Vec2 position, anchor, scale{1, 1};
    Size size;
    float rotation = 0;
    Name name;
    int tag = noTag, zOrder = 0;
    Color color;
    uint8_t opacity = 255;
    bool visible = true, cascadeOpacity = false, clipping = false;
    bool inScene = false, opened = false;
    bool willAct = false;  // the director knows of it
    mutable bool transformStale = true, orderStale = false;
    inline static bool changes = true;
};

}  // namespace ui
