#include "FriendRecommend.ui.h"
#include "GlobalTab.ui.h"
#include "MailsMain.ui.h"
#include "MailsSend.ui.h"
#include "Mailstxt.ui.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/command/Command.h"
#include "network/chat.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Mails.h"

class MailsTest : public GameTest {
protected:
    const Profile_Mails& mails = *l_profile->mails;
};

static std::string from(const std::string& sender) { return R"({"sender": ")" + sender + "\"}"; }

TEST_F(MailsTest, MailsAreFiledByTypeAndGoWhenTheirSenderIsBlackListed) {
    receive(GCMailUpdateMessage{{.uuid = "old"}});
    receive(GCMailListMessage{{
        {.uuid = "a", .mailType = 0},
        {.uuid = "b", .mailType = 2, .extraInfo = from("ab12")},
        {.uuid = "c", .mailType = 2, .extraInfo = from("000000000000AB12")},
        {.uuid = "d", .mailType = 2, .extraInfo = "no JSON"},
        {.uuid = "e", .mailType = 4},
    }});
    EXPECT_EQ(mails.getMailList().size(), 5) << "the list is whole: what it lacks is gone";
    EXPECT_FALSE(isOpen("MailsMain")) << "who has closed it meanwhile does something else";
    EXPECT_EQ(mails.sysList().size(), 1);
    EXPECT_EQ(mails.friendList().size(), 3);

    receive(GCChatBlackListAddResultMessage{{.charId = 0xAB12}});
    ASSERT_EQ(mails.friendList().size(), 1);
    EXPECT_EQ(mails.friendList()[0].uuid, "d");

    l_profile->clear();
    EXPECT_TRUE(mails.getMailList().empty());
    EXPECT_FALSE(mails.isInited());
}

TEST_F(MailsTest, AMailHasItsOwnTextsOrSomeOfOurs) {
    const auto plain = mails.getContentTbl({.rawMail = {"Hello", "Rosalind", "How are you?"}});
    EXPECT_EQ(plain.title + plain.name + plain.content + plain.level, "HelloRosalindHow are you?");

    const LangBuilder title{.langs = {2000000001, 7}, .extraInfo = R"({"7": "Ten per cent"})"}, unknown{.langs = {1}};
    const auto built = mails.getContentTbl({.mailLanguageType = 1, .sysMail = {title, unknown}});
    EXPECT_EQ(built.title, "Ten per cent");
    EXPECT_EQ(built.content, "") << "rather no text than its number";
}

TEST_F(MailsTest, ALetterIsReadAndAnswered) {
    auto* screen = open(MailsMain{});
    EXPECT_TRUE(sent(CG_OPEN_MAIL_PANEL{}));
    receive(GCMailListMessage{{{.mailType = 2, .rawMail = {"Old", "Abel", "Hm.", "9"}, .createTime = 5},
                               {.mailType = 2, .rawMail = {"Tea", "Maud", "At four?", "42"}, .createTime = 7}}});
    EXPECT_EQ(opened<MailsMain>(), screen) << "it isn't built anew under the player's finger";
    advance(0.5f);
    tap(cells<MailsCell>(screen).at(0)->Panel_mail);  // on the page where the newest letter is
    auto* letter = opened<Mailstxt>();
    EXPECT_EQ(letter->Text_words->getString(), "At four?") << "the newest stands first";
    EXPECT_FALSE(letter->Btn_go->isVisible());

    advance(0.5f);
    tap(letter->Btn_answer);
    auto* answer = opened<MailsSend>();
    EXPECT_EQ(answer->Field_name->getString(), "Maud");
    answer->Field_words->setString("With pleasure");
    advance(0.5f);
    tap(answer->Btn_send);
    EXPECT_TRUE(sent(CG_SEND_MAIL{"With pleasure", "Maud"}));
    receive(GCFailedMsgMessage{});
    advance(2);
    ASSERT_TRUE(isOpen("MailsSend")) << "what he has written isn't lost";
    tap(answer->Btn_send);
    EXPECT_TRUE(sent(CG_SEND_MAIL{"With pleasure", "Maud"}));
    advance(2);
    EXPECT_FALSE(isOpen("MailsSend"));
}

TEST_F(MailsTest, ALetterThatIsRefusedLateStandsInTheNextOne) {
    auto* screen = open(MailsMain{});
    const auto write = [&] {
        advance(0.5f);
        press(screen->Btn_write);
        advance(0.5f);
        return opened<MailsSend>();
    };
    const auto send = [&](float later) {
        auto* letter = write();
        letter->Field_name->setString("Nobdy");
        letter->Field_words->setString("At four?");
        press(letter->Btn_send);
        advance(later);
        EXPECT_EQ(isOpen("MailsSend"), later < 1);
        receive(GCFailedMsgMessage{});
    };
    send(2);
    EXPECT_EQ(write()->Field_name->getString(), "Nobdy");
    EXPECT_EQ(opened<MailsSend>()->Field_words->getString(), "At four?");
    l_command->destoryModule("MailsSend");
    EXPECT_EQ(write()->Field_words->getString(), "") << "he didn't want it any more";
    l_command->destoryModule("MailsSend");
    send(0.5f);
    l_command->destoryModule("MailsSend");
    EXPECT_EQ(write()->Field_words->getString(), "") << "he has seen that one, and closed it";
    l_command->destoryModule("MailsSend");
    send(11);
    EXPECT_EQ(write()->Field_words->getString(), "") << "that was about something else";
}

TEST_F(MailsTest, LettersOfWhoIsBlockedStayAwayWhenTheListComesAnew) {
    receive(GCChatBlackListMessage{{{.charId = 0xAB12}}});
    auto* screen = open(MailsMain{});
    receive(GCMailListMessage{{{.mailType = 2, .rawMail = {"Buy this"}, .extraInfo = from("AB12")}, {.mailType = 2, .rawMail = {"Tea"}}}});
    advance(0.5f);
    ASSERT_EQ(cells<MailsCell>(screen).size(), 1);
    EXPECT_EQ(cells<MailsCell>(screen)[0]->Text_title->getString(), "Tea");
    tap(cells<GlobalTab>(screen).at(0)->Button_1);
    receive(GCMailListMessage{{{.mailType = 2, .rawMail = {"Tea"}}}});
    EXPECT_TRUE(cells<MailsCell>(screen).empty()) << "he looks at another page";
}

TEST_F(PracticeTest, LettersLeadOnAndAreAnswered) {
    enter();
    showScene();
    const auto& mails = *l_profile->mails;
    EXPECT_TRUE(houseOf("MailsMain")->hasNews());
    houseOf("MailsMain")->enter();
    ASSERT_TRUE(comes([&] { return mails.isInited(); })) << practice.log();
    EXPECT_FALSE(houseOf("MailsMain")->hasNews());

    GameTest::open(Mailstxt{mails.battleList().at(0)});
    advance(0.5f);
    tap(opened<Mailstxt>()->Btn_go);
    EXPECT_TRUE(comes([] { return !isOpen("Mailstxt"); }));

    const size_t count = mails.friendList().size();
    auto* letter = GameTest::open(MailsSend{"Maud Hollis"});
    letter->Field_words->setString("Thank you for the tea.");
    advance(0.5f);
    tap(letter->Btn_send);
    EXPECT_TRUE(comes([&] { return mails.friendList().size() == count + 1 && !isOpen("MailsSend"); })) << practice.log();
}

TEST_F(PracticeTest, NewFriendsAreFoundAmongTheLetters) {
    enter();
    showScene();
    const size_t count = l_profile->friend_->getFriendList().size();
    auto* screen = GameTest::open(MailsMain{});
    ASSERT_TRUE(comes([] { return l_profile->mails->isInited(); }));
    press(screen->Btn_friends);
    ASSERT_TRUE(comes([] { return isOpen("FriendRecommend"); })) << practice.log();
    auto* proposed = opened<FriendRecommend>();
    EXPECT_FALSE(proposed->Btn_others->isEnabled());
    advance(0.5f);
    auto* first = cells<FriendRecommendCell>(proposed).at(0);
    tap(first->Btn_ask);
    EXPECT_TRUE(comes([&] { return l_profile->friend_->getFriendList().size() == count + 1; })) << practice.log();
    EXPECT_TRUE(first->Img_friend->isVisible());
    EXPECT_TRUE(comes([&] { return proposed->Btn_others->isEnabled(); }));
    tap(proposed->Btn_others);
    EXPECT_TRUE(comes([&] { return opened<FriendRecommend>() && opened<FriendRecommend>() != proposed; })) << practice.log();
}
