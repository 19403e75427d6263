/*
 * Checks what the player reads when the server turns a command down or its answer is lost, and
 * when he is to read nothing. A test names a command and a refusal code with refuse, lets that
 * command go out, either by hand or through a view or a fetch of fresh data, gives the game time
 * with pass, and compares the texts on screen(). The refusal has to be set before the command is
 * sent, or the practice server would carry it out. Where several commands share one text, popups
 * and flying hints are cleared between them, so that an old notice cannot pass for a new one.
 */
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/war/YuanJunDetailView.h"
#include "game/app/DeviceCommands.h"
#include "game/base/LocalController.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/TaxCommands.h"
#include "game/buildings/income/VillageYield.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/buildings/status/CityFireCommands.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/castle/CityCommands.h"
#include "game/chat/ChatController.h"
#include "game/chat/ModerationCommands.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/StatusCommands.h"
#include "game/items/ToolCommands.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/ProfileCommands.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/quests/AchievementCommands.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/store/GoldPacks.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/troops/TrainingCommands.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/commands/SearchCommands.h"
#include "game/world/marches/MarchOrder.h"
#include "host/server/Refusal.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"

#include <gmock/gmock.h>

namespace {

using testing::Contains, testing::Not;

struct RefusalNotices : Story {};

/// A refusal changes nothing on the screen: without a word his tap would seem lost, or the order carried out.
TEST_F(RefusalNotices, ThePlayerReadsWhyHisOrderIsNotCarriedOut) {
    // Commands from many corners of the game, since the notice must not depend on which screen or
    // manager sent the order. Their arguments matter little here, as the server refuses by name.
    CommandBase* orders[] = {
        new AllianceCommentCheck("al_wolves"),
        new AllianceCommentShieldAdd("7", ""),
        new AllianceLeaderReplaceCommand,
        new AllianceSetRankNameCommand({"Cub"}),
        new AllianceSetTerritoryNameCommand({"Den"}),
        new BuildCollectCommand("building_1"),
        new CancelStatusItemCommand(StatusKind::CitySkin),
        new DragonBuildUpgradeCommand("building_1", GoldMode::None),
        new FunChangeResCommand("village_1", VillageFood),
        new GeneralAbilityChooseCommand("general_417", 0),
        new HavestEquipCommand("queue_20"),
        new HavestMilitiaManCommand,
        new ItemComposeCommand(200001),
        new KingdomKingChooseCommand("7"),
        new LotteryCanCelCmd,
        new MedalSaveCommand("medal_1"),
        new PushSettingCommand(1, 0, 0, false),
        new QueueCCDCommand(QueueInfo(), "item_200201", 0),
        new QueueCancelCommand("queue_2"),
        new QueueRentCommand("queue_2", 3600, nullptr),
        new SetUserEquipShowCommand(0),
        new SweepDetailCommand,
        new ToolMerchantRefreshCommand,
        new WorldDelFavoriteCommand(7, 1),
        new WorldImposeQueryCommand,
        new WorldMarchSpeedUpCommand("march_1", "item_200211"),
        new WorldSearchPointCommand(0, 3),
        new ZodiacGuardianChooseCommand("7", 1),
        new daltoncmd(1),
        new setScrollEquipSwitchCommand(0),
    };
    for (auto* order : orders) {
        // Taken before the order is handed over, so that the failure message below need not touch
        // the command again.
        auto name = order->getCommand();
        refuse(name, Refusal::NotAllowed);
        deliver(order);
        pass(0.3f);
        EXPECT_THAT(screen(), Contains(textFor(Refusal::NotAllowed))) << name;
        // The same text is expected from the next order. Were it still on the screen, that order
        // would pass without a notice of its own.
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
        pass(0.1f);
    }
}

/// Also when the command words its refusals in a way of its own. Of a lost order he reads only once he can see what has become
/// of it.
TEST_F(RefusalNotices, WhoWaitsForAnAnswerReadsThatItIsLost) {
    // The table below copies these two pointers, so the comparisons of notice with question and
    // order compare addresses, not letters. A command that merely asks may be repeated; one that
    // changes something may already have been carried out, hence the second wording.
    auto *question = "No answer has come. Please try again.",
         *order = "No answer has come. Please see whether your order was carried out.";
    const std::pair<CommandBase*, const char*> commands[] = {
        {new WorldSearchPointCommand(0, 3), nullptr},  // nobody waits for this one
        {new WorldSearchPointCommand(0, 3), question},
        {new WorldMarchCheck(7, WorldCityType::PlayerCity, MarchMode::WantsToFight), question},
        {new AddDefenseCommand, order},
        {new ApplyAllianceCommand("al_wolves"), order},
        {new CreateAllianceCommand("Second Home", "", "", "", "en"), order},
        {new KingsGiftPostCommand("7", 1, "Sam"), order},
        {new WorldMarchCommand(MarchOrder()), order},
    };
    for (auto [command, notice] : commands) {
        auto name = command->getCommand();
        // With a delay of 5 the answer is still on its way when the line is cut after 0.2 seconds,
        // so the command has gone out and its answer is lost.
        server.delay = 5;
        if (notice) sendAndWait(command);
        else command->sendAndRelease();
        pass(0.2f);
        // Set back before the loss, so that the new line and its log-in are not held up as well.
        server.delay = 0;
        server.loseConnection();
        // Compares whole texts: a longer text that merely contains the sentence does not count.
        auto isRead = [=](const char* text) { return std::ranges::count(screen(), text) > 0; };
        pass(0.5f);
        // Half a second after the loss a question has its notice. For the rows with order or
        // nullptr the comparison is false, so there this sentence must be missing.
        EXPECT_EQ(isRead(question), notice == question) << name;
        EXPECT_FALSE(isRead(order)) << name;
        // The second wording has to wait until the game is connected again and has fresh data to
        // look at; it must be absent above and appear within 20 seconds here.
        if (notice == order) EXPECT_TRUE(passUntil([&] { return isRead(order); }, 20)) << name;
        // The next round cuts the line again and needs one that is whole, not one still being
        // repaired.
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 20));
        popups().removeAllFlyHints();
        pass(0.1f);
    }
}

/// A busy server may turn all of it down.
TEST_F(RefusalNotices, WhatTheGameAsksByItselfIsRefusedInSilence) {
    // Works in two rounds: the first fetch finds out which commands the game sends by itself at
    // this place, the second meets a refusal for them. login.init is spared, because it brings the
    // fresh data on which the second round depends.
    auto expectSilence = [this](const char* place, const char* question) {
        sent.clear();
        fetchState();
        auto asked = sent.names();
        // Without this, a place that asks for nothing would pass as silent.
        EXPECT_THAT(asked, Contains(question));
        for (auto& name : asked)
            if (name != "login.init") refuse(name, Refusal::NotYet);
        fetchState();
        hurry(1);
        EXPECT_THAT(screen(), Not(Contains(textFor(Refusal::NotYet)))) << place;
    };
    expectSilence("in the city", "medal.list");
    open(YuanJunDetailView::create());
    expectSilence("on a screen that follows the news", "al.ref.list");
    // Refused before the view opens, so that a question sent while opening is covered as well as
    // those after fetchState.
    refuse("monster.siege.activity.info", Refusal::NotYet);
    open(WatchtowerView::create(city().getMaxLvBuildByType(BuildingType::Watchtower)));
    expectSilence("on the watchtower", "monster.siege.activity.info");
}

/// The page asks for what a larger castle may have opened, a moment after it has shown the tasks that are known.
TEST_F(RefusalNotices, WhoReadsHisDailyTasksIsNotToldThatTheyCannotBeFetchedAgain) {
    // Opened before the refusal is set, so that the first list of tasks arrives and the page has
    // something to show.
    open(DailyActiveView::create());
    refuse("daily.quest.ls", Refusal::NotYet);
    fetchState();
    // Cleared after the fetch, so that the count below covers what is asked during the five
    // seconds that follow. Exactly one also means that the refused question is not repeated.
    sent.clear();
    hurry(5);
    EXPECT_EQ(sent.count("daily.quest.ls"), 1);
    EXPECT_THAT(screen(), Not(Contains(textFor(Refusal::NotYet))));
}

// Each row pairs a command name with the thing in the game that sends it. The count of 1 shows
// that the question went out and met its refusal; without it, a screen free of notices would prove
// nothing.
TEST_F(RefusalNotices, WhatThePlayerHasNotAskedForInterruptsNobody) {
    const std::pair<const char*, std::function<void()>> questions[] = {
        {"achieve.ls", [] { city().updateDataAboutBuild(city().getMaxLvBuildByType(BuildingType::Main)); }},
        {"signIn.info", [] { events().showEnterViewByType("sign_pop"); }},
        {"get.user.info.multi", [] { chat().getMultiUserInfo({edda}); }},
        {"exchange.info", [] { GoldPacks::fetchNextOf(GoldExchangeItem()); }},
    };
    for (auto& [name, ask] : questions) {
        refuse(name, Refusal::NotYet);
        sent.clear();
        ask();
        pass(0.5f);
        EXPECT_EQ(sent.count(name), 1);
        EXPECT_THAT(screen(), Not(Contains(textFor(Refusal::NotYet)))) << name;
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
    }
}

/// Fresh data take the offers of an exchange with them, which has then to ask for them.
TEST_F(RefusalNotices, WhoIsLeftWithAnEmptyListReadsWhy) {
    // Here the notice is wanted, unlike in the tests above. The first offers arrive undisturbed,
    // and only the question after the fresh data is refused.
    events().createRwdViewByActId("57005");
    settle();
    refuse("act.exchange", Refusal::NotYet);
    fetchState();
    EXPECT_THAT(screen(), Contains(textFor(Refusal::NotYet)));
}

// A refusal made by code alone brings no values to fill a gap in its text. Two of the reasons
// therefore have a wording that needs none, and the third is told in general words.
TEST_F(RefusalNotices, NobodyReadsASentenceInWhichANumberOrANameIsMissing) {
    // The element type is deduced from the first row, which is why that one spells out std::pair;
    // the bare braces of the others are converted to it.
    for (auto [code, words] : {std::pair(Text::noFurtherVillageYet, "You can't have another village yet."),
                               {Text::tooNewToDonate, "You have only just joined."},
                               {Text::foundingNeedsHigherCastle, "That can't be done."}}) {
        refuse("build.collect", code);
        deliver(new BuildCollectCommand("building_1"));
        pass(0.3f);
        EXPECT_THAT(screen(), Contains(words));
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
    }
}

/// A newer server may have reasons that this app has no words for.
TEST_F(RefusalNotices, ACodeWithoutATextIsShownAsItIs) {
    CommandBase* orders[] = {
        new AddDefenseCommand,
        new ApplyAllianceCommand("al_wolves"),
        new ChatBanCommand("7", 60),
        new SoldierStrengthenCommand("107001"),
        new WorldMarchCommand(MarchOrder()),
    };
    for (auto* order : orders) {
        auto name = order->getCommand();
        refuse(name, "E987654");
        deliver(order);
        pass(0.3f);
        // Contains looks for an entry equal to the code, so the code has to stand as a text of its
        // own and not inside a sentence.
        EXPECT_THAT(screen(), Contains("E987654")) << name;
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
        pass(0.1f);
    }
}

}  // namespace
