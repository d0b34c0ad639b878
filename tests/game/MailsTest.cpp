#include "GameTest.h"
#include "base/Services.h"
#include "network/chat.h"
#include "profile/Profile.h"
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
