#include "engine/system/KeyValueStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Settings.h"
#include "game/login/GmController.h"
#include "game/login/ServerAccount.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/settings/accounts/ChangeServeView.h"
#include "game/unopened/settings/accounts/GMCommand.h"
#include "game/unopened/settings/accounts/LoginServiceView.h"
#include "game/unopened/settings/community/BranchController.h"
#include "host/java/Class.h"
#include "host/java/Machine.h"
#include "host/server/Records.h"
#include "host/server/WebServer.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/login/GateStory.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::HasSubstr;

namespace {

using UnopenedServers = GateStory;

TEST_F(UnopenedServers, ATesterGoesOnAsTheLordWhomHeNames) {
    recordAt(*server.player(), "user").set("gmFlag", +PlayerGrade::Tester);
    auto account = ServerAccount::stored();
    // Only the uid is replaced; the rest of the stored account stays, so the tester remains on the
    // same server.
    account.gameUid = newcomer;
    GMCommand::switchTo(account);
    enterCity();
    EXPECT_EQ(player().name, "Lord900");
}

TEST_F(UnopenedServers, OnlyTestersChangeServerOrAccount) {
    WebServer list([](const std::string&) {
        return WebServer::page(
            "200 OK", R"({"serverList": [{"name": "Beta", "zone": "z2", "ip": "10.0.0.2", "port": "9933", "id": "2"}]})");
    });
    Settings::shared().testerListAddress = list.url;
    openFullView(ChangeServeView::create());
    // The settings are shared, so the address is taken back as soon as the first view is made. The
    // list itself arrives only with finishDownloads().
    Settings::shared().testerListAddress.clear();
    finishDownloads();
    EXPECT_EQ(allShown<EditBox>().size(), 3u) << "none for a uid";
    tapText("Beta");
    tapAndWait("change");
    // Without the tester's flag the wish is merely sent to the server, and the stored address
    // stays as it was.
    EXPECT_TRUE(sent.has("gm.ch.sv", R"({"server": 2})"));
    EXPECT_NE(ServerAccount::stored().ip, "10.0.0.2");

    // Set in the game's own player this time, without a new log-in, so the view has to be opened
    // again to offer what a tester may do.
    player().gmFlag = PlayerGrade::Tester;
    openFullView(ChangeServeView::create());
    // Index 3 is the fourth box, the one for a uid; the view above had three, with the indexes 0
    // to 2.
    typeInto(3, newcomer);
    tapText("change");
    EXPECT_EQ(ServerAccount::stored().gameUid, newcomer);
    EXPECT_EQ(moderatorLogin().gmLogin, 1);
}

TEST_F(UnopenedServers, AServerWithoutAnAddressIsNotEntered) {
    // The entry gets a name and no address. The stored address is compared with its earlier value,
    // so the story does not depend on which server was played on.
    state().serverList[0].name = "Nowhere";
    auto address = KeyValueStore::shared().text("account_ip");
    open(LoginServiceView::create());
    tapText("Nowhere");
    EXPECT_EQ(KeyValueStore::shared().text("account_ip"), address);
}

TEST_F(UnopenedServers, WhoChoosesAnotherServerCanOnlyStartAnew) {
    int quits = 0;
    java::Class app{"org/jor/Qo/Jni"};
    // Takes the place of the Java side, so that quitting the game is counted and does not end the
    // test run.
    app.method("finishGame", [&] { ++quits; });
    auto& other = state().serverList[0];
    // The address is that of the present connection; zone and port differ, and that is enough to
    // make it another server.
    std::tie(other.name, other.ip, other.zone, other.port) = std::tuple("Elsewhere", transport().getIp(), "ZEM2", 9934);
    open(LoginServiceView::create());
    tapText("Elsewhere");
    pass(1);
    EXPECT_FALSE(transport().isConnected());
    // The connection is already gone, so a tap beside the dialog may not just close it: it has to
    // quit like an answer.
    tap({320, 20});  // beside the dialog
    EXPECT_EQ(quits, 1);
}

TEST_F(UnopenedServers, NoDeviceIdOrSecretStandsInTheLog) {
    // Static, so the listener can write to it without a capture; it is cleared because its text
    // would outlast a repeated run.
    static std::string log;
    log.clear();
    setLogLevel(LogLevel::Debug);
    setLogListener([](LogLevel, std::string_view message) { log += message; });
    auto device = CCDevice::getDeviceUid();

    BranchController::sendToBranch("InviteForGift", "CODE|" + device);
    java::callNative(Java_org_vantor_ext_Native_nativeSetBranchValue, "InviteForGift", "CODE|" + device);
    openFullView(LoginServiceView::create());
    await([] { return shows("Oakhaven"); });

    // Listener and level are put back before the expectations, so the messages of later tests no
    // longer reach this log.
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    // Proves that the calls were logged at all; with nothing recorded, the search for secrets
    // below would find nothing and mean little.
    EXPECT_THAT(log, HasSubstr("branchKey"));
    for (auto& secret : {device, Settings::shared().loginSecret}) EXPECT_EQ(log.find(secret), log.npos) << secret;
}

}  // namespace
