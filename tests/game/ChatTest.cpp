/*
 * Drives the chat screen from both ends: messages are received as if from the server, and taps and
 * texts come from the player. The ChatTest cases run against single messages and check the lines
 * shown and the requests sent. The PracticeTest cases talk to a practice server and wait with
 * comes() until an answer has had its effect. Time has to be advanced after input, before the
 * screen is read or its button is tapped.
 */
#include "ChatMainView.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/enum/kChatScope.h"
#include "brimvale/homemain/model/House.h"
#include "network/chat.h"
#include "profile/Profile.h"
#include "profile/Profile_Cwar.h"
#include "profile/Profile_Role.h"

namespace {

// The screen is opened by a member initializer, after the GameTest base has been built and before
// the test body runs.
struct ChatTest : GameTest {
    ChatMainViewControl* chat = open(ChatMainView{});
    void hear(int scope, int64_t from, const std::string& words) {
        receive(GCChatMsgMessage{.content = words, .scope = scope, .fromRole = {.charId = from, .name = "Somebody"}});
        advance(0.5f);
    }
    // Reads the cells of the list rather than the stored messages, so it sees only the scope on
    // display.
    std::vector<std::string> shown() const {
        std::vector<std::string> lines;
        for (auto* line : cells<ChatCell>(chat)) lines.push_back(line->Text_words->getString());
        return lines;
    }
    using Lines = std::vector<std::string>;
};

TEST_F(ChatTest, EachCircleHasItsOwnLines) {
    receive(GCCacheChatsMessage{.scope = kChatScope::EVERYBODY, .chatInfos = {{.content = "old"}}});
    hear(kChatScope::EVERYBODY, 7, "new");
    hear(kChatScope::COUNTRY, 8, "for the country");
    // The line for the country came in while another scope was on display. It is left out here but
    // must be kept, as it appears after the change of scope.
    EXPECT_EQ(shown(), (Lines{"old", "new"}));

    emit(g_signal_ChangeScope, kChatScope::COUNTRY);
    advance(0.5f);
    EXPECT_EQ(shown(), Lines{"for the country"});
    emit(g_signal_ClearCountryScope);
    advance(0.5f);
    EXPECT_EQ(shown(), Lines{});

    emit(g_signal_ChangeScope, kChatScope::EVERYBODY);
    // Lines already shown go as well: "new" came from 7 and disappears, while "old" was cached
    // without that sender.
    receive(GCChatBlackListAddResultMessage{{.charId = 7}});
    advance(0.5f);
    EXPECT_EQ(shown(), Lines{"old"}) << "who is blocked isn't heard";
}

TEST_F(ChatTest, AWhisperNeedsSomebodyToHearIt) {
    // The fourth tab is the one for whispers, which need a name besides the words.
    tap(cells<GlobalTab>(chat).at(3)->Button_1);
    chat->Field_words->setString("psst");
    advance(0.5f);
    tap(chat->Btn_say);
    EXPECT_FALSE(floatingText().empty());
    chat->Field_name->setString("Maud");
    tap(chat->Btn_say);
    EXPECT_TRUE(sent(CG_REQUEST_CHAT_PLAYER_INFO{"Maud"}));
    // An id of 0 means that nobody was found. The words stay in their field, so the player can
    // correct the name without typing them again.
    receive(GCChatPlayerInfoResultMessage{.findRoleUUID = 0});
    EXPECT_EQ(chat->Field_words->getString(), "psst");
}

TEST_F(ChatTest, AWhisperIsHeardByOneAlone) {
    tap(cells<GlobalTab>(chat).at(3)->Button_1);
    chat->Field_name->setString("Maud");
    chat->Field_words->setString("psst");
    advance(0.5f);
    tap(chat->Btn_say);
    // The scope changes between the question for Maud's id and the answer. The whisper must still
    // go out as PRIVATE, with the words and name from the moment of the tap.
    emit(g_signal_ChangeScope, kChatScope::EVERYBODY);
    const GCChatPlayerInfoResultMessage maud{.findRoleUUID = 7, .findRoleName = "Maud"};
    receive(maud);
    const auto whisper =
        CG_CHAT_MSG{false, "psst", "Maud", 7, l_profile->role->getName(), l_profile->role->getRoleUUID(), kChatScope::PRIVATE, ""};
    EXPECT_TRUE(sent(whisper));
    // A second answer finds no whisper waiting. The check relies on sent() not counting again the
    // message it has found above.
    receive(maud);
    EXPECT_FALSE(sent(whisper)) << "once is enough";
}

TEST_F(ChatTest, WordsAreShownAsTheyWereWritten) {
    // Markup, a format sign and # are all in the words, and the cell must give them back
    // unchanged. The length forces a second line.
    const std::string words = "[color=ff0000]Red[/color] %s #1 and so on and on, until there is no more room in the first line of them all";
    hear(kChatScope::EVERYBODY, 7, words);
    EXPECT_EQ(shown(), Lines{words});
    const auto* line = cells<ChatCell>(chat).at(0);
    // A bubble that had grown without its cell would reach below the cell's lower edge, at a
    // negative y.
    EXPECT_GE(line->Img_bubble->getBoundingBox().y, 0) << "a long line has room";
}

TEST_F(ChatTest, WhoReadsOldLinesIsNotDisturbed) {
    auto* list = chat->ListView_lines;
    // Twelve lines make the list higher than its window. Otherwise there would be nothing to
    // scroll, and top and bottom would be the same.
    for (int line = 0; line < 12; ++line) hear(kChatScope::EVERYBODY, 7, "...");
    EXPECT_EQ(list->getContentOffset().y, 0) << "the newest line is seen";
    list->jumpToTop();
    hear(kChatScope::EVERYBODY, 7, "new");
    // Offset 0 is the bottom, and further up it is negative. A line from somebody else leaves the
    // reader there, while one with the player's own id brings the list back to 0.
    EXPECT_LT(list->getContentOffset().y, -100);
    receive(GCChatMsgMessage{.content = "mine", .scope = kChatScope::EVERYBODY, .fromRole = {.charId = l_profile->role->getRoleUUID()}});
    advance(0.5f);
    EXPECT_EQ(list->getContentOffset().y, 0);
}

TEST_F(PracticeTest, PlayersTalk) {
    enter();
    showScene();
    houseOf("ChatMainView")->enter();
    auto* chat = opened<ChatMainView>();
    const auto says = [&](const std::string& words) {
        for (auto* line : cells<ChatCell>(chat))
            if (line->Text_words->getString() == words) return true;
        return false;
    };
    // The first lines have to arrive before anything is said. Going on without them would make the
    // later waits unclear, so the test stops here.
    ASSERT_TRUE(comes([&] { return !cells<ChatCell>(chat).empty(); })) << practice.log();
    chat->Field_words->setString("Good evening");
    press(chat->Btn_say);
    EXPECT_TRUE(comes([&] { return says("Good evening"); })) << practice.log();
    EXPECT_EQ(chat->Field_words->getString(), "");

    tap(cells<GlobalTab>(chat).at(3)->Button_1);
    chat->Field_name->setString("Maud Hollis");
    chat->Field_words->setString("Tea?");
    advance(0.5f);
    press(chat->Btn_say);
    EXPECT_TRUE(comes([&] { return cells<ChatCell>(chat).size() == 2; })) << practice.log();
    EXPECT_TRUE(says("Tea?"));

    GameTest::open(ChatMainView{});
    // The screen may not be there yet while comes() asks, so the pointer is tested before its
    // cells are read.
    EXPECT_TRUE(comes([&] { return opened<ChatMainView>() && !cells<ChatCell>(opened<ChatMainView>()).empty(); }))
        << "it is still there later";
}

TEST_F(PracticeTest, WhatWasSaidWhileTheConnectionWasLostIsHeardLater) {
    enter();
    // The order must be given before the screen opens, so that the connection breaks on the cached
    // lines. Agreeing to the dialog must then fill the same screen, without opening it again.
    practice.obey("cut GC_CACHE_CHATS");
    auto* chat = GameTest::open(ChatMainView{});
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return !cells<ChatCell>(chat).empty(); })) << practice.log();
}

}  // namespace
