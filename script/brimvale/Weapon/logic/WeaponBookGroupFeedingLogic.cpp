#include <map>
#include <set>
#include <tuple>

#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "WeaponBookGroupMainIN.ui.h"
#include "base/TagEnum.h"
#include "engine/scene/Action.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"

class WeaponBookGroupFeedingLogic : public WeaponBookGroupFeedingBase {
    using Icon = WeaponBookGroupFragment::Control;
    using Kind = std::tuple<int, int, bool>;  // the place in the bag, what lies there, and whether it is in use
    std::map<int, int> left;                  // how many are in the icons, by their places in the bag
    std::set<int> ignoreList;                 // kinds in use that the player agrees to feed
    std::vector<Kind> shown;
    std::map<int, ui::Weak<Icon>> icons;  // by place

    void setView() override {
        on(g_signal_bagChanged, [this] {
            if (arg.atlas && !arg.atlas->isFeeding()) updateView();  // what is being fed waits for its answer
        });
    }
    void updateView() override {
        auto fragments = arg.atlas->getFragments();
        std::vector<Kind> now;
        left.clear();
        for (const auto& [item, isInUse] : fragments) {
            now.emplace_back(item.index, item.templateId, isInUse);
            left[item.index] = item.count;
        }
        // A new list would take the icon away from a finger that lies on it.
        if (std::exchange(shown, now) != now) return fill(std::move(fragments));
        for (const auto& fragment : fragments)
            if (const auto& icon = icons[fragment.item.index]) icon->update(argumentOf(fragment));
    }
    static WeaponBookGroupFragment argumentOf(const AtlasFragment& fragment) {
        return {fragment.item.templateId, fragment.item.count, fragment.isInUse};
    }

    void fill(std::vector<AtlasFragment> fragments) {
        icons.clear();
        asynLoadListView(view->ListView_1, std::move(fragments), [this](const AtlasFragment& fragment) {
            auto* icon = create(argumentOf(fragment));
            icons[fragment.item.index] = icon;
            addLongTouchEventListener(icon->Panel_touch, {.onLongClick = [=, this] { hold(*icon, fragment); },
                                                          .onClick = [=, this] { tap(*icon, fragment); },
                                                          .onLongClickEnd = [this] { godWeaponEatFragment(); },
                                                          .interval = 0.15f});
            return icon;
        });
    }

    void tap(Icon& icon, const AtlasFragment& fragment) {
        if (!arg.atlas->isActive()) return alert("WeaponBookGroupMainINLogic1");
        if (arg.atlas->isCurFullLevel()) return alert("WeaponBookGroupMainINLogic2");
        const auto feedIt = [this, fragment](Icon& from) { feed(from, fragment, [this] { godWeaponEatFragment(); }); };
        if (isAllowed(fragment)) return feedIt(icon);
        ask(fragment, [feedIt, from = ui::Weak<Icon>(&icon)] {
            if (from) feedIt(*from.get());
        });
    }
    void hold(Icon& icon, const AtlasFragment& fragment) {
        if (!arg.atlas->isActive() || arg.atlas->isCurFullLevel()) return;
        if (isAllowed(fragment)) return feed(icon, fragment, [] {});
        ask(fragment, [] {});
    }

    bool isAllowed(const AtlasFragment& fragment) const { return !fragment.isInUse || ignoreList.contains(fragment.item.templateId); }
    void ask(const AtlasFragment& fragment, std::function<void()> goOn) {
        if (l_command->isOpen({"Globalyesorno"})) return;
        open(Globalyesorno{.dis = l_lang->getText("WeaponBookGroupMainINLogic0"),
                           .callback = [this, kind = fragment.item.templateId, page = ui::Weak<ui::Node>(view), goOn = std::move(goOn)] {
                               if (!page) return;
                               ignoreList.insert(kind);
                               goOn();
                           }});
    }

    void feed(Icon& icon, const AtlasFragment& fragment, std::function<void()> arrived) {
        if (left[fragment.item.index] <= 0) return;
        --left[fragment.item.index];
        icon.Item_1->logic->addCount(-1);
        arg.atlas->feed(fragment.item);
        arg.onFed();
        playAction(icon, fragment.item.templateId, std::move(arrived));
    }

    // It flies into the hall.
    void playAction(const Icon& icon, int fragment, std::function<void()> arrived) {
        auto* copy = view->addChild(create(Item{.type = TagEnum::ITEM, .id = fragment, .isshowcount = false, .isshowdetail = false}), 10);
        copy->setAnchorPoint({0.5f, 0.5f});
        copy->setPosition(placeOf(icon));
        copy->setScale(0);
        auto grow = ui::sequence(ui::scaleTo(0.1f, 1), ui::scaleTo(0.3f, 0.3f));
        copy->run(ui::sequence(ui::together(ui::moveTo(0.4f, arg.hall ? placeOf(*arg.hall.get()) : ui::Vec2()), std::move(grow)),
                               ui::call(std::move(arrived)), ui::removeSelf()));
    }
    ui::Vec2 placeOf(const ui::Node& node) const {
        const ui::Size size = node.getContentSize();
        return view->convertFromScreen(node.convertToScreen({size.width / 2, size.height / 2}));
    }

    void godWeaponEatFragment() override {
        if (!arg.atlas->isActive()) return alert("WeaponBookGroupMainINLogic1");
        if (!arg.atlas->isFeeding()) return;
        if (arg.atlas->isCurFullLevel()) alert("WeaponBookGroupMainINLogic2");
        if (arg.atlas->send()) return;
        arg.atlas->refresh();
        updateView();
        arg.onFed();
    }
};
LOGIC(WeaponBookGroupFeeding)

class WeaponBookGroupFragmentLogic : public WeaponBookGroupFragmentBase {
    void updateView() override {
        view->Item_1->update({.type = TagEnum::ITEM, .id = arg.templateId, .count = arg.count, .isshowdetail = false});
        view->Image_used->setVisible(arg.isInUse);
    }
};
LOGIC(WeaponBookGroupFragment)
