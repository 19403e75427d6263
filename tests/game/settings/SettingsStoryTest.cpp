#include "engine/input/TextInput.h"
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/common/PushSettings.h"
#include "game/models/GlobalData.h"
#include "game/settings/accounts/LoginServiceView.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/community/InviteForGiftView.h"
#include "game/settings/community/MODView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/tiles/menus/TileActions.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Records.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Diary.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

class SettingsStory : public Story {
protected:
    static void openAccount() {
        tapText("Settings");
        tapText("Account");
    }

    static void write(std::string_view placeholder, std::string_view text) {
        tapText(placeholder);
        TextInput::shared().getTarget()->insertText(text);
    }

    SocialNetworks networks;
};

}  // namespace

TEST_F(SettingsStory, MusicThatIsTurnedOffIsOffAtTheNextStart) {
    tapText("Settings");
    tapText("Sound");
    tapPicture("green_yes.png");
    pass(0.1f);
    EXPECT_THAT(screen(), Contains("Off"));

    KeyValueStore::shared().open(Files::shared().getWritablePath() + "store.json");
    EXPECT_FALSE(KeyValueStore::shared().flag("isBGMusicOn", true) && KeyValueStore::shared().flag("isEffectOn", true));
}

TEST_F(SettingsStory, NoticesGoOffOnlyWhenTheServerAgrees) {
    tapText("Settings");
    tapText("Notices");
    refuse("parse.push.set", Refusal::NotAllowed);
    tapPicture("green_yes.png");
    EXPECT_TRUE(CCCommonUtils::isPushNotify(1));

    answerWith("parse.push.set", "{}");
    tapPicture("green_yes.png");
    EXPECT_TRUE(sent.has("parse.push.set", R"({"type": 0, "status": 0, "all": true})"));
    EXPECT_FALSE(CCCommonUtils::isPushNotify(1));
}

TEST_F(SettingsStory, APlayerBindsHisLordAndBeginsAnewWithNothingOfHim) {
    openAccount();
    tapText("Bind account");
    tapText("Facebook – bind");
    ASSERT_TRUE(passUntil([] { return OutsideAccount::facebook.isBound(); }));
    EXPECT_THAT(screen(), Contains("Alex Player (bound)"));

    tapText("New game");
    while (std::ranges::count(screen(), "Go on")) tapText("Go on");
    auto isInCity = [] { return scenes().currentSceneId == SceneController::City; };
    ASSERT_TRUE(passUntil([&] { return !isInCity(); }));
    EXPECT_NE(GlobalData::shared()->playerInfo.name, "Rowena");
    EXPECT_TRUE(GlobalData::shared()->mailList.empty());
}

TEST_F(SettingsStory, ASuggestionIsThankedForOnlyWhenItHasArrived) {
    tapText("Ideas");
    write("Tap to write", "More dragons");
    refuse("suggestion.make", Refusal::LimitReached);
    tapText("Send");
    EXPECT_THAT(screen(), Contains("More dragons"));

    answerWith("suggestion.make", "{}");
    tapText("Send");
    EXPECT_TRUE(sent.has("suggestion.make", R"({"contents": "More dragons"})"));
    EXPECT_THAT(screen(), Not(Contains("More dragons")));
}

TEST_F(SettingsStory, ThreeFriendsAreWorthTwoRewards) {
    auto gold = GlobalData::shared()->playerInfo.gold;
    openFullView(InviteForGiftView::create());
    pass(1);
    for (int i = 0; i < 3; ++i) {
        tapText("Collect");
        hurry(5);
    }
    EXPECT_EQ(sent.count("invite.reward"), 2);
    EXPECT_EQ(GlobalData::shared()->playerInfo.gold, gold + 300);
}

TEST_F(SettingsStory, OnlyTheInvitationsThatTheServerNamesAreListed) {
    KeyValueStore::shared().set("appRequestFriends",
                                R"([{"from": {"id": "12", "name": "Sam"}}, {"from": {"id": "123", "name": "Kim"}}])");
    answerWith("fbId.confirm", R"({"unknown": "123"})");
    openFullView(InviteForGiftView::create());
    pass(1);
    tapText("Invitations");
    KeyValueStore::shared().set("facebookUserID", "900100200");
    tapText("Facebook");
    post("FB_app_request_FriendsList");
    pass(1);
    EXPECT_THAT(screen(), Contains("Kim"));
    EXPECT_THAT(screen(), Not(Contains("Sam")));
}

TEST_F(SettingsStory, AServerWithoutAnAddressIsNotEntered) {
    GlobalData::shared()->serverList[0].name = "Nowhere";
    auto address = KeyValueStore::shared().text("account_ip");
    openFullView(LoginServiceView::create());
    pass(1);
    tapText("Nowhere");
    EXPECT_EQ(KeyValueStore::shared().text("account_ip"), address);
}

TEST_F(SettingsStory, ARefusedPayLeavesTheGoldAndTheButton) {
    auto gold = GlobalData::shared()->playerInfo.gold;
    openFullView(MODView::create());
    pass(1);
    tapText("Take my pay");
    EXPECT_EQ(GlobalData::shared()->playerInfo.gold, gold);

    recordAt(*server.player(), "user").set("gmFlag", 2);
    tapText("Take my pay");
    EXPECT_EQ(GlobalData::shared()->playerInfo.gold, gold + 200);
}
