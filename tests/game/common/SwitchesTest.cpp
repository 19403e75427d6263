#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "engine/system/Screen.h"
#include "game/common/Display.h"
#include "game/common/PushSettings.h"
#include "game/common/Switches.h"
#include "game/common/texts/Languages.h"
#include "host/java/Class.h"
#include "tests/game/StateTest.h"

using namespace engine;
using namespace CCCommonUtils;
using testing::ElementsAre;

namespace {

using SwitchesTest = StateTest;

// Parts are compared as numbers: as text, 1.2.3 would come after 1.10.3. A version without three
// parts is refused even if it is lower.
TEST_F(SwitchesTest, ComparesVersionsByNumbers) {
    java::Class device("org/vantor/ext/Device");
    device.method("getVersionName", [] { return std::string("1.10.3"); });
    for (auto* reached : {"1.2.3", "1.10.3", "0.99.99"}) EXPECT_TRUE(checkVersion(reached)) << reached;
    for (auto* newer : {"1.10.4", "2.0.0"}) EXPECT_FALSE(checkVersion(newer)) << newer;
    for (auto* incomplete : {"1.2", ""}) EXPECT_FALSE(checkVersion(incomplete)) << incomplete;
}

TEST_F(SwitchesTest, KnowsWhatIsOpenAndWanted) {
    EXPECT_FALSE(isBtnOpen(3));
    // Entries are compared whole, so 33 does not open 3.
    player().openedSystem = "1,2,33";
    EXPECT_TRUE(isBtnOpen(33));
    EXPECT_FALSE(isBtnOpen(3));

    auto* setting = make<PushSettingInfo>();
    setting->type = 4;
    state().pushSettingList.push_back(setting);
    // A setting that is there but has no status yet turns the notification off; a type without a
    // setting is on.
    EXPECT_FALSE(isPushNotify(4));
    EXPECT_TRUE(isPushNotify(5));
    setting->status = 1;
    EXPECT_TRUE(isPushNotify(4));
}

// Needs both the country and the switch, and touches no flag but CN. The gmFlag of 1 overrides
// both and also ends the check below.
TEST_F(SwitchesTest, ChangesFlagsForChinesePlayers) {
    EXPECT_EQ(changeChinaFlag("CN"), "CN");
    player().regCountry = "CN";
    state().chinaFlagK12 = 1;
    EXPECT_EQ(changeChinaFlag("CN"), "CN_2");
    EXPECT_EQ(changeChinaFlag("DE"), "DE");
    EXPECT_TRUE(checkTaiWanFlag());
    player().gmFlag = 1;
    EXPECT_EQ(changeChinaFlag("CN"), "CN");
    EXPECT_FALSE(checkTaiWanFlag());
}

TEST(DisplayTest, TellsTabletsByTheirSize) {
    Screen before = Screen::shared();
    struct Case {
        float inches;
        bool isTablet, isLarge;
    };
    for (auto& [inches, isTablet, isLarge] :
         {Case{0, false, false}, {5.5f, false, false}, {7, true, false}, {7.9f, true, true}, {9, true, false}}) {
        // With a height of 0 the diagonal equals the width, so inches * 300 dots at 300 per inch
        // give just the inches of the case. Large holds for 7.9 but for neither 7 nor 9.
        Screen::shared() = {.pixels = {inches * 300, 0}, .dotsPerInch = 300};
        EXPECT_EQ(isAdriodPad(), isTablet) << inches;
        EXPECT_EQ(getIsUseHD(), isLarge) << inches;
    }
    Screen::shared() = before;
}

TEST(DisplayTest, LooksThroughDownloadedFilesFirst) {
    auto& files = Files::shared();
    auto before = files.getSearchPaths();
    auto writable = files.getWritablePath();
    files.setSearchPaths({"packaged/"});
    files.setWritablePath("/tmp/player/");
    // The second round shows that adding the paths again leaves no duplicates.
    for (int i = 0; i < 2; ++i) {
        addResSearchPath();
        EXPECT_THAT(files.getSearchPaths(), ElementsAre("/tmp/player/dresource/", "/tmp/player/", "packaged/"));
    }
    files.setSearchPaths(before);
    files.setWritablePath(writable);
}

}  // namespace
