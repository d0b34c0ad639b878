#pragma once

#include <functional>
#include <initializer_list>
#include <string>

#include "engine/scene/Ref.h"
#include "mvc/framework/SignalListener.h"

namespace ui {
class Button;
class Node;
}  // namespace ui
class BaseControl;
class ModuleControl;

// What a module does, while its control is what it looks like. The build derives <Name>Base from this class for each layout
// text, with the module's own parts: `view` with its widgets, `arg` with what it was opened with, a handler for each widget that can
// be tapped, and what hosts may call. <Name>Logic fills them in.
//
// A screen is filled again after each battle and at many signals. All that is offered here may be repeated and does not pile up.
class BaseLogic : public SignalListener {
public:
    std::string moduleName;  // of the module, or of the one that holds it
    std::string ownName;     // of the module itself, which tells twins apart

    // Hooks, in the order in which they come. updateView() follows addSlot(): at once, or when a panel has grown.
    virtual void setView() {}                       // once: the widgets are there
    virtual void addCallBack() {}                   // once: for touches that the layout text doesn't know of
    virtual void requestMsg() {}                    // ask the server for what the module needs: once, and after a lost connection
    virtual void addSlot() {}                       // the module has entered the scene
    virtual void removeSlot() {}                    // it has left; it may come again
    virtual void destoryModule() {}                 // it closes
    virtual void show(const Argument& argument);    // it was opened again while nothing lay over it: shows the new argument
    virtual void hide() {}                          // it was hidden instead of closed; opening it again shows it
    virtual void reset() {}                         // its host begins anew
    virtual void fill(const Argument&) {}           // for <Name>Base, which keeps it as `arg` and calls updateView()
    virtual Argument sample() const { return {}; }  // what the layout text gives as a sample

    std::string getListenerName() const override { return moduleName; }

    // Takes no more taps until the server answers the request just sent with this event, refuses it, or lets the player in anew. After
    // 20 s in any case: what the client itself held back has no answer. GC_ITEM_UPDATE tells of anything in the bags, so that needs the
    // uuid of the thing. What costs something goes through pay(), which does this, too.
    static void rest(ui::Button* button, SignalKey answer, const std::string& item = {});
    // Takes no taps for a moment. A double tap would replace or undo what the first has brought before anybody has seen it.
    static void rest(ui::Button* button);

protected:
    // on(signal, lambda) listens while the module is in the scene.

    using SignalListener::close;
    void close() { close(moduleName); }                          // this module, or the one that holds it
    static void help(std::initializer_list<const char*> texts);  // a message that stays to be read, by text keys
    static bool requireGameFunc(int kGameFuncType);              // false: it isn't open yet, and the player is told why

    // Makes a module that this one adds to itself: a row, a card, a page.
    template <class T>
    requires requires { T::module; }
    static typename T::Control* create(const T& argument) {
        return static_cast<typename T::Control*>(create(T::module, Argument(argument)));
    }
    static ModuleControl* create(const std::string& module, const Argument& argument = {});

    // Unless the module closes before. The same line of code begins its wait anew when it runs again.
    template <class Lambda>
    void after(float seconds, Lambda callback) {
        wait(seconds, std::move(callback), &typeMark<Lambda>);
    }
    static void everySecond(ui::Node* label, std::function<void()> callback);  // now, and each second while the label is in the scene

    // Puts a node into a holder, in place of the one that was put there before.
    template <class T>
    static T* refill(ui::Node* holder, T* node) {
        putInto(holder, node);
        return node;
    }
    static void removeNode(const ui::Weak<ui::Node>& node);  // if it still exists

    // Asks the rule twice a second while the widget is in the scene. So it only reads: what the server must be asked is asked once.
    void dot(ui::Node* widget, std::function<bool()> rule);        // puts a red dot on the widget while the rule holds
    void showWhile(ui::Node* widget, std::function<bool()> rule);  // shows the widget itself, such as a `hidden` dot of the layout text

private:
    friend ModuleControl;
    void wait(float seconds, std::function<void()> callback, const void* line);
    static void putInto(ui::Node* holder, ui::Node* node);
    void listen(SignalKey key, ui::Ref<Slot> slot) override;
    void beginFilling(const Argument& argument) { ++turn, fill(argument); }
    void startListening();
    void pauseListening();

    struct Heard {
        SignalKey key;
        ui::Ref<Slot> slot;
        int since;  // which turn
    };
    std::vector<Heard> heard;
    int turn = 0;  // how often the module has been filled or has entered the scene
    bool listening = false;
    ModuleControl* control = nullptr;
};
