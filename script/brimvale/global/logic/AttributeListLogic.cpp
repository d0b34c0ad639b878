#include <algorithm>

#include "AttributeList.ui.h"
#include "base/theme/Palette.h"

class AttributeListLogic : public AttributeListBase {
    float width = 0;

    void setView() override { width = view->getContentSize().width; }

    void updateView() override {
        view->Column_lines->removeAllChildren();
        for (const AttributeLine& line : arg.now) add(line, &line, find(arg.next, line));
        for (const AttributeLine& line : arg.next)
            if (!find(arg.now, line)) addNew(line);
        view->setContentSize(view->Column_lines->getContentSize());
    }
    void addNew(const AttributeLine& next) {
        AttributeLine nothing = next;
        nothing.value = 0;
        add(next, &nothing, &next);
    }
    void add(const AttributeLine& line, const AttributeLine* now, const AttributeLine* next) {
        view->Column_lines->addChild(
            create(AttributeListCell{width, line.name, now->valuestr(), next ? next->valuestr() : "", next && next->value > now->value}));
    }
    static const AttributeLine* find(const std::vector<AttributeLine>& lines, const AttributeLine& same) {
        const auto found = std::ranges::find_if(lines, [&](const AttributeLine& line) {
            return line.order == same.order && line.symbol == same.symbol && line.name == same.name;
        });
        return found == lines.end() ? nullptr : &*found;
    }
};
LOGIC(AttributeList)

class AttributeListCellLogic : public AttributeListCellBase {
    void updateView() override {
        const float height = view->getContentSize().height;
        view->setContentSize({arg.width, height});
        view->Row_line->setContentSize({arg.width, height});
        view->Text_name->setString(arg.name);
        view->Text_now->setString(arg.now);
        view->Img_next->setVisible(!arg.next.empty());
        view->Text_next->setVisible(!arg.next.empty());
        view->Text_next->setString(arg.next);
        view->Text_next->setTextColor(arg.grows ? palette::green : palette::white);
    }
};
LOGIC(AttributeListCell)
