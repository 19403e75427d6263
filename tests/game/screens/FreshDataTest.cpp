#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/Strings.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "game/net/NetController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "host/answers/marches/Army.h"
#include "host/answers/quests/Progress.h"
#include "host/server/Delivery.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Rewards.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/mail/Threads.h"
#include "tests/game/screens/Comparing.h"
#include "tests/game/screens/Traces.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::IsEmpty;

namespace {

constexpr Size window{640, 960};

void raiseLevels(PracticeServer& server) {
    auto& player = *server.player();
    addTo(recordAt(player, "user"), "level", 1);
    for (auto* list : {"building", "science"})
        for (auto& record : recordsIn(listAt(player, list))) addTo(*record, "level", 1);
}

void giveGoods(PracticeServer& server) {
    constexpr std::array newItems = {200201, 200202, 200401, 200612};
    ServerCity city(server);
    for (int resource = 0; resource < 5; ++resource) city.give(resource, 700'000);
    city.giveGold(77);
    for (auto& item : recordsIn(listAt(*server.player(), "items"))) addTo(*item, "count", 3);
    for (int item : newItems) city.addItem(item, 2);
}

void sendAttack(PracticeServer& server) {
    auto& world = recordAt(*server.player(), "world");
    int64_t now = ServerTime::now();
    listAt(world, "enemy")
        .add(recordOf({{"uuid", "attack_1"},
                       {"uid", edda},
                       {"name", "Edda"},
                       {"type", 0},
                       {"xy", world.integer("point") - 5},
                       {"defXy", world.integer("point")},
                       {"createTime", now},
                       {"marchTime", 40 * ServerTime::minute},
                       {"arrivalTime", now + 40 * ServerTime::minute},
                       {"totalTroops", 500}}));
}

void callForHelp(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    if (!alliance) return;
    listAt(*alliance, "helps")
        .add(recordOf({{"helpId", "help_77"},
                       {"senderId", edda},
                       {"qType", 0},
                       {"itemId", "402000"},
                       {"level", 9},
                       {"nowcount", 0},
                       {"maxcount", 9},
                       {"ends", ServerTime::now() + 3 * ServerTime::hour}}));
}

/// The leader stays: boards that only the server draws up name him.
void demoteAnAlly(PracticeServer& server) {
    if (ownAlliance(server)) setMembership(server, edda, ownLord(server).allianceId, AllianceRank::Lowest);
}

/// The player's rank and contribution are no more what they were, nor is what his alliance asks of applicants.
void changeAlliance(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    if (!alliance) return;
    auto& own = membership(server);
    update(*alliance, *recordOf({{"recruit", 1 - alliance->integer("recruit")}, {"castleRestriction", 9}, {"intro", "Hold"}}));
    addTo(*alliance, "allianceLevel", alliance->integer("allianceLevel") > 1 ? -1 : 1);
    own.set("accPoint", own.integer("accPoint") / 3);
    if (own.integer("rank") < AllianceRank::Leader)
        setMembership(server, server.uid(), ownLord(server).allianceId, AllianceRank::Officer);
}

void restockShops(PracticeServer& server) {
    auto& goods = listAt(server.kept("merchant"), "goods");
    goods.clear();
    for (auto& good : recordsIn(*groupFor("merchant")) | std::views::take(4)) {
        auto* laidOut = copyOf(*good);
        laidOut->set("num", 1);
        goods.add(laidOut);
    }
    auto* alliance = ownAlliance(server);
    if (!alliance) return;
    auto& stock = recordAt(*alliance, "stock");
    for (auto& item : stock.keys()) addTo(stock, item, 5);
}

void sendMails(PracticeServer& server) {
    sendMail(server, recordOf({{"type", +MailType::KeyedNotice}, {"title", "Well done"}, {"contents", "All of it"}}));
    sendMail(server, recordOf({{"type", +MailType::Conversation},
                               {"fromUid", osmund},
                               {"fromName", "Osmund"},
                               {"title", "The gate"},
                               {"contents", "Who holds the gate?"}}));
    sendJson(server, monsterReport(0));
    sendJson(server, gatheringReport);
}

void changeArmy(PracticeServer& server) {
    constexpr std::pair<const char*, const char*> counts[] = {{"army", "free"}, {"fort", "free"}, {"hospital", "dead"}};
    for (auto [list, count] : counts)
        for (auto& record : recordsIn(listAt(*server.player(), list))) addTo(*record, count, 7);
}

void wishAtThePool(PracticeServer& server) {
    if (auto* pool = server.player()->as<Dictionary>("pray")) addTo(*pool, "prayCount", 1);
}

void blockAWriter(PracticeServer& server) {
    listAt(*server.player(), "chatShield").add(recordOf({{"other", edda}, {"uuid", "block_77"}, {"name", "Edda"}}));
}

/// As after his own orders whose answers were lost.
void changeLord(PracticeServer& server) {
    auto& player = *server.player();
    update(recordAt(player, "user"), *recordOf({{"name", "Robin"}, {"pic", "g041"}}));
    addTo(recordAt(player, "assets"), "winPoint", 700);
    for (auto& general : recordsIn(listAt(player, "userGenerals")))
        for (auto& tree : recordsIn(listAt(*general, "ability")))
            for (auto& skill : tree->keys())
                if (skill != "id") addTo(*tree, skill, 1);
}

void claimEventPrizes(PracticeServer& server) {
    auto& player = *server.player();
    for (auto* list : {"sdTask", "ckfTask"})
        for (auto& task : recordsIn(listAt(player, list)) | std::views::take(2)) task->set("state", +QuestState::Claimed);
    recordAt(player, "mine").set("rewards", rewardsOf("7,200201,9"));
}

/// Much happens of which the game hears nothing, until it fetches its data anew.
void missNews(PracticeServer& server) {
    auto line = PoorLine::losing(server);
    raiseLevels(server);
    giveGoods(server);
    sendAttack(server);
    callForHelp(server);
    demoteAnAlly(server);
    changeAlliance(server);
    restockShops(server);
    sendMails(server);
    changeArmy(server);
    wishAtThePool(server);
    blockAWriter(server);
    changeLord(server);
    claimEventPrizes(server);
    PlayedGame::hurry(0.2f);
    line.heal();
    transport().doubtState();
}

constexpr int64_t midnight = 1'700'006'400'000, lateEvening = midnight - 40 * ServerTime::second;

/// Whatever grows with time has then grown as far in each game.
void waitForMomentOfReading() {
    bool hasSeenMidnight = PlayedGame::beginning == lateEvening;
    int64_t moment = hasSeenMidnight ? midnight + 25 * ServerTime::second : PlayedGame::beginning + 35 * ServerTime::second;
    if (auto left = moment - ServerTime::now(); left > 0) PlayedGame::skip(double(left) / ServerTime::second);
}

std::vector<std::string> readInTime() {
    waitForMomentOfReading();
    return readScreen();
}

void catchUpOnMissedNews(PracticeServer& server) {
    auto* before = PlayedGame::front();
    missNews(server);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(2.5f);
    auto* ofLevel = PlayedGame::front<UserUpgradeView>();
    if (ofLevel && ofLevel != before) ofLevel->closeSelf();
}

/// Opens as its entry does. On a bad line no answer arrives from then on: what the screen asks for, it has to ask for again.
class Opening {
public:
    explicit Opening(const ScreenEntry& plain) : entry(plain) {
        entry.open = [this, &plain](PlayedGame& game) {
            Weak<PopupBaseView> before = PlayedGame::front();
            plain.open(game);
            if (!isLineBad) return;
            game.server.carrier = [=, this, isView = !plain.setting.close](const std::string& name, Dictionary* params, bool) {
                bool isOpen = !isView || (PlayedGame::front() && PlayedGame::front() != before);
                if (isOpen) hasLost = true;
                else deliver(name, params);  // it makes the view
            };
        };
    }
    Opening(const Opening&) = delete;

    ScreenEntry entry;
    bool isLineBad = false, hasLost = false;
};

/// Nothing when what the screen is about has gone.
std::optional<std::vector<std::string>> openAndRead(ScreenVisit& visit) {
    if (!visit.open()) return {};
    visit.settle();
    return readInTime();
}

bool openOnBadLine(ScreenVisit& visit, Opening& opening) {
    auto& server = visit.game().server;
    leaveOutOlderMails(server);
    opening.isLineBad = true;
    bool isOpen = visit.open();
    if (!transport().isAtRest()) PlayedGame::hurry(0.5f);
    server.carrier = nullptr;
    opening.isLineBad = false;
    if (opening.hasLost) renewLine(server);
    visit.settle();
    return isOpen;
}

/// All that can be done only so often a day has been done.
void useUpTheDay(PracticeServer& server) {
    auto& player = *server.player();
    for (auto& task : recordsIn(*groupFor("daily_quest"))) advance(server, Goal::of(*task), task->integer("totalNum"));
    for (auto* count : {"sweepAccount", "attv", "attm", "attruins"}) recordAt(player, "world").set(count, 4);
    player.set("storage", 100'000);
}

ScreenEntry afterABusyDay(ScreenEntry entry) {
    entry.setting.prepare = [prepare = entry.setting.prepare](PlayedGame& game) {
        useUpTheDay(game.server);
        transport().doubtState();
        ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
        if (prepare) prepare(game);
    };
    return entry;
}

void passMidnight(PracticeServer&) {
    if (auto left = midnight - ServerTime::now(); left > 0) PlayedGame::hurry(float(left) / ServerTime::second);
    PlayedGame::hurry(2);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(2.5f);
}

/// One calls for help, others donate.
void letAlliesAct(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    if (!alliance) return;
    callForHelp(server);
    auto* call = copyOf(*recordsIn(*alliance->array("helps")).back());
    update(*call, *copyOf(*describeLord(server, *lordOf(server, edda)), {"name", "pic", "picVer", "allianceId"}));
    call->set("isValid", true);
    server.push("push.al.help.new", call);

    for (auto& row : recordsIn(*groupFor("alliancescience"))) {
        auto& research = recordAt(recordAt(*alliance, "science"), row->text("id"));
        research.set("scienceId", row->integer("id"));
        addTo(research, "currentPro", 1);
        server.push("push.al.science", describeAllianceResearch(*alliance, *row));
    }
    addAlliancePoints(server, *alliance, 700);
}

/// Loot and wounded come home from a raid, and half an hour later most has ended that the player's people work on: the server
/// tells of each, or the clock does.
void bringNews(PracticeServer& server) {
    constexpr double halfAnHour = 30 * 60;
    giveGoods(server);
    pushResources(server);
    pushGold(server);
    for (auto& item : recordsIn(listAt(*server.player(), "items"))) pushItem(server, *item);
    changeArmy(server);
    pushUnits(server);
    server.push("hospital.receive", recordOf({{"hospital", listAt(*server.player(), "hospital").clone()}}));
    letAlliesAct(server);
    PlayedGame::hurry(1);
    PlayedGame::skip(halfAnHour);
    PlayedGame::hurry(2);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(0.5f);
    popups().removeAllFlyHints();  // of what has ended
}

bool openOnGoodLine(ScreenVisit& visit, Opening&) {
    bool isOpen = visit.open();
    visit.settle();
    return isOpen;
}

/// Whatever has changed that it reads, a screen asks the server nothing then, and leaves alone what the player has done there.
void expectCalmRefill(PracticeServer& server) {
    Traces::leave();
    auto before = Traces::read();
    std::vector<std::string> sent;
    server.wiretap = [&](const std::string& command, Dictionary*) { sent.push_back(command); };
    Refills::getInstance()->note(StateKind(~0u));
    PlayedGame::pass(0.1f);
    server.wiretap = nullptr;
    EXPECT_THAT(sent, IsEmpty());
    EXPECT_EQ(Traces::read(), before);
}

/// What these show of time begins when they are opened, goes on by itself, or is new: the day's chests raise the lord's level.
const std::set<std::string_view> differentAfterMidnight{"AllianceWarDetailView", "AllianceWarDetailView_defence",
                                                        "AllianceWarView",       "AllianceWarView_defence",
                                                        "BattleScene_beginning", "ChatNotice",
                                                        "QoShakeGuideLayer",     "UserUpgradeView"};

const std::set<std::string_view> differentAfterNews{
    // Only the server knows how others, their marches and the ranks have got on, and tells it to whoever opens the screen
    "ActivityBeginView", "AllianceHome_history", "DragonManageView", "RoleInfoView", "SearchView_alliances", "YuanJunDetailView",
    // They come to their end meanwhile, or are made up by their tables for the moment of opening
    "AllianceWarDetailView", "AllianceWarDetailView_defence", "AllianceWarView", "AllianceWarView_defence", "ChatNotice",
    "DragonScene", "Guide_interlude", "RoomButtons_forging", "TerritoryTile_marches", "TipsWithPicView_ruins", "UseCDToolView",
    "YesNoDialog_time",
    // They show what the player has received last, and once what he has finished last
    "StoreBagView_newcomer", "TaskCollectionView_daily"};

/// Opens a screen, lets something happen, and compares what is read then with the same screen opened anew.
class EveryOpenScreen : public testing::TestWithParam<std::string> {
protected:
    using Happening = void (*)(PracticeServer&);

    const ScreenEntry& entry = Screens::named(GetParam());

    /// With `last` for when the screen has been read.
    static void expectRight(
        const ScreenEntry& entry, bool (*open)(ScreenVisit&, Opening&), Happening happening,
        Happening last = [](PracticeServer&) {}) {
        std::vector<std::string> shown;
        {
            Opening opening(entry);
            ScreenVisit visit(opening.entry, window);
            ASSERT_TRUE(open(visit, opening));
            happening(visit.game().server);
            shown = readInTime();
            last(visit.game().server);
            int scene = scenes().currentSceneId;
            visit.close();
            if (scene == scenes().currentSceneId && shown == openAndRead(visit)) return;
        }
        // The first opening may have left its mark.
        ScreenVisit visit(entry, window);
        happening(visit.game().server);
        auto afresh = openAndRead(visit);
        if (!afresh) return;
        EXPECT_THAT(without(shown, *afresh), IsEmpty()) << "is over";
        EXPECT_THAT(without(*afresh, shown), IsEmpty()) << "is missing";
    }
};

/// Also when the line was bad while it opened.
TEST_P(EveryOpenScreen, IsRightAfterFreshData) { expectRight(entry, openOnBadLine, catchUpOnMissedNews); }

struct ScreenOpenAtMidnight : EveryOpenScreen {};

TEST_P(ScreenOpenAtMidnight, IsRightAfterMidnight) {
    int64_t evening = std::exchange(PlayedGame::beginning, lateEvening);
    expectRight(afterABusyDay(entry), openOnGoodLine, passMidnight);
    PlayedGame::beginning = evening;
}

struct ScreenOpenInTheNews : EveryOpenScreen {};

TEST_P(ScreenOpenInTheNews, IsRightAfterNews) { expectRight(entry, openOnGoodLine, bringNews, expectCalmRefill); }

/// Without those that rightly read otherwise when they are opened anew.
std::vector<std::string> calmScreensBut(const std::set<std::string_view>& different) {
    return screensWhere([&](auto& entry) { return isCalm(entry) && !different.contains(entry.name); });
}

INSTANTIATE_TEST_SUITE_P(, EveryOpenScreen, testing::ValuesIn(screensWhere(isCalm)), nameOfScreen);
INSTANTIATE_TEST_SUITE_P(, ScreenOpenAtMidnight, testing::ValuesIn(calmScreensBut(differentAfterMidnight)), nameOfScreen);
INSTANTIATE_TEST_SUITE_P(, ScreenOpenInTheNews, testing::ValuesIn(calmScreensBut(differentAfterNews)), nameOfScreen);

}  // namespace
