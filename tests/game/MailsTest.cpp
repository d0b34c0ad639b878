#include "GameTest.h"
#include "base/Services.h"
#include "network/chat.h"
#include "profile/Profile.h"
#include "profile/Profile_Mails.h"

class MailsTest : public GameTest {
protected:
    const Profile_Mails& mails = *l_profile->mails;
};

static std::string from(const std::string& sender) { return R"({"sender":")" + sender + "\"}"; }

TEST_F(MailsTest, MailsAreFiledByTypeAndGoWhenTheirSenderIsBlackListed) {
    receive(GCMailListMessage{{
        {.uuid = "a", .mailType = 0},
        {.uuid = "b", .mailType = 2, .extraInfo = from("ab12")},
        {.uuid = "c", .mailType = 2, .extraInfo = from("000000000000AB12")},
        {.uuid = "d", .mailType = 2, .extraInfo = "no JSON"},
        {.uuid = "e", .mailType = 4},
    }});
    EXPECT_TRUE(mails.isInited());
    EXPECT_EQ(mails.sysList().size(), 1);
    EXPECT_EQ(mails.friendList().size(), 3);
    EXPECT_EQ(mails.getMailList().size(), 5);

    receive(GCChatBlackListAddResultMessage{{.charId = 0xAB12}});
    ASSERT_EQ(mails.friendList().size(), 1);
    EXPECT_EQ(mails.friendList()[0]->uuid, "d");

    receive(GCMailUpdateMessage{{.uuid = "f"}});
    EXPECT_EQ(mails.sysList().size(), 2);

    l_profile->clear();
    EXPECT_TRUE(mails.getMailList().empty());
    EXPECT_FALSE(mails.isInited());
}
