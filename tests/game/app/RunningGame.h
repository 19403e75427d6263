#pragma once

#include "engine/system/Clock.h"
#include "game/models/GlobalData.h"
#include "tests/game/app/PlayedGame.h"

#include <gmock/gmock.h>

/// Things that happened, by name and in their order, with the data that each carried.
class Journal {
public:
    void add(std::string_view name, engine::Object* data);
    void clear() { m_entries.clear(); }

    std::vector<std::string> names() const;
    /// The names, which are then forgotten.
    std::vector<std::string> take();
    int count(std::string_view name) const;
    /// The value, dictionary or array that the latest of this name carried; else null.
    engine::Object* last(std::string_view name) const;
    /// Whether the latest of this name carried this JSON, each value in its kind. A dictionary may hold more than is named.
    testing::AssertionResult has(std::string_view name, std::string_view json = "{}") const;

private:
    std::vector<std::pair<std::string, engine::Ref<engine::Object>>> m_entries;
};

/// The fixture of whatever needs the game. A row in a table of commands reads:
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

    Journal sent;    // the commands that left the game
    Journal posted;  // all news
};

/// How many of an item the player has, as the game knows it.
int countOf(int itemId);
/// Makes all bonuses on an effect add up to this.
void setBonus(int effect, float value);

/// Writes down some of the news that are posted.
class Newsreader {
public:
    explicit Newsreader(std::initializer_list<const char*> names);
    ~Newsreader();
    Newsreader(const Newsreader&) = delete;

    std::vector<std::string> take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;

private:
    struct Reader;
    std::vector<engine::Ref<Reader>> m_readers;
};
