/*
 * Turns server JSON into chat lines and those into the entries of the chat screen, and compares
 * the results with what players should read. A chat line goes through parseJsonDictionary into
 * ChatInfo; a conversation line needs a MailInfo for the partner and a MailDialogInfo for the
 * line. ChatMailInfo::create accepts either and works out the writer, channel, picture and VIP
 * text. The fixture makes Ada the player, so ownership depends on the uid "ada", and it puts small
 * tables behind item and text lookups. The block list is checked on its own at the end.
 */
#include "engine/system/Json.h"
#include "game/lord/UploadImageController.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/ui/pictures/VqUrlImageCache.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

constexpr auto groups = R"(<Group id="equipment"><ItemSpec id="1000203" name="sword" color="3"/></Group>)";
constexpr auto texts = "3000002=Herald\n115277=We beat {0}\nlost={0} beat us\nX000233=VIP 3\n";

class ChatInfoTest : public StateTest {
protected:
    ChatInfoTest() {
        player().uid = "ada";
        player().name = "Ada";
        // The zone of two hours makes moved times differ from server times, so a missing or
        // doubled shift shows up as 7200 seconds.
        state().setWorldTime(1'000'000, 2);
    }

    static ChatInfo chatFrom(std::string_view json) { return ChatInfo(parseJsonDictionary(json)); }

    TestTables tables{groups, texts};
};

TEST_F(ChatInfoTest, ShortKeysReplaceLongOnes) {
    // Where both keys of a pair are given, name wins over senderName, message over msg and abbr
    // over asn, which joins up as "Bea", "Hi", "B" and "g1".
    auto chat = chatFrom(
        R"({"senderUid":"bea","senderName":"Old","name":"Bea","msg":"m","message":"Hi","asn":"A","abbr":"B","senderPic":"g1",
                             "time":"5999","banTime":10000,"type":2})");
    EXPECT_EQ(chat.name + chat.msg + chat.asn + chat.headPic, "BeaHiBg1");
    // Milliseconds are cut, not rounded, so 5999 gives 5, and this time stays in server time. The
    // ban of 10000 ms becomes 10 s and is then moved by the zone to 7210.
    EXPECT_EQ(chat.time, 5);
    EXPECT_EQ(chat.banTime, state().changeTime(10));
    EXPECT_EQ(chat.msgType, 2);
    EXPECT_TRUE(chat.isNew);
    // This uid is also a key of the text table, and that text beats the name the sender gave.
    EXPECT_EQ(chatFrom(R"({"senderUid":"3000002","senderName":"Impostor"})").name, "Herald");
}

TEST_F(ChatInfoTest, ASharedBattleIsASentence) {
    // For post 4 the text under reportLang becomes the message, with {0} filled by the other side:
    // the defender for 115277, the attacker for "lost". An alliance tag goes before the name in
    // brackets. Post 5 keeps its own msg although a reportLang is present.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"post":4,"reportLang":"115277","reportAtt":"Ada","reportDef":"Bea"})", "We beat Bea"},
        {R"({"post":4,"reportLang":"115277","reportDef":"Bea","reportDefAbbr":"XYZ"})", "We beat (XYZ)Bea"},
        {R"({"post":4,"reportLang":"lost","reportAtt":"Cid","reportAttAbbr":"Q","reportDef":"Bea"})", "(Q)Cid beat us"},
        {R"({"post":5,"msg":"Look","reportLang":"lost"})", "Look"},
    };
    for (auto& [json, sentence] : cases) EXPECT_EQ(chatFrom(json).msg, sentence);
}

TEST_F(ChatInfoTest, TheAppsChatScreenGetsMessagesInItsForm) {
    auto* entry = ChatMailInfo::create(
        chatFrom(R"({"senderUid":"ada","senderPic":"0","vip":3,"type":2,"post":7,"equipId":1000203})"), false);
    EXPECT_TRUE(entry->isSelf);
    EXPECT_FALSE(entry->isNew);
    EXPECT_EQ(entry->headPic, "g044");
    EXPECT_EQ(entry->vipText, "VIP 3");
    EXPECT_EQ(entry->channel, 1);
    // The colour and name come from the item's row, parted by a bar.
    EXPECT_EQ(entry->msg, "3|sword");

    auto* unknown = ChatMailInfo::create(chatFrom(R"({"senderUid":"bea","type":1,"post":9,"equipId":5,"msg":"A bow"})"), true);
    // No row has the id 5, and this line of post 9 keeps the msg it came with.
    EXPECT_EQ(unknown->msg, "A bow");
    EXPECT_EQ(unknown->channel, -1);
    EXPECT_FALSE(unknown->isSelf);
}

TEST_F(ChatInfoTest, LinesOfConversationsNameTheirWriter) {
    auto* mail = MailInfo::create();
    mail->parse(parseJsonDictionary(R"({"type":1,"fromUid":"bea","fromName":"Bea","pic":"g007"})"));
    mail->chatRoomId = "room";
    struct Case {
        const char *json, *uid, *fromUid, *name, *vip;
        int post;
    };
    // Type 0, or a fromUid of "ada", makes the player the writer, while the entry's fromUid stays
    // the partner's. Type 24 clears it, and type 31 puts the room there and takes the name from
    // the line. The VIP level shows while vipEndTime is ahead of the clock, which stands near
    // 1'000'000 seconds: 9000000 still counts, 9 is over.
    const Case cases[] = {
        {R"({"type":0})", "ada", "bea", "Ada", "", ChatPost::Plain},
        {R"({"type":1,"fromUid":"ada","tipFlag":1})", "ada", "bea", "Ada", "", ChatPost::Notice},
        {R"({"type":1,"fromUid":"bea"})", "bea", "bea", "Bea", "", ChatPost::Plain},
        {R"({"type":24,"fromUid":"bea"})", "bea", "", "Bea", "", ChatPost::Moderator},
        {R"({"type":31,"fromUid":"cid","fromName":"Cid","vip":4,"vipEndTime":9000000})", "cid", "room", "Cid", "4",
         ChatPost::Plain},
        {R"({"type":31,"fromUid":"cid","fromName":"Cid","vip":4,"vipEndTime":9})", "cid", "room", "Cid", "", ChatPost::Plain},
    };
    for (auto& [json, uid, fromUid, name, vip, post] : cases) {
        SCOPED_TRACE(json);
        auto* line = MailDialogInfo::create();
        line->parse(parseJsonDictionary(json));
        auto* entry = ChatMailInfo::create(mail, line, true, 2);
        EXPECT_EQ(entry->uid, uid);
        EXPECT_EQ(entry->fromUid, fromUid);
        EXPECT_EQ(entry->name, name);
        EXPECT_EQ(entry->vipText, vip);
        EXPECT_EQ(entry->post, post);
        EXPECT_EQ(entry->isSelf, entry->uid == "ada");
        EXPECT_EQ(entry->channel, 2);
    }
}

TEST_F(ChatInfoTest, AnUploadedPictureIsUsedOnceItIsHere) {
    // The picture is looked for when an entry is created. The first entry finds no file but
    // already knows the path; after the file is written there, a second entry from the same chat
    // finds it.
    uploads().setUploadImageFlag(1);
    auto chat = chatFrom(R"({"senderUid":"bea","senderPicVer":3})");
    auto* entry = ChatMailInfo::create(chat, true);
    EXPECT_FALSE(entry->hasCustomHeadPic);
    ASSERT_NE(entry->customHeadPicPath, "");
    writeFile(entry->customHeadPicPath, "picture");
    EXPECT_TRUE(ChatMailInfo::create(chat, true)->hasCustomHeadPic);
    std::filesystem::remove(entry->customHeadPicPath);
    uploads().setUploadImageFlag(0);
}

TEST_F(ChatInfoTest, BlockedPlayersStandOnTheListOnce) {
    ChatShieldInfo blocked;
    blocked.limit = 2;
    // The second "bea" and the bare 5 add nothing, which leaves bea and cid and just meets the
    // limit of 2. The first uuid of a repeated player is the one kept.
    blocked.parse(
        parseJsonDictionary(
            R"({"list":[{"other":"bea","uuid":"1","name":"Bea"},{"other":"bea","uuid":"2"},5,{"other":"cid","uuid":"3"}]})")
            ->array("list"));
    EXPECT_TRUE(blocked.isReachLimit());
    EXPECT_EQ(blocked.getUuid("bea"), "1");
    blocked.removeFromList("bea");
    // Removing a player who is not on the list changes nothing.
    blocked.removeFromList("nobody");
    EXPECT_FALSE(blocked.isShield("bea") || blocked.isReachLimit());
    EXPECT_EQ(blocked.getUuid("bea"), "");
    EXPECT_TRUE(blocked.isShield("cid"));
}

}  // namespace
