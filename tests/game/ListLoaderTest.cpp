#include <map>

#include "GameTest.h"
#include "QuestRow.ui.h"
#include "base/Services.h"
#include "engine/layout/Box.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"

namespace {

class ListLoader : public GameTest {
protected:
    ListLoader() { list = ui::director().runningScene()->addChild(new ui::ListView({100, 300})); }

    void fill(std::vector<int> values, ListLoading how = {}) {
        asynLoadListView(
            list, std::move(values),
            [](int value, int) {
                auto* item = new ui::Widget;
                item->setTag(value);
                item->setContentSize({100, 100});
                return item;
            },
            std::move(how));
    }
    size_t shown() const { return list->getItems().size(); }

    ui::ListView* list;
};

TEST_F(ListLoader, FillsTheTopListAtOnceAndOthersLittleByLittle) {
    int done = 0;
    const ListLoading slow{.slow = true, .onDone = [&] { ++done; }};
    fill({7, 8, 9, 10, 11});
    EXPECT_EQ(shown(), 5u);
    EXPECT_EQ(list->getItems().back()->getTag(), 11);
    fill({1, 2, 3, 4, 5}, slow);
    EXPECT_EQ(shown(), 3u);
    advance(1 / 60.f);
    EXPECT_EQ(shown(), 4u);
    advance(1);
    EXPECT_EQ(done, 1);

    open("Trial");
    l_command->pushModule("Trial");
    fill({1, 2, 3, 4, 5});
    advance(4);
    EXPECT_EQ(shown(), 3u);
    advance(1.1f);
    EXPECT_EQ(shown(), 4u);
    l_command->destoryModule("Trial");
    advance(1 / 60.f);
    EXPECT_EQ(shown(), 5u);
}

TEST_F(ListLoader, PutsSeveralSideBySide) {
    fill({1, 2, 3}, {.columns = 2});
    ASSERT_EQ(shown(), 2u);
    const auto &first = list->getItems()[0]->getChildren(), &last = list->getItems()[1]->getChildren();
    EXPECT_EQ(first.size(), 2u);
    EXPECT_EQ(last.at(0)->getTag(), 3);
    EXPECT_EQ(last.at(0)->getPosition(), first.at(0)->getPosition());
}

TEST_F(ListLoader, KeepsThePlaceWhateverInterruptsIt) {
    fill({1, 2, 3, 4, 5, 6});
    EXPECT_EQ(list->getContentOffset().y, -300) << "a new list begins at its top";
    list->setContentOffset({0, -200});
    fill({1, 2, 3, 4, 5, 6}, {.slow = true});
    fill({});
    EXPECT_EQ(shown(), 0u);
    fill({1, 2, 3, 4, 5, 6, 7});
    EXPECT_EQ(list->getContentOffset().y, -300);
}

TEST_F(ListLoader, GivesTheEntriesOfAnyData) {
    std::string seen;
    asynLoadListView(list, std::map<int, std::string>{{2, "b"}, {1, "a"}}, [&](const auto& entry, int index) -> ui::Node* {
        seen += std::to_string(index) + entry.second;
        return nullptr;
    });
    EXPECT_EQ(seen, "0a1b");
}

TEST_F(ListLoader, RowsAreAsWideAsTheirList) {
    for (const auto& [width, row] : {std::pair(912, 900), {1152, 1140}, {700, 688}}) {
        auto* wide = ui::director().runningScene()->addChild(new ui::ListView({static_cast<float>(width), 300}));
        asynLoadListView(wide, std::vector{1}, [](int) {
            auto* quest = ModuleControl::create(QuestRow::module);
            quest->init(QuestRow{.text = "Win", .need = 1});
            return quest;
        });
        EXPECT_EQ(wide->getItems().front()->getContentSize().width, row) << width;
    }
}

TEST_F(ListLoader, PaperEndsBelowAShortList) {
    auto* sheet = ui::director().runningScene()->addChild(new ui::ImageView("image/ui/common/sheet.png"));
    sheet->setContentSize({100, 600});
    auto* rows = sheet->addChild(new ui::Panel);
    rows->setName("Rows");
    rows->setContentSize({100, 600});
    list->removeFromParent();
    list = rows->addChild(new ui::ListView({100, 600}));
    for (const auto& [count, height] : {std::pair(2, 216.f), {5, 0.f}, {1, 116.f}, {0, 0.f}}) {
        fill(std::vector<int>(static_cast<size_t>(count)));
        const ui::Node* paper = sheet->getChildren().back().get();
        EXPECT_EQ(paper->isVisible() ? paper->getContentSize().height : 0, height) << count;
    }
}

TEST_F(ListLoader, ADialogIsAsHighAsItsRows) {
    auto* sheet = ui::director().runningScene()->addChild(new ui::ImageView("image/ui/common/panel.png"));
    sheet->setName("Sheet");
    auto* column = sheet->addChild(new ui::Box(ui::Box::column));
    list->removeFromParent();
    list = column->addChild(new ui::ListView({100, 300}));
    for (const auto& [count, height] : {std::pair(2, 200.f), {5, 300.f}, {1, 100.f}, {0, 220.f}, {3, 300.f}}) {
        fill(std::vector<int>(static_cast<size_t>(count)));
        EXPECT_EQ(column->getContentSize().height, height) << count;
    }
}

}  // namespace
