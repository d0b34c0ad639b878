#pragma once

#include <memory>
#include <span>
#include <vector>

#include "mvc/framework/BaseControl.h"
#include "mvc/framework/BaseLogic.h"

namespace ui {
class Layout;
struct LayoutItem;
}  // namespace ui

// The control of every module that a layout text describes: builds the layout, ties widgets and handlers to the logic, and
// drives the logic's hooks and those of the modules inside it. The build derives <Name>Control from it.
class ModuleControl : public BaseControl {
public:
    static ModuleControl* create(const std::string& module);  // still wants init()
    static Argument sampleOf(const std::string& module);      // something to show in tests and pictures

    // Shows this argument from now on, also when the module comes back into the scene.
    void update(const Argument& argument = {});

    // After a lost connection: asks the server for all that is shown, and shows it anew.
    void askAgain();

    // What the layout text says with "is": the same calls for all modules that a host treats alike. Null for others.
    template <class Calls>
    Calls* calls() {
        return dynamic_cast<Calls*>(logic.get());
    }

    void createView(const Argument& argument) override;
    void onEnterTransitionFinish() override;
    void addCallBack() override { logic->addCallBack(); }
    void requestMsg() override { logic->requestMsg(); }
    void reset() override { logic->reset(); }
    void addSlot() override;
    void removeSlot() override;
    void destoryModule() override;
    void show(const Argument& argument) override;
    void hide() override;

protected:
    using Names = std::span<const char* const>;
    ModuleControl(const std::string& module, BaseLogic* l);

    // The generated class: the names of its fields, what puts a widget into one, what calls the handler of one, and itself.
    virtual Names fieldNames() const { return {}; }
    virtual void bind(int /*field*/, ui::Node*) {}
    virtual void tapped(int /*field*/) {}
    virtual void* as(std::string_view /*name*/) { return nullptr; }
    static void* part(ui::Node* node, std::string_view name);  // a module inside this one, for those who only know its class by name

private:
    void fill();
    void added(ui::Widget& widget, const ui::LayoutItem& item);
    bool isClosing() const;
    void end();

    ui::Layout* const layout;
    std::unique_ptr<BaseLogic> logic;
    Argument argu;                               // until the logic has it
    std::vector<ui::Weak<ModuleControl>> parts;  // the modules inside this one
    bool closing = false;
};
