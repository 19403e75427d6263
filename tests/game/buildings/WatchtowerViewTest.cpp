/*
 * Plays the watchtower as a player sees it: marches are pushed in, texts are tapped, and the
 * screen, the HUD or the stored settings are read back. The tests follow a march from the list to
 * its details and on to the map, and check what is ignored, what glows and how a countdown is
 * worded. Views refresh as time passes, so a change needs a short wait before it is looked for.
 * The last test turns to the HUD's notice of unlocked features, which depends on the player's
 * level and buildings.
 */
#include "engine/draw/Particles.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/unlocks/UnlockSystemController.h"
#include "game/buildings/unlocks/UnlockSystemView.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/texts/castle/Watchtower.h"
#include "game/texts/Dialogs.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/Sightings.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

struct WatchtowerViewTest : Story {
    static void open() { Story::open(WatchtowerView::create(watchtowerKey())); }
    // Null, and so false, while another view such as the details lies on top.
    static bool showsList() { return front<WatchtowerView>(); }
    // Counts the node itself and everything below it, however deep, so the caller can start at the
    // root of the HUD.
    static int countParticles(Node& node) {
        int count = dynamic_cast<ParticleSystem*>(&node) != nullptr;
        for (auto& child : node.getChildren()) count += countParticles(*child);
        return count;
    }
};

TEST_F(WatchtowerViewTest, FollowsARallyUntilItArrives) {
    open();
    EXPECT_THAT(screen(), Not(Contains("Ignore all")));
    sight("rally", EnemyInfo::Rally, 300, follower);
    pass(0.1f);
    // The time shown is the march's length of 120000 milliseconds, not the 300 seconds until it
    // arrives.
    EXPECT_THAT(screen(), IsSupersetOf({"(BLK)Mordred", "00:02:00", "Ignore all"}));

    tapText("Details");
    // 1,800 is the leader's 1,500 soldiers plus the follower's 300.
    EXPECT_THAT(screen(), IsSupersetOf({"1,800", "(BLK)Mordred  Level 14", "Kay  Level 9"}));
    // One second past the arrival. The details have to close by themselves and uncover a list that
    // is now empty.
    skip(301);
    EXPECT_TRUE(passUntil(showsList, 2));
    EXPECT_THAT(screen(), Contains(textFor(Text::nobodyMarchesOnYou)));
}

TEST_F(WatchtowerViewTest, DropsAnAllysMarchWhenItArrives) {
    sight("help", EnemyInfo::Transport, 50);
    // The pushed record names no alliance, so it is set by hand on the march just added, before
    // the view opens and decides whether to offer ignoring.
    watchtower().enemies.back().allianceId = player().getAllianceId();
    open();
    EXPECT_THAT(screen(), Contains("Details"));
    EXPECT_THAT(screen(), Not(Contains("Ignore all")));
    tapText("Details");
    EXPECT_THAT(screen(), Not(Contains("Ignore")));
    press(Key::Back);
    skip(53);
    EXPECT_THAT(screen(), Not(Contains("Details")));
}

TEST_F(WatchtowerViewTest, IgnoresOneMarchOrAll) {
    // The ids are stored as one text under the player's own name, parted by a bar.
    auto ignored = [] { return KeyValueStore::shared().text(std::string(rowena) + "WTIgnoreList"); };
    sight("first", EnemyInfo::Attack, 100);
    open();
    tapText("Details");
    tapText("Ignore");
    EXPECT_EQ(ignored(), "first");

    press(Key::Back);
    sight("second", EnemyInfo::Scout, 100);
    pass(0.5f);
    tapText("Ignore all");
    // This march comes while the question is already on the screen. Confirming may only cover the
    // marches that were there when it was asked.
    sight("third", EnemyInfo::Attack, 100);
    tapText(textFor(Text::confirm));
    EXPECT_EQ(ignored(), "first|second") << "the player has not seen the third";
}

TEST_F(WatchtowerViewTest, GlowsOnTheHudOnlyForMarchesThatThePlayerIsWarnedOf) {
    // Waits for an update that comes every second before it counts. The result is compared with an
    // earlier count, since the HUD may have other particles of its own.
    auto glows = [] {
        pass(1.1f);
        return countParticles(hud());
    };
    auto before = glows();
    sight("first", EnemyInfo::Scout, 100);
    EXPECT_EQ(glows(), before + 1);
    EnemyInfoController::ignore("first");
    EXPECT_EQ(glows(), before);
}

TEST_F(WatchtowerViewTest, TheSendersPlaceLeadsToTheMap) {
    sight("first", EnemyInfo::Attack, 100);
    open();
    tapText("Details");
    tapText(placeText(MarchSighting::find("first")->attXy));
    EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
    // The tower and the details must both be gone, or they would cover the map that the tap leads
    // to.
    EXPECT_FALSE(front());
}

TEST_F(WatchtowerViewTest, BothPlacesOfAWaveLeadToWhereTheySay) {
    constexpr int lair = 300'200;
    for (bool isLair : {true, false}) {
        // `horde` already begins with a comma, so the lair's place can simply follow it.
        sight("wave", EnemyInfo::Monster, 100, fmt::format(R"({}, "attXy": {})", horde, lair));
        open();
        tapText("Details");
        // A copy, since the place is still needed after the tap has closed the view.
        auto wave = *MarchSighting::find("wave");
        tapText(placeText(isLair ? wave.attXy : wave.defXy));
        // In the second round the map is already there, so the wait also needs the views to be
        // gone.
        ASSERT_TRUE(passUntil([] { return WorldMapView::instance() && !front(); }));
        pass(1);
        auto* map = WorldMapView::instance()->getMap();
        // Turns the middle of the window into a tile and allows for a distance below three tiles,
        // as the map need not stop exactly on the place.
        auto middle = map->getTilePointByViewPoint(map->toNode(windowMiddle()));
        EXPECT_LT(middle.distance(world().getPointByIndex(isLair ? lair : wave.defXy)), 3) << isLair;
    }
}

TEST_F(WatchtowerViewTest, AsksEverMoreSeldomForAWaveThatIsDue) {
    // The server keeps giving the same time, so after 3 seconds the wave is overdue for good. Five
    // requests are allowed in the first 18 seconds, but only two more in the following 60.
    besiege(server, 3);
    open();
    EXPECT_THAT(screen(), Contains("Wave 3"));
    EXPECT_THAT(screen(), Contains(HasSubstr("Next wave in 00:00:0")));
    hurry(18);
    EXPECT_EQ(sent.count("monster.siege.activity.info"), 5);
    hurry(60);
    EXPECT_EQ(sent.count("monster.siege.activity.info"), 7);
}

TEST_F(WatchtowerViewTest, WordsTheCountdownByKindTargetAndSender) {
    using enum MarchSighting::Wording;
    struct Case {
        int kind;
        WorldCityType target;
        bool isAlly;
        MarchSighting::Wording wording;
        std::string key;
    };
    // An empty key expects the bare time. The sender matters: a stranger attacks a village that an
    // ally reaches. So does the place of the text: the palace is named in the details but not in
    // the list.
    const Case cases[] = {
        {EnemyInfo::Attack, WorldCityType::PlayerCity, false, List, Text::attacksCityIn},
        {EnemyInfo::Rally, WorldCityType::OccupiedTile, false, Details, Text::attacksCampIn},
        {EnemyInfo::Attack, WorldCityType::AllianceFortress, false, List, ""},
        {EnemyInfo::Attack, WorldCityType::AllianceFortress, true, List, Text::reachesFortressIn},
        {EnemyInfo::Attack, WorldCityType::Village, false, List, Text::attacksVillageIn},
        {EnemyInfo::Attack, WorldCityType::Village, true, List, Text::reachesVillageIn},
        {EnemyInfo::Attack, WorldCityType::Village, false, Details, Text::attacksVillageIn},
        {EnemyInfo::Attack, WorldCityType::ZodiacBuilding, true, List, ""},
        {EnemyInfo::Attack, WorldCityType::ZodiacBuilding, true, Details, Text::reachesPalaceIn},
        {EnemyInfo::Transport, WorldCityType::PlayerCity, false, List, ""},
    };
    for (auto& each : cases) {
        // No arrival is set, so the time left is always 00:00:00 and only the words differ.
        EnemyInfo march;
        march.type = each.kind;
        march.defType = int(each.target);
        if (each.isAlly) march.allianceId = player().getAllianceId();
        EXPECT_EQ(MarchSighting::countdownOf(march, each.wording), each.key.empty() ? "00:00:00" : textFor(each.key, "00:00:00"));
    }
}

using UnlockNoticeTest = Story;

TEST_F(UnlockNoticeTest, TellsOfWhatIsNewThenOfWhatComes) {
    // A reference to the player's own level, so that the assignment further down raises the player
    // too.
    auto& level = player().level = 3;
    pass(1.1f);
    EXPECT_TRUE(hud().suo_dakai->isVisible());
    tapText("Talents");
    ASSERT_TRUE(front<UnlockSystemView>());
    press(Key::Back);

    auto research = std::ranges::find(unlocks().features, int(BuildingType::Research), &UnlockSystemInfo::build);
    auto& academy = city().getFunbuildById(BuildingKey::academy);
    // Level 0 stands for a building that is still under construction. The old level is put back
    // right after the check.
    int levelOfAcademy = std::exchange(academy.level, 0);
    EXPECT_FALSE((*research)->isUnlocked()) << "while the academy is being built";
    academy.level = levelOfAcademy;
    EXPECT_TRUE((*research)->isUnlocked());

    // Drops the locked features that wait for a building, so that the next one to be announced
    // depends on the player's level alone.
    std::erase_if(unlocks().features, [](auto& each) { return each->build > 0 && !each->isUnlocked(); });
    pass(1.1f);
    EXPECT_EQ(hud().gongneng_txt->getString(), "Campaign");
    EXPECT_FALSE(hud().suo_dakai->isVisible());

    // The level that the campaign asks for. Its name was already shown before, but the sign that
    // it is open appears only now.
    level = 6;
    pass(1.1f);
    EXPECT_TRUE(hud().suo_dakai->isVisible());
    tapText("Campaign");
    EXPECT_EQ(unlocks().features.front()->playerLv, 6);
    pass(1.1f);
    EXPECT_FALSE(hud().gongneng_jiesuo->isVisible());
}

}  // namespace
