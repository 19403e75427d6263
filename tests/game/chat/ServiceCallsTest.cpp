/*
 * Checks the calls that the game makes through Bridge into the Java chat service. soughtBy() notes
 * which Java methods a call looks up, even those that do not exist, while the CallRecorder notes
 * the calls that arrive with their arguments. With these the tests cover which switch lets a call
 * through, which arguments stop it, how text is cleaned on its way, and how the flags for open
 * screens follow success and failure.
 */
#include "game/base/text/Strings.h"
#include "game/mail/MailService.h"
#include "host/java/CallRecorder.h"
#include "tests/game/chat/ServiceFixture.h"

using namespace engine;
using namespace testing;

namespace {

constexpr auto serviceClass = "com/ovrin/chatservice/controller/ServiceInterface";

class ServiceCallsTest : public ServiceFixture {
protected:
    // Logging in makes calls of its own, so they are waited for and thrown away; each test starts
    // with an empty record.
    ServiceCallsTest() {
        logInWithoutScene();
        settle();
        calls.take();
    }

    /// The Java methods that something looks for, whether or not they are there, as "name(signature)" with a T for each text.
    static std::vector<std::string> soughtBy(const std::function<void()>& call) {
        // Static, because the function put into the JNI table is a plain pointer and its lambda
        // cannot capture anything.
        static std::vector<std::string> sought;
        auto* java = java::environment();
        // A copy of the function table is changed and the environment pointed at it for the length
        // of the call, so the real table stays as it is. The original lookup is remembered once
        // and still does the work, so the call goes on as usual.
        auto watched = *java->functions;
        static auto find = watched.GetStaticMethodID;
        watched.GetStaticMethodID = [](JNIEnv* java, jclass type, const char* name, const char* signature) {
            // Shortens the signature for reading: "isStickMsg(Ljava/lang/String;)Z" becomes
            // "isStickMsg(T)Z".
            sought.push_back(CCCommonUtils::replaceString(std::string(name) + signature, "Ljava/lang/String;", "T"));
            return find(java, type, name, signature);
        };
        auto* usual = std::exchange(java->functions, &watched);
        call();
        java->functions = usual;
        // Hands over the list and leaves it empty for the next call, since it outlives this one.
        return std::exchange(sought, {});
    }

    java::CallRecorder calls;
};

TEST_F(ServiceCallsTest, EachCallHasItsMethodAndItsSwitch) {
    // The switch that a call depends on; None is for a call that goes through whichever switch is
    // on.
    enum Switch { Chat, MailList, Translation, None };
    const std::tuple<Switch, std::string, std::function<void()>> cases[] = {
        {Chat, "setCurrentUserId(T)V", [] { Bridge::setCurrentUserId("7"); }},
        {Chat, "setPlayerInfo(IIIITTTIIII)V", Bridge::setPlayerInfo},
        {Chat, "setPlayerAllianceInfo(TTIZ)V", [] { Bridge::setPlayerAllianceInfo("A", "1", 0, true); }},
        {Chat, "setAutoTranlateMode(I)V", Bridge::setAutoTranlateEnable},
        {Chat, "setGlobalMailCount(IIII)V", [] { Bridge::setGlobalMailCount(0, 1, 2, 3); }},
        {Chat, "onReturnGame()V", Bridge::notifyReturnGame},
        {Chat, "getChatInputText()T", Bridge::getChatInputText},
        {Chat, "setEditTextHintText(T)V", [] { Bridge::setEditTextHintText("?"); }},
        {Chat, "getLastMailUpdateTime()T", Bridge::getMailLastUpdateTime},
        {Chat, "isStickMsg(T)Z", [] { Bridge::isStickMsg("hi"); }},
        {Chat, "flyHint(TTTFFZ)V", [] { Bridge::flyHint("", "", "hi", 0, 0, false); }},
        {Chat, "flySystemUpdateHint(DZZTT)V", [] { Bridge::flySystemUpdateHint(0, true, true, "hi", "i.png"); }},
        {Chat, "setMailInfo(TTTI)V", [] { Bridge::setMailInfo("7", "", "Ann", 0); }},
        {Chat, "removeAllMailByUid(T)V", [] { Bridge::deleteUserMail("7"); }},
        {Chat, "setChannelMemberArray(ITTT)V", [] { Bridge::setChannelMemberArray(3, "r", "1_2", "Hall"); }},
        {Chat, "updateChannelMemberArray(ITTZ)V", [] { Bridge::updateChannelMemberArray(3, "r", "1", true); }},
        {MailList, "postUIShow()V", Bridge::postUIShow},
        {MailList, "deleteMail(TII)V", [] { Bridge::deleteMail("m", 4, 2); }},
        {MailList, "setMailSave(TII)V", [] { Bridge::setMailSave("m", 2, 1); }},
        {MailList, "setMailRewardStatus(TI)V", [] { Bridge::setMailRewardStatus("m", 2); }},
        {MailList, "postMailUpdate(T)V", [] { Bridge::postMailUpdate("{}"); }},
        {MailList, "postMailDealStatus(T)V", [] { Bridge::postMailDealStatus("m"); }},
        {Translation, "postTranslatedResult(T)V", [] { Bridge::postTranslatedResult("{}"); }},
        {None, "notifyMailDataIndex(IZ)V", [] { Bridge::notifyMailDataIndex(0, true); }},
    };
    // Turns on one switch at a time and runs every case under it, so a call that heeds the wrong
    // switch fails in two rounds: it is missing in its own and turns up in another.
    for (auto isOn : {Chat, MailList, Translation}) {
        Bridge::enableNativeChat = isOn == Chat;
        mailService().setIsNewMailListEnable(isOn == MailList);
        Bridge::m_autoTranslateWithGoogle = isOn == Translation ? 2 : 1;
        // The condition serves as the length of the expected list: true gives the method once,
        // false gives an empty list.
        for (auto& [needed, method, call] : cases)
            EXPECT_EQ(soughtBy(call), std::vector(needed == isOn || needed == None, method)) << method << " with switch " << isOn;
    }
}

TEST_F(ServiceCallsTest, WhatMakesNoSenseIsNotPassedOn) {
    // The mail list is on, so deleteMail and setMailSave are stopped by their arguments and not by
    // the switch. The values lie just past what the cases above let through: an alliance rank
    // argument of 0 passes there, -1 does not here.
    mailService().setIsNewMailListEnable(true);
    EXPECT_THAT(soughtBy([] {
                    Bridge::notifyMessageIndex(-1, "0", "", false);
                    Bridge::notifyMessageIndex(0, "", "", false);
                    Bridge::notifyMailDataIndex(-1, false);
                    Bridge::setPlayerAllianceInfo("A", "1", -1, false);
                    Bridge::setGlobalMailCount(0, 0, -1, 0);
                    Bridge::flySystemUpdateHint(1, true, true, "hi", "i.png");
                    Bridge::deleteMail("m", 4, -1);
                    Bridge::setMailSave("", 2, 1);
                    Bridge::deleteUserMail("");
                    Bridge::deleteChatRoom("");
                    Bridge::getHasRequestDataBefore("");
                }),
                IsEmpty());
}

TEST_F(ServiceCallsTest, OnlyPlainMessagesCross) {
    for (std::string_view plain : {"", "hi", "Zoë 城"}) EXPECT_EQ(Bridge::checkedMessage(plain), plain);
    // One bad spot replaces the whole message. In turn these are a character of four UTF-8 bytes,
    // a three-byte character cut short, a lead byte followed by a space, a continuation byte on
    // its own, and one continuation byte too many. Characters of two or three bytes, as in "Zoë
    // 城", pass unchanged.
    for (auto* other : {"a🏰", "a\xE5\x9F", "\xC3 ", "\x80", "\xC3\xAB\xAB"}) EXPECT_EQ(Bridge::checkedMessage(other), "^_^");

    java::Class pins(serviceClass);
    // The Java side says yes to the substitute text alone, so a true answer for the castle proves
    // that the text was replaced before it crossed.
    pins.method("isStickMsg", [](std::string message) { return message == "^_^"; });
    EXPECT_TRUE(Bridge::isStickMsg("🏰"));
    EXPECT_FALSE(Bridge::isStickMsg("hi"));
}

TEST_F(ServiceCallsTest, TheChatOpensOnceWithAllThatItNeeds) {
    // Values that can be recognised below: 90, channel 1 and interval 3 must arrive in that order.
    chat().setNoticeCharMax(90);
    chat().m_postInterval = 3;
    Bridge::m_rememberPosition = true;
    // Language, horn and player have to be there before the window opens, so the order of the
    // lookups counts.
    EXPECT_THAT(soughtBy([] { Bridge::showChatActivityFromGame(ServiceChannel::Alliance, true); }),
                ElementsAre("setGameLanguage(T)V", "setChatHorn(Z)V", StartsWith("setPlayerInfo"), StartsWith("showChat")));
    EXPECT_THAT(calls.take(),
                ElementsAre(HasSubstr(R"("Rowena", "100000417")"), ContainsRegex(R"(\(90, 1, 3, true, \w+, true\))")));
    EXPECT_TRUE(Bridge::isChatShowing);
    EXPECT_FALSE(Bridge::m_rememberPosition);

    // While the chat is showing, further requests to open a screen are dropped before Java is even
    // asked for a method.
    EXPECT_THAT(soughtBy([] {
                    Bridge::showChatActivityFromGame();
                    Bridge::showForumFromGame("https://forum.example");
                    Bridge::showMemberSelectorFromGame();
                }),
                IsEmpty());
    Bridge::exitChatActivityFromGame();
    // After the exit a screen may open again. A missing address crosses as a Java null, and an
    // open forum counts as the chat showing too.
    Bridge::showForumFromGame(std::nullopt);
    EXPECT_EQ(calls.take().back(), "ServiceInterface.showForumFromGame(null)");
    EXPECT_TRUE(Bridge::isChatShowing && Bridge::isForumShowing);
}

TEST_F(ServiceCallsTest, AScreenThatFailsToOpenIsNotShowing) {
    java::Class broken(serviceClass);
    // The window throws in Java. The flag must stay false, or later requests to open would be
    // dropped as in the test before.
    broken.method("showChatActivityFromGame",
                  [](int, int, int, bool, bool, bool) { throw java::Exception("java/lang/RuntimeException", "no window"); });
    Bridge::showChatActivityFromGame();
    EXPECT_FALSE(Bridge::isChatShowing);
}

TEST_F(ServiceCallsTest, AChangeOfAccountIsToldOnce) {
    Bridge::isAccountChanged = true;
    // The first call passes the change on and uses it up, so the second says false.
    Bridge::initDatabase();
    Bridge::initDatabase();
    EXPECT_THAT(calls.take(), ElementsAre("Qo.initDatabase(true)", "Qo.initDatabase(false)"));
}

TEST_F(ServiceCallsTest, ANullAnswerIsReported) {
    java::Class broken(serviceClass), reports("org/jor/drel/halvend/sns/FBUtil");
    // The signature is written out because the lambda returns a plain Object, from which the
    // String could not be told.
    broken.method("getChannelInfo", "()Ljava/lang/String;", [] { return std::shared_ptr<java::Object>(); });
    reports.method("appEventException", [](std::string, std::string, std::string, std::string) {});
    EXPECT_EQ(Bridge::getChannelInfo(), "");
    // The null turns into an empty text, and the last call must be the report, naming both the JNI
    // function and the method that answered with null.
    EXPECT_THAT(calls.take().back(), AllOf(HasSubstr("GetStringUTFChars"), HasSubstr("getChannelInfo")));
}

}  // namespace
