#pragma once

#include "engine/system/Clock.h"
#include "game/models/GlobalData.h"
#include "tests/game/app/Journal.h"
#include "tests/game/app/PlayedGame.h"

/// The fixture of whatever needs the game. A command is tested so:
///
///     logInWithoutScene();
///     answerWith("talent.reset", R"({"gold": 70})");
///     deliver(new TalentResetCommand(30));
///     EXPECT_TRUE(sent.has("talent.reset", R"({"gold": 30})"));
///     EXPECT_EQ(posted.count("talentChange"), 1);
class RunningGame : public testing::Test, public PlayedGame {
protected:
    explicit RunningGame(engine::Size window = {640, 1136});
    ~RunningGame() override;

    /// From now on the server answers a command so, whatever it would have said.
    void answerWith(std::string_view command, std::string_view json);
    void refuse(std::string_view command, std::string_view errorCode);
    /// Sends a new command, or has the server push, and waits until that has been dealt with. The journals start anew.
    void deliver(class CommandBase* command);
    void deliverPush(std::string_view name, std::string_view json = "{}");
    /// Delivers a command, and returns what its sender hears. To hear nothing is a failure.
    engine::Ref<class NetResult> ask(CommandBase* command);
    /// Waits for the server's answer, and until what it brings has slid in.
    static void settle() { hurry(0.6f); }
    /// Has the game fetch its data anew, as after a lost reply, and its screens follow.
    static void fetchState();

    /// What a text in JSON says.
    static engine::Dictionary* json(std::string_view text);

    Journal sent;       // the commands that left the game
    Newsreader posted;  // all news
};

/// How many of an item the player has, as the game knows it.
int countOf(int itemId);
/// Makes all bonuses on an effect add up to this.
void setBonus(int effect, float value);
