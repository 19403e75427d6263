/*
 * Tests the HUD itself: counters, the builders' queue, entries and their taps, titles over full
 * views and the calls for attention. Most tests run in a logged-in game, set the models directly,
 * let time pass or post news, and then read the HUD's texts or visible nodes. Taps go through the
 * same places a finger would touch, and their effect is read from the open view, the posted news
 * or the changed building. The last tests use a screen set up by name instead, in a tablet's
 * format.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Director.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/BuildQueueCell.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/MainLayer.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/Forging.h"
#include "game/events/ActivityController.h"
#include "game/events/views/ActivityListView.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/TaskCollectionView.h"
#include "game/scripts/LuaController.h"
#include "game/store/offers/RepayView.h"
#include "game/store/vip/VipDetailView.h"
#include "game/texts/Hud.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/Village.h"
#include "game/world/WorldController.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/Story.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace BuildingKey;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr int firstQueue = BuildQueueCell::firstQueue;

/// A player of the practice server in his city, who reads the HUD and taps on it.
struct HudTest : RunningGame {
    // The greetings have to go first: an open view would hide entries and take the taps meant for
    // the HUD.
    HudTest() {
        logIn();
        dismissGreetings();
    }

    // Reads the HUD alone. Texts that appear elsewhere, such as fly hints, must be read from the
    // scene.
    static std::vector<std::string> texts() { return textsOn(&hud()); }
    static Vec2 placeOf(std::string_view entry) { return middleOf(hud().getNodeByIndex(entry)); }
};

// Counts the nodes in a tree that show the given picture. A hidden node ends the search there, so
// its children do not count even if they are visible themselves. Pictures are compared by their
// frame in the cache, not by name.
int timesSeen(std::string_view picture, const Node* node) {
    if (!node->isVisible()) return 0;
    auto* sprite = dynamic_cast<const Sprite*>(node);
    int times = sprite && sprite->getFrame() == FrameCache::shared().getFrame(picture);
    for (auto& child : node->getChildren()) times += timesSeen(picture, child);
    return times;
}

/// A full view without anything in it.
struct EmptyView : PopupBaseView {
    static PopupBaseView* create() { return make<EmptyView>(); }
};

TEST_F(HudTest, CountersFollowWhatThePlayerOwnsAndFloatTheChange) {
    state().resourceInfo.wood = 999;
    state().resourceInfo.food = 2'500'000;
    post(News::resourcesChanged, BoolValue::create(true));
    EXPECT_THAT(texts(), Contains("999"));
    // Times(1) also makes sure that the amount is not shown a second time elsewhere on the HUD.
    EXPECT_THAT(texts(), Contains("2.5M").Times(1));

    state().resourceInfo.wood += 1500;
    state().resourceInfo.food -= 700;
    state().resourceInfo.silver += 45;
    post(News::resourcesChanged);
    // Gains and losses are shown as the difference from the last news, with sign and separators:
    // 999 to 2499 gives +1,500. After three seconds the text is gone.
    EXPECT_THAT(texts(), testing::IsSupersetOf({std::string("+1,500"), std::string("+45")}));
    EXPECT_THAT(texts(), Contains("-700").Times(1));
    pass(3);
    EXPECT_THAT(texts(), Not(Contains("+1,500")));

    // The gold counter runs towards the amount it is given, so 100 must not be there after half a
    // second. It is reached although player().gold stays 0.
    player().gold = 0;
    hud().updateGold(100);
    pass(0.5f);
    EXPECT_THAT(texts(), Not(Contains("100")));
    pass(10);
    EXPECT_THAT(texts(), Contains("100"));
}

TEST_F(HudTest, TheQueueShowsItsWorkUntilItCanBeFinishedForFree) {
    auto work = [] { return QueueController::findQueue(firstQueue); };
    ASSERT_FALSE(work()->key.empty());
    double now = double(gameTime());
    // 3700 seconds are one hour, one minute and 40 seconds, hence 01:01:40.
    work()->updateTime = now + 3700;
    pass(0.02f);
    EXPECT_THAT(texts(), Contains("01:01:40"));
    EXPECT_THAT(texts(), Not(Contains("Free")));

    int building = atoi(work()->key.c_str());
    int level = state().imperialInfo[building].level;
    // Exactly freeSpdT seconds are left, or slightly less after the pass, so the work may now be
    // finished for free.
    work()->updateTime = now + double(state().freeSpdT);
    pass(0.02f);
    EXPECT_THAT(texts(), Contains("Free"));

    server.on("queue.ccd", [](const Dictionary&, Reply& reply) { reply.set("finished", 1); });
    // Long enough for the bubble beside the hammer to fade. The tap at x = 200 falls where it was,
    // the one at x = 60 on the button, and only the second raises the level.
    pass(5);
    tap(hud().m_buildNode->toWorld({200, 20}));
    EXPECT_EQ(state().imperialInfo[building].level, level) << "a bubble that has faded takes no taps";
    tap(hud().m_buildNode->toWorld({60, 20}));
    EXPECT_EQ(state().imperialInfo[building].level, level + 1);
    EXPECT_THAT(texts(), Not(Contains("Free")));
}

// The tip belongs to a span of time: 700 seconds are too early and 599 are in it, but at 300,
// which equals freeSpdT, the work is free and needs no VIP. A VIP time that ends now counts as
// over, while one with 1000 seconds left suppresses the tip.
TEST_F(HudTest, TheQueueRecommendsVipShortlyBeforeTheEnd) {
    auto tip = textFor(Text::vipBuildersFinishSooner);
    auto now = gameTime();
    state().freeSpdT = 300;
    struct Case {
        int secondsLeft;
        int64_t vipEnd;
        bool isRecommended;
    };
    for (auto& [secondsLeft, vipEnd, isRecommended] : {Case{700, now, false}, Case{599, now, true}, Case{598, now + 1000, false},
                                                       Case{597, now, true}, Case{300, now, false}}) {
        player().vipEndTime = vipEnd;
        QueueController::findQueue(firstQueue)->updateTime = double(now) + secondsLeft;
        pass(0.02f);
        // Value turns the matcher into a bool, so one line can check both outcomes. The seconds
        // differ in each case and tell which one failed.
        EXPECT_EQ(testing::Value(texts(), Contains(tip)), isRecommended) << secondsLeft;
    }
}

// The flag is stored under the player's uid, so each player has his own. With forgetsFirstVisit
// set, the next arrival on the map clears the flag instead of setting it.
TEST_F(HudTest, RemembersTheFirstVisitToTheWorldMap) {
    auto hasVisited = [] { return KeyValueStore::shared().flag(player().uid + "isFirstPop"); };
    // Only the scene's id and the news change; the map itself is not entered.
    auto goTo = [](SceneController::Scene scene) {
        scenes().currentSceneId = scene;
        post(News::sceneChanged);
    };
    EXPECT_FALSE(hasVisited());
    goTo(SceneController::World);
    EXPECT_TRUE(hasVisited());
    world().forgetsFirstVisit = true;
    goTo(SceneController::World);
    EXPECT_FALSE(hasVisited());
    goTo(SceneController::City);
}

TEST_F(HudTest, ARentedQueueThatIsOverIsOfferedAgain) {
    auto* queue = QueueController::findQueue(firstQueue);
    // An empty key means that the queue has no work. With its rent 100 seconds over, a tap must
    // ask about renting and not lead to a building.
    queue->key.clear();
    queue->updateTime = 0;
    queue->endTime = double(gameTime()) - 100;
    pass(0.02f);
    tap(hud().m_buildNode->toWorld({60, 20}));
    EXPECT_TRUE(front<YesNoDialog>());
}

// The Back key works from the top down. It first closes the view, which brings the entries back
// and takes the title away, and only with nothing open does it ask about leaving.
TEST_F(HudTest, FullViewsGetATitleAndTheBackKeyLeavesThem) {
    auto* bag = hud().getNodeByIndex("UI_goods");
    auto* view = EmptyView::create();
    popups().addPopupInView(view);
    view->setTitleName("Research");
    EXPECT_THAT(texts(), Contains("Research"));
    EXPECT_TRUE(isNodeVisible(hud().m_popupReturnBtn));
    EXPECT_FALSE(isNodeVisible(bag));

    press(Key::Back);
    EXPECT_EQ(front(), nullptr);
    EXPECT_THAT(texts(), Not(Contains("Research")));
    EXPECT_TRUE(isNodeVisible(bag));

    press(Key::Back);
    EXPECT_TRUE(front<YesNoDialog>()) << "asks whether to leave the game";
}

TEST_F(HudTest, ANoticeStaysOnTheTitleWhenAViewComesBack) {
    // Looks the notice up anew each time and gives its place in world coordinates, so it can be
    // compared even if its parents have moved.
    auto placeOfNotice = [] { return scripts().getChatNoticeContainer()->getChildByTag(LuaController::TopChannel)->toWorld({}); };
    // Two views, so that the first Back uncovers another full view and the notice has to stay. The
    // second Back leaves the city, where the notice sits lower.
    for (int views = 0; views < 2; ++views) openFullView(EmptyView::create());
    // Wall time is in milliseconds, so 60'000 is one minute.
    double inAMinute = double(Clock::shared().wallTime()) + 60'000;
    scripts().addSystemUpdate(inAMinute, true, "news", FlyHintType::Tip, "");
    auto onTitle = placeOfNotice();
    press(Key::Back);
    ASSERT_TRUE(isAnyViewOpen());
    EXPECT_EQ(placeOfNotice(), onTitle);
    press(Key::Back);
    EXPECT_LT(placeOfNotice().y, onTitle.y);
}

TEST_F(HudTest, TheVillageButtonStaysOutOfFullViews) {
    scenes().gotoScene(SceneController::World);
    pass(3);
    for (auto title : {HudTitle::Plain, HudTitle::Building, HudTitle::Kingdom}) {
        // From the second title on, this also checks that the news at the end of the previous
        // round has brought the button back.
        EXPECT_TRUE(isNodeVisible(hud().m_skillBG));
        hud().showPopupView(title);
        EXPECT_FALSE(isNodeVisible(hud().m_skillBG));
        post(News::sceneChanged);
    }
}

TEST_F(HudTest, OnTheMapTheOffersStandClearOfAlertsAndMakeRoomForPopups) {
    scenes().gotoScene(SceneController::World);
    // The city burns for ten more minutes, in milliseconds, so an alert stands beside the offers
    // while they are checked.
    state().cityDefFireTime = mapTime() + 600'000;
    hurry(3);
    auto offers = textFor(Text::hudOffers);
    EXPECT_THAT(texts(), Contains(offers));
    popups().addPopupView(EmptyView::create());
    EXPECT_THAT(texts(), Not(Contains(offers)));
    popups().removeAllPopupView();
    EXPECT_THAT(texts(), Contains(offers));

    // A fixed place on purpose: if the alert pushed the offers aside or covered them, this tap
    // would not open their list.
    tap(Vec2{596, 196});
    EXPECT_TRUE(front<ActivityListView>());
}

TEST_F(HudTest, ViewsThatSpendGoldShowItAndTheQuestsTellOfTheWayBack) {
    // The list needs its type written out, since the two pointers are of different classes. Both
    // views are created before the first one opens.
    for (auto* view : std::initializer_list<PopupBaseView*>{VipDetailView::create(), RepayView::create()}) {
        openFullView(view);
        EXPECT_THAT(texts(), Contains(CC_CMDITOA(player().gold)));
    }
    openFullView(TaskCollectionView::create());
    // Opening the view may post news of its own; only what the Back key causes is to be counted.
    posted.clear();
    press(Key::Back);
    EXPECT_EQ(posted.count(News::guidePointUsed), 2) << "AC_back, and SO_back as all views";
}

// Opening a full view has to end the move itself and not just hide its bar, or the next tap in the
// city could still place the building.
TEST_F(HudTest, WhoTurnsToAFullViewMovesNoBuildingAnyMore) {
    city().OpenMoveBuild();
    city().SetMoveBuildPos(3);
    hurry(0.5f);
    auto bar = textFor(Text::tapNewPlace);
    EXPECT_THAT(texts(), Contains(bar));
    openFullView(VipDetailView::create());
    EXPECT_THAT(texts(), Not(Contains(bar)));
    EXPECT_FALSE(city().isMoving());
}

TEST_F(HudTest, TheBackKeyClosesWhatIsOpenInTheCity) {
    constexpr int wallRoom = 3;
    auto& castle = *MainLayer::getInstance();
    // Without a pause the key comes before the buttons appear. The visit must end then too, and
    // they must not turn up afterwards, which is why two seconds pass before the check.
    for (float pause : {2.f, 0.f}) {  // the buttons are shown, or about to be
        castle.onMoveToBuildAndPlayByPos(wallRoom, true);
        hurry(pause);
        press(Key::Back);
        hurry(2);
        EXPECT_FALSE(castle.isVisitingRoom());
    }
    // Moving a building comes before the question about quitting: the first Back only ends the
    // move and opens nothing.
    city().OpenMoveBuild();
    press(Key::Back);
    EXPECT_FALSE(city().isMoving());
    EXPECT_FALSE(isAnyViewOpen());
    press(Key::Back);
    EXPECT_TRUE(front<YesNoDialog>()) << "nothing else is open: he is asked whether to quit";
}

// A tap posts exactly these two pieces of news in this order. A touch that ends 31 units to the
// side counts as a drag and posts neither of them. The popups are removed in between because a
// view opened by the tap would cover the next entry.
TEST_F(HudTest, EntriesOpenByTapsAndNotByDrags) {
    auto takeNews = [this] { return posted.take({"guide_index_change", "msg_close_tile_info"}); };
    posted.clear();
    for (auto* entry : {"UI_goods", "UI_mail", "UI_head"}) {
        tap(placeOf(entry));
        EXPECT_THAT(takeNews(), ElementsAre("guide_index_change", "msg_close_tile_info")) << entry;
        popups().removeAllPopupView();
        posted.clear();
        touch(placeOf(entry), placeOf(entry) + Vec2{31, 0});
        EXPECT_THAT(takeNews(), IsEmpty()) << entry;
    }
    constexpr Vec2 word{0, -42};  // below the picture
    for (auto* entry : {"UI_goods", "UI_mail"}) {
        tap(placeOf(entry) + word);
        EXPECT_GT(posted.count(News::guidePointUsed), 0) << entry;
        popups().removeAllPopupView();
    }
}

TEST_F(HudTest, PicturesAreSmallerWhileHeld) {
    auto* bag = hud().getNodeByIndex("UI_goods");
    // Measured between two corners in world coordinates, because scaling a node does not change
    // its content size.
    auto width = [=] { return bag->toWorld({bag->getContentSize().width, 0}).x - bag->toWorld({0, 0}).x; };
    float usual = width();
    auto& input = EventDispatcher::shared();
    Vec2 place = placeOf("UI_goods");
    input.touchDown(0, place);
    pass(0.2f);
    EXPECT_LT(width(), usual);
    // The finger is lifted 50 units away, so the picture must regain its size even when the touch
    // was no tap.
    input.touchUp(0, place + Vec2{50, 0});
    pass(0.2f);
    EXPECT_EQ(width(), usual);
}

// Only the finger that came first counts. While it is held, a full tap of the second on another
// entry opens nothing, and a second finger resting elsewhere does not spoil the first one's
// release.
TEST_F(HudTest, ASecondFingerLeavesTheFirstItsTap) {
    auto& input = EventDispatcher::shared();
    posted.clear();
    input.touchDown(0, placeOf("UI_goods"));
    input.touchDown(1, placeOf("UI_mail"));
    input.touchUp(1, placeOf("UI_mail"));
    pass(0.1f);
    EXPECT_FALSE(isAnyViewOpen());
    input.touchDown(1, {320, 600});
    input.touchUp(0, placeOf("UI_goods"));
    input.touchUp(1, {320, 600});
    pass(0.1f);
    EXPECT_EQ(posted.count(News::guidePointUsed), 1);
    EXPECT_TRUE(isAnyViewOpen());
}

TEST_F(HudTest, WithoutAVillageItsButtonSaysHowToGetOne) {
    // Removed before the map is entered, so the button is set up without a village.
    std::erase_if(state().imperialInfo, [](auto& entry) { return entry.second.isVillage(); });
    scenes().gotoScene(SceneController::World);
    pass(3);
    auto* dot = hud().m_skillBG->getParent()->getChildren().back().get();
    EXPECT_FALSE(dot->isVisible());
    tap(hud().m_skillBG);
    pass(0.5f);
    // The hint lies outside the HUD, so the whole scene has to be read.
    EXPECT_THAT(textsOn(scenes().getRootScene()), Contains(textFor(Text::noVillageYet)));
}

TEST_F(HudTest, TheHammerShowsWhatTheBuildersDo) {
    EXPECT_THAT(textsOn(hud().m_buildNode), Contains("Wall"));
    // The wall's work is cancelled first and its name seen to go, so that "Free" can only come
    // from the storehouse.
    queues().startCancelQueue(firstQueue);
    pass(0.2f);
    EXPECT_THAT(textsOn(hud().m_buildNode), Not(Contains("Wall")));
    city().startUpFunBuild(storehouse, 0, false, 0);
    pass(0.2f);
    EXPECT_THAT(textsOn(hud().m_buildNode), Contains("Free")) << "it takes only minutes";
}

// Neither quest gives the builders a place to go: one asks for gathering, the other for a building
// but is finished already. The tap then falls back on the castle.
TEST_F(HudTest, AnIdleBuilderLeadsToTheCastleWhenTheQuestAsksForNoBuilding) {
    constexpr int toGather = 2102402, toUpgradeBarracks = 2100203;
    queues().startCancelQueue(firstQueue);
    auto& quest = *quests().getRecommendQuest();
    for (auto [id, questState] : {std::pair<int, int>(toGather, QuestState::Open), {toUpgradeBarracks, QuestState::Finished}}) {
        quest.parse(rowFor(id));
        // Set after parsing, so that these values hold whatever the row brings.
        quest.state = questState;
        quest.order = 1;  // before all others
        pass(0.4f);
        tap(firstOf<BuildQueueCell>(hud().m_buildNode));
        pass(3);
        EXPECT_EQ(scenes().currentSceneId, SceneController::City);
        EXPECT_TRUE(MainLayer::getInstance()->getBuildNameById(BuildingType::Main, "upgradeBtn")) << id;
        // Otherwise the buttons of the first round would satisfy the check in the second.
        MainLayer::getInstance()->hideButtons();
    }
}

// Each round has just one obstacle. In the first the castle is being upgraded while the limit is a
// level higher; in the second it is idle but has reached the limit. Both times the player gets
// only the hint.
TEST_F(HudTest, AnIdleBuilderLeadsToNothingThatIsBuiltOrCannotGrow) {
    queues().startCancelQueue(firstQueue);
    auto& quest = *quests().getRecommendQuest();
    quest.parse(rowFor(2100116));  // to upgrade the castle
    quest.order = 1;
    pass(0.4f);
    auto& castle = *city().findHighest(BuildingType::Main);
    for (bool isBeingBuilt : {true, false}) {
        castle.state = isBeingBuilt ? BuildingState::Upgrading : BuildingState::Idle;
        state().playerMaxK3 = castle.level + isBeingBuilt;
        // A hint left from the first round would make the second pass without a new one.
        popups().removeAllFlyHints();
        tap(firstOf<BuildQueueCell>(hud().m_buildNode));
        pass(3);
        EXPECT_FALSE(MainLayer::getInstance()->isShowingButtons());
        EXPECT_THAT(textsOn(Director::shared().getRunningScene()), Contains(textFor(Text::buildersAreIdle)));
    }
}

TEST_F(HudTest, AHordeOnItsWayNamesItsWaveOnceThatIsKnown) {
    auto& horde = events().monsterAreaEvent;
    horde.beginTime = gameTime() + 600;
    for (int wave : {0, 4}) {
        horde.nextRound = wave;
        auto read = textsOn(BuildQueueCell::create(BuildQueueCell::siegeEntry));
        // The count is compared with a bool, so wave 0 must give no such text and wave 4 exactly
        // one.
        EXPECT_EQ(std::ranges::count_if(read, [](auto& text) { return text.starts_with("Wave"); }), wave > 0);
    }
}

// No news is posted when the horde appears or the alliance is lost: the HUD has to notice both by
// itself within 1.1 seconds.
TEST_F(HudTest, OnlyAnAllianceHasBannersAgainstAHorde) {
    auto* horde = make<ActivityEventObj>();
    horde->activityEnum = EventKind::Horde;
    horde->endTime = gameTime() + 600;
    events().activityList.emplace_back(horde);
    pass(1.1f);
    EXPECT_TRUE(isNodeVisible(hud().m_qibingNode));
    player().allianceId.clear();
    pass(1.1f);
    EXPECT_FALSE(isNodeVisible(hud().m_qibingNode));
}

TEST_F(HudTest, TheVillageButtonLeadsWhereSomethingWaits) {
    auto first = Village::all().front();
    // Stores a copy of a building under another key. The copy's itemId has to match that key, and
    // its position is changed so that it does not share the original's place.
    auto addCopy = [](const FunBuildInfo& building, int key, int pos) -> FunBuildInfo& {
        auto& copy = state().imperialInfo[key] = building;
        copy.itemId = key;
        copy.pos = pos;
        return copy;
    };
    constexpr int pos = FunBuildInfo::firstVillagePos + 1;
    // The parts of a village stand at ten times its position, so they move along with it: position
    // 12 would put them at 120.
    for (int type : Village::parts) addCopy(first.building(type), FunBuildController::keyOfVillagePart(type, pos), pos * 10);
    auto& second = addCopy(first.record(), FunBuildController::getBuildKey(BuildingType::Village, pos), pos);
    second.worldPointId = first.tile() + 1;
    // The second village is full, while the first is emptied and starts anew just now. Only the
    // second has something to collect, so its place must be the one named, although it is not the
    // first in the list.
    second.alreadyOwnRes = first.capacity();
    auto& emptied = state().imperialInfo.at(first.record().itemId);
    emptied.alreadyOwnRes = 0;
    emptied.startOccupyTime = gameTime();

    scenes().gotoScene(SceneController::World);
    pass(3);
    tap(hud().m_skillBG);
    pass(0.5f);
    EXPECT_THAT(textsOn(front()), Contains(placeText(second.worldPointId)));
}

TEST_F(HudTest, PowerCountsUpAndDropsAtOnce) {
    // Gives the counter its starting value; without it the rise of 1000 would not be measured from
    // the known number.
    hud().setUserData();
    auto& power = player().armyPower;
    auto before = int64_t(player().getTotalPower());
    auto shown = [](int64_t number) { return CC_CMDITOA(number); };
    // A rise is counted up, so the new number is missing after 0.3 seconds and there after three
    // more. A loss is shown at once, without time passing: 1000 up and 500 down leave 500 above
    // the start.
    power += 1000;
    hud().setUserData();
    pass(0.3f);
    EXPECT_THAT(texts(), Not(Contains(shown(before + 1000))));
    pass(3);
    EXPECT_THAT(texts(), Contains(shown(before + 1000)));
    power -= 500;
    hud().setUserData();
    EXPECT_THAT(texts(), Contains(shown(before + 500)));
}

TEST_F(HudTest, TheLordIsCalledWhileHeHasSomethingToWear) {
    auto isCalled = [] {
        pass(0.1f);
        return timesSeen("hud_alert.png", &hud()) == 1;
    };
    // No equipment, levelUp equal to the level and no generals: the first check proves that
    // nothing calls the lord in this state. The alert after that can only come from the new piece,
    // and it goes once the piece is worn.
    equipment().retInitData(json("{}"));
    state().lordInfo.levelUp = player().level;
    state().generals.clear();
    EXPECT_FALSE(isCalled());
    equipment().addPiece(json(R"({"uuid": "new", "itemId": 1000000})"));
    EXPECT_TRUE(isCalled());
    equipment().retPutOnEquipment("new");
    EXPECT_FALSE(isCalled());
}

TEST_F(HudTest, TheLordIsCalledToANewForge) {
    constexpr int bootsRecipe = 1000145;
    equipment().retInitData(json("{}"));
    // One tool of each family the recipe needs, so that the boots could be forged if there were a
    // forge.
    for (int family : Forging::familiesOf(equipment().getKind(bootsRecipe))) toolOf(family).setCNT(1);
    // extract takes the forge out and keeps its record, so the same building can be put back
    // unchanged.
    auto forge = state().imperialInfo.extract(Forging::buildingKey());
    pass(0.1f);
    // Other dots may be lit already, so only the increase by one is checked.
    int before = timesSeen("hud_dot.png", &hud());
    state().imperialInfo.insert(std::move(forge));
    post(News::buildingsChanged);
    pass(0.1f);
    EXPECT_EQ(timesSeen("hud_dot.png", &hud()), before + 1);
}

/// On a tablet, with all that may call for him at once.
struct BusyKing : testing::TestWithParam<const char*> {
    // Makes tapPicture callable from this test, which is not a Story itself. It is called through
    // the class name, so no Finger is ever created.
    struct Finger : Story {
        using Story::tapPicture;
    };
};

TEST_P(BusyKing, ReachesHisGifts) {
    // 640 by 852 is close to 3:4, wider for its height than a phone, so there is less room for the
    // crown beside the alerts.
    ScreenVisit visit(Screens::named(GetParam()), {640, 852});
    ASSERT_TRUE(visit.open());
    visit.settle();
    PlayedGame::pass(1);
    Finger::tapPicture("icon_crown.png");
    PlayedGame::pass(1);
    EXPECT_TRUE(PlayedGame::front<ManagerKingdomView>());
}

// The screen's name also names the test, so it may contain only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, BusyKing, testing::Values("Hud_alerts", "Hud_world"), [](auto& test) { return test.param; });

}  // namespace
