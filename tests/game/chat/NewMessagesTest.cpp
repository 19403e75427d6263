/*
 * Answers the commands that ask for new messages with made-up server replies, and checks what the
 * chat service would be told of them. A test writes channels as JSON; tell() puts them into a
 * reply, delivers the command and splits its summary into one text per channel. The messages
 * themselves land in the chat, the room list or the batches of the mail service, where the tests
 * look for them afterwards.
 */
#include "game/base/text/Strings.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/NewMessagesCommands.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/models/mail/MailTypes.h"
#include "tests/game/chat/SlowService.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Texts = std::vector<std::string>;

// Channels of a reply, as the server sends them
constexpr auto country =
    R"({"type": 0, "id": "k1", "firstSeqId": "1", "lastSeqId": "9", "msg": [{"seqId": 9, "msg": "new"}, {"seqId": 8, "msg": "old"}]})";
constexpr auto room = R"({"type": 3, "id": "r1", "members": [{"uid": "7"}], "msg": [{"seqId": 1}]})";

// The seconds get three zeros appended, since createTime counts milliseconds: {Moderator, 2} is
// sent as 2000 and told as 2 again. A doubled brace is how fmt writes a single one.
std::string systemMails(std::initializer_list<std::pair<int, int>> typesAndSeconds) {
    Texts mails;
    for (auto [type, second] : typesAndSeconds)
        mails.push_back(fmt::format(R"({{"type": {}, "createTime": {}000}})", type, second));
    return fmt::format(R"({{"type": 4, "msg": [{}]}})", fmt::join(mails, ", "));
}

/// The chat service asks for all that is new. It is told of each channel "kind|name|first|last", with -1 for what is not known.
class NewMessagesTest : public MailFixture {
protected:
    NewMessagesTest() { mailService().setIsNewMailListEnable(true); }

    /// What it is told of a reply with these channels.
    Texts tell(GetNewMsgCommand* command, const Texts& channels) {
        // Keeps the command alive past its delivery, because the summary is read from it
        // afterwards.
        CCSafeObject<GetNewMsgCommand> kept = command;
        answerWith(command->getCommand(), fmt::format(R"({{"rooms": [{}]}})", fmt::join(channels, ", ")));
        deliver(command);
        return CCCommonUtils::splitString(kept->summary(), ",");
    }
    Texts tellWithMails(const Texts& channels) { return tell(new GetNewMailMsgCommand("", ""), channels); }

    SlowService service;
};

TEST_F(NewMessagesTest, LinesOfTheChatAreKeptInTheirOrder) {
    // Emptied first, so that what is found below can come from this reply alone. The reply has 9
    // before 8, yet the older line must end up in front.
    chat().m_countryMsgs.clear();
    chat().m_lastCountryMsg = {};
    EXPECT_THAT(tell(new GetNewMsgCommand("k1|8,broken"), {country}), ElementsAre("0|k1|1|9"));
    EXPECT_EQ(chat().m_countryMsgs.front().msg, "old");
    EXPECT_EQ(chat().m_lastCountryMsg.msg, "new");
}

TEST_F(NewMessagesTest, ARoomIsAddedToThoseOfThePlayer) {
    // The same reply comes twice, and the second must not list the room again.
    for (int times = 0; times < 2; ++times) {
        EXPECT_THAT(tell(new GetNewMsgCommand(""), {room}), ElementsAre("3|r1|-1|-1"));
        EXPECT_GT(posted.count(News::mailsChanged), 0) << "the open mailbox shows the room's line";
        EXPECT_EQ(chatRooms().getChatRoomIdArray()->size(), 1u);
        EXPECT_EQ(chatRooms().getChatRoomIdArray()->text(0), "r1");
    }
}

TEST_F(NewMessagesTest, AModeratorsMessagesAreAConversationOfTheirOwn) {
    constexpr auto conversation = R"({"type": 2, "msg": [{"type": 1, "fromUid": "7", "chats": [
        {"uid": "a", "type": 1, "createTime": 8000}, {"uid": "b", "type": 1, "createTime": 6000},
        {"uid": "c", "type": 24, "createTime": 7000}]}]})";
    // The chats part into two channels: a and b, of seconds 8 and 6, give "7" with first 6, while
    // c, of type 24, gives "7@mod" with first 7.
    EXPECT_THAT(tellWithMails({conversation}), ElementsAre("2|7|6|-1|7@mod|7|-1"));
    EXPECT_THAT(sizesOf(mailService().mailMsgBatches), ElementsAre(2, 1));
}

TEST_F(NewMessagesTest, EachFolderIsToldOnceWithItsEarliestMail) {
    player().gmFlag = 2;  // a moderator
    using namespace MailType;
    // The earliest is sought within one channel: Moderator has 2 and 1 and is told with 1.
    // ResourceHelpFolder has been told with 4 by then, so its mail of second 1 in the next channel
    // changes nothing, though it still lies in the second batch.
    EXPECT_THAT(tellWithMails({systemMails({{ResourceHelpFolder, 4}, {Moderator, 2}, {Moderator, 1}}),
                               systemMails({{ResourceFolder, 3}, {ResourceHelpFolder, 1}})}),
                ElementsAre("4|mod|1|-1", "4|resourcehelp|4|-1", "4|resource|3|-1"));
    EXPECT_THAT(sizesOf(mailService().mailDataBatches), ElementsAre(3, 2));
}

TEST_F(NewMessagesTest, WhoAsksOnlyForTheChatGetsNoMails) {
    EXPECT_THAT(tell(new GetNewMsgCommand(""), {systemMails({{MailType::Notice, 1}})}), IsEmpty());
    EXPECT_TRUE(mailService().mailDataBatches->empty());
}

}  // namespace
