#include "engine/system/KeyValueStore.h"
#include "game/app/NativeExports.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/java/CCDevice.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/FBUtilies.h"
#include "game/models/State.h"
#include "host/java/CallRecorder.h"
#include "host/java/Machine.h"

#include <filesystem>
#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Writes down the news of the social networks: "MFBFans true".
struct SocialObserver : Object {
    template <class... Names>
    void observe(Names... names) {
        auto* centre = CCSafeNotificationCenter::sharedNotificationCenter();
        (centre->addObserver(this, &SocialObserver::onNews, names), ...);
    }
    void onNews(Object* data) {
        auto* value = dynamic_cast<Value*>(data);
        news.push_back(value ? value->text() : "-");
    }
    std::vector<std::string> take() { return std::exchange(news, {}); }
    std::vector<std::string> news;
};

class PlatformTest : public testing::Test {
protected:
    PlatformTest() { store.open(path); }
    ~PlatformTest() override {
        GlobalData::purgeData();
        std::filesystem::remove(path);
    }

    const std::string path = testing::TempDir() + "platform.json";
    KeyValueStore& store = KeyValueStore::shared();
    java::Class platform{"org/vantor/ext/CppCallJava"};
    SocialObserver observer;
};

TEST_F(PlatformTest, NewChannelAccountsBeginAnew) {
    observer.observe("msg_platformUID");
    struct Case {
        const char* uid;
        const char* gameUid;
        bool isPosted;
    };
    for (auto& [uid, gameUid, isPosted] : {Case{"anna", "", true}, {"anna", "7", true}, {"", "7", false}, {"berta", "", true}}) {
        store.set("game_uid", "7");
        java::callNative(Java_org_vantor_ext_Native_nativeSetPlatformUID, uid);
        EXPECT_EQ(state().platformUID, uid);
        EXPECT_EQ(store.text("game_uid"), gameUid) << uid;
        EXPECT_EQ(observer.take().size(), isPosted);
    }
    EXPECT_EQ(store.text("platformUid"), "berta");
}

TEST_F(PlatformTest, TellsJavaOfThePlayer) {
    EXPECT_EQ(java::callNative(Java_org_vantor_ext_Native_nativeGetServerId), 1);
    player().selfServerId = 12;
    player().name = "Jörg 😀";
    state().imperialInfo[400000000].type = BuildingType::Main;
    state().imperialInfo[400000000].level = 9;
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
    for (int level : {3, 3, 4}) AppLibHelper::triggerEventMainBuildingLevel(level);
    EXPECT_THAT(calls.take(), ElementsAre("CppCallJava.triggerEventAchievedLevel(4)"))
        << "a player from elsewhere, then his next level";
    store.remove("catch_mb_level");
    AppLibHelper::triggerEventMainBuildingLevel(1);
    EXPECT_THAT(calls.take(), ElementsAre("CppCallJava.triggerEventAchievedLevel(1)"));
}

TEST_F(PlatformTest, KeepsAndAnnouncesWhatSocialNetworksSay) {
    observer.observe("MFBLoginSucess", "MFBLoginFail", "MFBFans", "MFBFeedDialogResult", "MFBFriendsList", "MGPLoginSucess");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, true, "17", "");
    EXPECT_THAT(observer.take(), ElementsAre("17"));
    EXPECT_EQ(store.text("tmpFaceBook_uid"), "17");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, false, "", "");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsFBFan, true);
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSendFriendsList, "[1,2]");
    EXPECT_THAT(observer.take(), ElementsAre("-", "true", "-"));
    EXPECT_EQ(store.text("installFriendsInfo"), "[1,2]");
    java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetFeedDialogResult, 0);
    java::callNative(Java_com_brask_of_util_MyGooglePlusUtil_nativeSetIsLogin, true, "");
    EXPECT_THAT(observer.take(), IsEmpty());
}

TEST_F(PlatformTest, ReadsWhatIsKnownOfASocialAccount) {
    std::string answer;
    platform.method("getLoginedInfo_Platform", [&](int) { return answer; });
    answer = R"({"is_connect":"1","userId":"5","userName":"","other":"x"})";
    auto* account = CCDevice::getLoginedInfo_Platform(2);
    EXPECT_EQ(account->size(), 2u);
    EXPECT_EQ(account->text("userId"), "5");
    answer = "{broken";
    EXPECT_TRUE(CCDevice::getLoginedInfo_Platform(2)->empty());
}

TEST(Base64Test, PadsAndKeepsEveryByte) {
    using namespace std::string_view_literals;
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

}  // namespace
