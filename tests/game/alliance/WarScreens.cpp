/*
 * Builds a table of the alliance's war and event screens, each a name with a function that opens
 * its view. Some entries also name a `.prepare` function or a `.player`. The helpers above the
 * table first put wars, fights or an event's start time in place and then create the view, so that
 * it finds them when it asks. Names with a suffix such as `_defence` or `_coming` show the same
 * view in another situation.
 */
#include "game/alliance/events/AllianceActBossView.h"
#include "game/alliance/events/AllianceActivityRewardView.h"
#include "game/alliance/events/AllianceActivityView.h"
#include "game/alliance/events/MonsterSiegeCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/war/AllianceMassTeamView.h"
#include "game/alliance/war/AllianceWarDetailView.h"
#include "game/alliance/war/AllianceWarResultView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/YuanJunDetailView.h"
#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/events/views/ActivityRewardView.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Alliances.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

void openWars(PlayedGame& game, std::initializer_list<Object*> wars) {
    Wars::list(game.server, wars);
    openFullView(AllianceWarView::create());
}

// The view takes a parsed `AllianceTeamInfo`, not the server's dictionary, so the same war is
// listed on the server and parsed here. The war needs at least one member, because `back()` on an
// empty list is undefined.
void openDetail(PlayedGame& game, Dictionary* war) {
    Wars::list(game.server, {war});
    auto* team = Wars::recordFor(war);
    // For a rally the last member is Percy, whose troops arrive in 90 seconds, so the opened entry
    // is one that is still on its way.
    team->member.back()->open = true;
    openFullView(AllianceWarDetailView::create(team));
}

// The view comes first and gets half a second, so that it is there to hear the taps. Then every
// march on the server is tapped by its uuid.
void openReinforcements(PlayedGame& game) {
    openFullView(YuanJunDetailView::create());
    PlayedGame::pass(0.5f);
    for (auto& march : March::all(game.server)) post(News::alliesTroopsTapped, boxed(march.uuid()));
}

// Adds one fight of each kind, older as the kind grows: kind 0 is from now, kind 4 from 80,000
// seconds ago, kind 8 from 160,000. Kinds 6 and 8 are won, and only in kind 8 do the others
// attack.
void fillBulletin(PlayedGame& game) {
    for (int kind : {0, 4, 6, 8}) {
        auto* ours = recordOf(
            {{"name", "Rowena"}, {"asn", "RVN"}, {"aid", ownLord(game.server).allianceId}, {"monsterId", 9801}});
        auto* theirs = recordOf({{"name", "Baldur of the Northern Marches"}, {"asn", "WLF"}, {"monsterId", 9901}});
        listAt(*ownAlliance(game.server), "fights")
            .add(recordOf({{"type", kind},
                           {"time", Wars::in(-kind * 20'000)},
                           {"win", int(kind >= 6)},
                           {"att", kind == 8 ? theirs : ours},
                           {"def", kind == 8 ? ours : theirs}}));
    }
}

// The rank is taken on the server before the command goes out, so that the server judges the
// request by an officer's rank.
void callMonsters(PlayedGame& game) {
    takeRank(game.server, AllianceRank::Officer);
    (new MonsterSiegeStartCommand)->sendAndRelease();
}

/// Opens the view that fetches what is known of the siege.
void askForSiege() {
    openPopup(AllianceActivityView::create());
    // Leaves time for the answer to come in before the popup is taken away.
    PlayedGame::pass(0.5f);
    popups().removeAllPopupView();
}

// `startsIn` is in seconds from now: 0 lets the event begin at once, 90,000 puts it 25 hours
// ahead.
void openBoss(int64_t startsIn) {
    auto* event = events().getActObj("57006");
    if (!event) return;  // the random player comes here from games that have no such event
    event->startTime = gameTime() + startsIn;
    openPopup(AllianceActBossView::create(event));
}

// The rewards come in both shapes: type 5 has a plain number as its value, type 7 a dictionary
// with an id and a count.
void openPrizes() {
    auto* first = parseJsonDictionary(
        R"({"rank": 0, "reward": [{"type": 5, "value": 3000}, {"type": 7, "value": {"id": 200201, "num": 2}}]})");
    auto* second = parseJsonDictionary(R"({"rank": 1, "reward": [{"type": 5, "value": 1000}]})");
    openPopup(ActivityRewardView::create(listOf({first, second}), ActivityRewardView::Alliances));
}

const Screens war{
    {"AllianceWarView",
     [](PlayedGame& game) {
         // `razing(-5)` arrived five seconds ago and ends in 295, so this tower is already being
         // razed.
         openWars(game, {Wars::razing(-5), Wars::march(),
                         Wars::rally(R"({"targetType": 9, "targetName": "", "targetPic": "", "monsterId": 91001})"),
                         Wars::rally(R"({"targetType": 12, "targetId": 577081, "targetName": "", "targetPic": ""})")});
     }},
    {"AllianceWarView_defence",
     [](PlayedGame& game) {
         openWars(game, {Wars::march(Wars::ofMonsters), Wars::rally(Wars::againstUs)});
     }},
    {"AllianceWarView_alone", [] { openFullView(AllianceWarView::create()); }, {.player = PlayedGame::newcomer}},
    {"AllianceWarDetailView", [](PlayedGame& game) { openDetail(game, Wars::rally(Wars::ledByRowena)); }},
    {"AllianceWarDetailView_defence", [](PlayedGame& game) { openDetail(game, Wars::rally(Wars::againstUs)); }},
    {"AllianceWarResultView", [] { openFullView(AllianceWarResultView::create()); }, {.prepare = fillBulletin}},
    {"AllianceMassTeamView", [] { openPopup(AllianceMassTeamView::create(783618)); }},
    {"YuanJunDetailView",
     openReinforcements,
     {.prepare = [](PlayedGame& game) { Wars::bringOn(game.server, Wars::RaidAndHelp); }}},
    {"AllianceActivityView", [] { openPopup(AllianceActivityView::create()); }},
    {"AllianceActivityView_running", [] { openPopup(AllianceActivityView::create()); }, {.prepare = callMonsters}},
    {"AllianceActivityRewardView", [] { openPopup(AllianceActivityRewardView::create()); }, {.prepare = askForSiege}},
    {"ActivityRewardView", openPrizes},
    {"AllianceActBossView", [] { openBoss(0); }},
    {"AllianceActBossView_coming", [] { openBoss(90'000); }},
};

}  // namespace
