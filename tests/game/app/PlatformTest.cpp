/*
 * Checks the exchange between the game and Java in both directions. Tests call the native exports
 * as Java would, then look for the effects in the state, the key-value store and the posted news;
 * or they put lambdas in place of Java methods and watch what the game tells or asks. The fixture
 * gives each test a store file, and tests that need a device without records open further files
 * beside it.
 */
#include "engine/system/KeyValueStore.h"
#include "game/app/EarlierRecords.h"
#include "game/app/NativeExports.h"
#include "game/base/java/CCDevice.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "host/java/CallRecorder.h"
#include "host/java/Machine.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/Journal.h"
#include "tests/game/StateTest.h"

#include <filesystem>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class PlatformTest : public StateTest {
protected:
    // Members are initialised before this body runs, so path and store are ready here although
    // they are declared below.
    PlatformTest() { store.open(path); }
    ~PlatformTest() override { std::filesystem::remove(path); }

    const std::string path = testing::TempDir() + "platform.json";
    KeyValueStore& store = KeyValueStore::shared();
    java::Class platform{"org/vantor/ext/CppCallJava"};
    Newsreader posted;
};

TEST_F(PlatformTest, OnlyAnotherChannelAccountBeginsAnew) {
    struct Case {
        const char* uid;
        const char* gameUid;
        bool isPosted;
    };
    // The cases build on one another. Anna, new or repeated, leaves game_uid at 7; the empty uid
    // reaches the state but posts nothing; berta, who differs from anna, empties game_uid.
    for (auto& [uid, gameUid, isPosted] : {Case{"anna", "7", true}, {"anna", "7", true}, {"", "7", false}, {"berta", "", true}}) {
        store.set("game_uid", "7");
        java::callNative(Java_org_vantor_ext_Native_nativeSetPlatformUID, uid);
        EXPECT_EQ(state().platformUID, uid);
        EXPECT_EQ(store.text("game_uid"), gameUid) << uid;
        // The bool counts as a number: true expects exactly one post, false none. Taking also
        // empties the journal for the next case.
        EXPECT_EQ(posted.take({"msg_platformUID"}).size(), isPosted);
    }
    EXPECT_EQ(store.text("platformUid"), "berta");
}

TEST_F(PlatformTest, TellsJavaOfThePlayer) {
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetServerId), 1);
    player().selfServerId = 12;
    // The emoji needs four bytes in UTF-8 and a pair of units in Java's UTF-16, so a conversion
    // unit by unit would garble it.
    player().name = "Jörg 😀";
    state().imperialInfo[BuildingKey::castle].type = BuildingType::Main;
    state().imperialInfo[BuildingKey::castle].level = 9;
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetServerId), 12);
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetNickname), "Jörg 😀");
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetLevel), 9);
    java::callNative(Java_org_vantor_ext_Native_nativeSetConfig, "colour", "blue");
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetConfig, "colour"), "blue");
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetConfig, "shape"), "");
}

TEST_F(PlatformTest, ReportsEachCastleLevelOnce) {
    platform.method("triggerEventAchievedLevel", [](int) {});
    java::CallRecorder calls;
    // Three calls yield one event: the first 3 is passed over, the second brings no change, and 4
    // is told.
    for (int level : {3, 3, 4}) AppLibHelper::triggerEventMainBuildingLevel(level);
    EXPECT_THAT(calls.take(), ElementsAre("CppCallJava.triggerEventAchievedLevel(4)"))
        << "a player from elsewhere, then his next level";
    // With the record gone, a first level of 1 is told, unlike the first level of 3 above.
    store.remove("catch_mb_level");
    AppLibHelper::triggerEventMainBuildingLevel(1);
    EXPECT_THAT(calls.take(), ElementsAre("CppCallJava.triggerEventAchievedLevel(1)"));
}

TEST_F(PlatformTest, KeepsAndAnnouncesWhatSocialNetworksSay) {
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, true, "17", "");
    // The inner quotes belong to the JSON: the uid must be carried as a string, and a number 17
    // would not match.
    EXPECT_TRUE(posted.has(News::facebookLoggedIn, R"("17")"));
    posted.clear();
    EXPECT_EQ(store.text("tmpFaceBook_uid"), "17");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, false, "", "");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsFBFan, true);
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSendFriendsList, "[1,2]");
    EXPECT_TRUE(posted.has(News::fanStatusCame, "true"));
    EXPECT_THAT(posted.take(), ElementsAre("MFBLoginFail", "MFBFans", "MFBFriendsList"));
    EXPECT_EQ(store.text("installFriendsInfo"), "[1,2]");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetFeedDialogResult, 0);
    java::callNative(Java_com_brask_of_util_MyGooglePlusUtil_nativeSetIsLogin, true, "");
    EXPECT_THAT(posted.take(), IsEmpty());
}

TEST_F(PlatformTest, ReadsWhatIsKnownOfASocialAccount) {
    std::string answer;
    // The answer is captured by reference, so each assignment below changes what Java returns
    // next.
    platform.method("getLoginedInfo_Platform", [&](int) { return answer; });
    answer = R"({"is_connect":"1","userId":"5","userName":"","other":"x"})";
    auto* account = CCDevice::getLoginedInfo_Platform(2);
    // Only two of the four entries are kept, userId among them.
    EXPECT_EQ(account->size(), 2u);
    EXPECT_EQ(account->text("userId"), "5");
    answer = "{broken";
    EXPECT_TRUE(CCDevice::getLoginedInfo_Platform(2)->empty());
}

TEST(Base64Test, PadsAndKeepsEveryByte) {
    using namespace std::string_view_literals;
    // One byte leaves two padding signs, two bytes leave one, and six leave none. The sv suffix
    // keeps the zero byte, at which a plain C string would end.
    for (auto [bytes, text] : {std::pair{""sv, ""}, {"f"sv, "Zg=="}, {"\0\xff"sv, "AP8="}, {"foobar"sv, "Zm9vYmFy"}})
        EXPECT_EQ(CCDevice::base64Encode(bytes), text);
}

TEST_F(PlatformTest, GivesEachDeviceANameOfItsOwn) {
    auto uid = CCDevice::getDeviceUid();
    EXPECT_EQ(uid.size(), 32u);
    EXPECT_EQ(CCDevice::getDeviceUid(), uid);
    store.open(path + "2");
    EXPECT_NE(CCDevice::getDeviceUid(), uid);
}

TEST_F(PlatformTest, ADeviceStaysKnownWhenJavaHasNoAnswerForATime) {
    using Answer = std::shared_ptr<java::String>;
    const Answer none, empty = std::make_shared<java::String>(u""), hers = std::make_shared<java::String>(u"hers"),
                       newer = std::make_shared<java::String>(u"newer");
    Answer answer;
    java::Class device("org/vantor/ext/Device");
    for (auto* method : {"getAnduid", "getMacId"}) device.method(method, "()Ljava/lang/String;", [&] { return answer; });
    // Lets Java give these answers in turn and collects the device's name after each. The MAC id
    // must not be empty even when Java gives null or an empty string.
    auto namesAfter = [&](std::initializer_list<Answer> answers) {
        std::vector<std::string> names;
        for (auto& next : answers) {
            answer = next;
            names.push_back(CCDevice::getDeviceUid());
            EXPECT_FALSE(CCDevice::getMacId().empty());
        }
        return names;
    };
    // Once Java has named the device, null and empty answers leave that name in place.
    EXPECT_THAT(namesAfter({hers, none, empty, hers}), testing::Each("hers"));
    EXPECT_THAT(namesAfter({newer}), ElementsAre("newer")) << "her files have moved to another phone";

    store.open(path + "2");
    // Without records, null makes the game draw a name of 32 characters, the empty answer keeps
    // it, and Java's first real answer replaces it.
    auto names = namesAfter({none, empty, hers});
    EXPECT_EQ(names[0].size(), 32u);
    EXPECT_THAT(names, ElementsAre(names[0], names[0], "hers")) << "she has allowed it just before she logs in";

    store.open(path + "3");
    answer = none;
    // Asking for the log-in fixes the drawn name: the same answer that replaced it in the block
    // above no longer does.
    auto drawn = CCDevice::getDeviceUidForLogIn();
    EXPECT_THAT(namesAfter({none, hers}), testing::Each(drawn)) << "she has logged in with that name";

    store.open(path + "4");
    store.set("device_uid", "hers");
    EarlierRecords::bringDeviceUpToDate();
    // Java answers only null here, so the name can come from nowhere but the store.
    EXPECT_THAT(namesAfter({none}), ElementsAre("hers")) << "an older version has logged in with that name";
    for (auto* number : {"2", "3", "4"}) std::filesystem::remove(path + number);
}

}  // namespace
