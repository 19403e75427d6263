#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/models/world/OfficeInfo.h"
#include "game/net/NetController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/ServerCity.h"
#include "host/server/ServerTime.h"
#include "host/server/world/Moves.h"
#include "tests/game/legacy/DragonVillager.h"
#include "tests/game/lord/ActiveSkills.h"
#include "tests/game/quests/Pupil.h"
#include "tests/game/storm/BadLine.h"
#include "tests/game/storm/Diary.h"
#include "tests/game/storm/RandomPlayer.h"
#include "tests/game/storm/Seeds.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

#include <fmt/ranges.h>

using namespace engine;
using testing::AssertionFailure;
using testing::AssertionResult;
using testing::AssertionSuccess;

namespace {

constexpr int movesOfAStorm = 45;

/// Game and server are compared after each storm, or a later reconnection would mend unseen what an earlier one has broken.
const Weather storms[] = {
    {.name = "slow", .longestDelay = 3},
    {.name = "refusing", .longestDelay = 2, .refusals = 35},
    {.name = "lossy", .longestDelay = 1, .lostRequests = 10, .lostReplies = 25, .lateReplies = 5},
    {.name = "breaking", .longestDelay = 2, .refusals = 10, .lostReplies = 10, .drops = 12},
    {.name = "silent", .longestDelay = 2, .silences = 5},
};
const Weather vandalism{.name = "damaging", .longestDelay = 1, .refusals = 5, .drops = 3, .damage = 70};

/// Whether a finger gets through to the city or the map anywhere.
bool canTouchScene() {
    constexpr int behindTheScene = 1'000'000;
    auto& input = EventDispatcher::shared();
    bool isReached = false;
    auto* probe = TouchListener::create();
    probe->onBegan = [&](Touch*) { return isReached = true; };
    input.addListener(probe, behindTheScene);
    for (float y = 250; y < 900 && !isReached; y += 100) {
        input.touchDown(0, {y / 2, y});
        input.deliver();
        input.cancelTouches();
        input.deliver();
    }
    input.removeListener(probe);
    return isReached;
}

void teachActiveSkill(PlayedGame& game) {
    offerActiveSkills();
    listAt(*game.server.player()->array("userGenerals")->dictionary(0), "ability")
        .add(recordOf({{"id", "50002"}, {"622300", 1}}));
}

/// An alliance, and the kingdom.
void lead(PlayedGame& game) {
    auto alliance = describeOwnAlliance(game.server)->text("uid");
    setMembership(game.server, membersOf(game.server, alliance).front().uid, alliance, AllianceRank::Officer);
    setMembership(game.server, game.server.uid(), alliance, AllianceRank::Leader);
    appoint(game.server, OfficeInfo::king, game.server.uid());
}

void emigrate(PlayedGame& game) { settleIn(game.server, {.kingdom = 3, .x = 400, .y = 400}); }

/// Whoever can pay gets further than to the store.
void enrich(PracticeServer& server, Dice dice) {
    ServerCity city(server);
    city.giveGold(1'000'000);
    for (auto& item : groupFor("goods")->keys())
        if (dice.percent(20)) city.addItem(intOf(item), 3);
}

/// Who plays, by the seed in turn.
const struct Start {
    const char* player = PlayedGame::rowena;
    bool hasTutorial = false;  // or, for Rowena, its later lessons
    void (*endow)(PlayedGame&) = nullptr;
} starts[] = {{.player = PlayedGame::newcomer},
              {},
              {.hasTutorial = true},
              {.endow = settleDragons},
              {.player = PlayedGame::newcomer, .hasTutorial = true},
              {.endow = teachActiveSkill},
              {.player = PlayedGame::newcomer, .endow = emigrate},
              {.endow = lead}};

/// A storm begins at any hour of the week, every other one shortly before the server's day ends.
double secondsToStart(int seed) {
    using namespace ServerTime;
    int turn = seed / int(std::size(starts));
    auto untilMidnight = beginningOf(Span::Today) + day - now();
    auto wait = turn % 2 == 0 ? turn * hour % week : untilMidnight - 100 * second + turn % 7 * day;
    return double(wait) / second;
}

class StormTest : public Pupil, public testing::WithParamInterface<int> {
protected:
    StormTest() {
        srand48(GetParam());
        Clock::shared().step(secondsToStart(GetParam()));
        Diary::begin(GetParam());
        auto& start = starts[size_t(GetParam()) % std::size(starts)];
        rowFor("game_guide")->set("on", int(start.hasTutorial));
        server.changePlayer(start.player);
        if (start.endow) start.endow(*this);
        if (GetParam() / int(std::size(starts)) % 2 == 0) enrich(server, Dice(unsigned(GetParam())));
        line = make<BadLine>(server, GetParam());
        if (start.hasTutorial) begin(start.player);
        else logIn(start.player);
    }
    ~StormTest() override { Diary::end(); }

    void playIn(const Weather& weather) {
        line->setWeather(weather);
        for (int move = 0; move < movesOfAStorm; ++move) player.makeMove();
        line->setWeather({});
    }

    /// The line is good again: the game must come to rest by itself, and be playable.
    AssertionResult recovers() {
        player.lookAfresh();
        if (!getsIn()) return failure("The game does not get past the loading scene");
        if (!comesToRest()) return failure("The game does not come to rest with its server");
        if (!getsIn() || !comesToRest()) return failure("The game does not get in again");
        if (!tryUntil([] { return !firstOf<WaitInterface>(Director::shared().getRunningScene()); }, 5,
                      [this] { player.wait(1); }))
            return failure("A waiting wheel stays");
        return AssertionSuccess();
    }

    AssertionResult agrees() {
        std::vector<std::string> differences;
        auto isAgreed = [&] { return (differences = Agreement::differences(server)).empty(); };
        // Work may be ending just now, and only the city leads buildings through their last step.
        auto lookAround = [this] {
            scenes().gotoScene(SceneController::City);
            player.wait(1, 3);
        };
        if (tryUntil(isAgreed, 15, lookAround)) return AssertionSuccess();
        return failure(fmt::format("Game and server disagree:\n{}", fmt::join(differences, "\n")));
    }

    AssertionResult isUnblocked() {
        auto isFree = [] { return popups().getCurrViewCount() == 0 && canTouchScene(); };
        if (!isLoading() && guide().isInTutorial()) return isLedOn();
        auto tryToLeave = [this] { popups().getCurrViewCount() > 0 ? player.closePopup() : player.wait(1, 2); };
        if (tryUntil([&] { return isLoading() || guide().isInTutorial() || isFree(); }, 60, tryToLeave))
            return AssertionSuccess();
        return failure("The screen is blocked");
    }

private:
    static bool isLoading() { return scenes().currentSceneId == SceneController::Loading; }

    static bool tryUntil(const std::function<bool()>& isSo, int tries, const std::function<void()>& attempt) {
        for (; !isSo(); attempt())
            if (tries-- == 0) return false;
        return true;
    }

    /// Whoever does as he is told, and closes what he has opened besides, gets to the next step.
    AssertionResult isLedOn() {
        auto at = step();
        auto follow = [&] {
            player.followGuide();
            if (step() == at) tryUntil([] { return popups().getCurrViewCount() == 0; }, 60, [this] { player.closePopup(); });
        };
        if (tryUntil([&] { return isLoading() || step() != at; }, 4, follow)) return AssertionSuccess();
        return failure("The tutorial does not go on from " + at);
    }

    bool getsIn() {
        return tryUntil([] { return !isLoading(); }, 200, [this] { player.walkIn(); });
    }

    /// A player who is asked whether to connect again says so in the end.
    bool comesToRest() {
        int tries = 0;
        auto isAtRest = [this] { return isLoading() || (line->isEmpty() && transport().isAtRest()); };
        return tryUntil(isAtRest, 100, [&] {
            if (++tries % 10 == 0) transport().connect();
            player.wait(line->isEmpty() && tries > 2 ? 6 : 1.5f, 3);
        });
    }

    static AssertionResult failure(const std::string& what) {
        Node* shown = front();
        if (!shown) shown = Director::shared().getRunningScene();
        return AssertionFailure() << what << "\nOn the screen: " << fmt::to_string(fmt::join(textsOn(shown), " | ")) << "\n"
                                  << Diary::lastPage();
    }

    RandomPlayer player{*this, unsigned(GetParam())};
    Ref<BadLine> line;
};

TEST_P(StormTest, TheGameAgreesWithTheServerAfterwards) {
    for (auto& weather : storms) {
        playIn(weather);
        ASSERT_TRUE(recovers());
        ASSERT_TRUE(agrees());
        ASSERT_TRUE(isUnblocked());
    }
    playIn(vandalism);
    ASSERT_TRUE(recovers());   // damaged data that are still under way would pass for the fresh ones
    transport().doubtState();  // a damaged number stays wrong until these
    ASSERT_TRUE(recovers());
    ASSERT_TRUE(isUnblocked());
}

INSTANTIATE_TEST_SUITE_P(, StormTest, seeds(), nameOfSeed);

}  // namespace
