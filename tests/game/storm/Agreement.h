#pragma once

#include "engine/base/Values.h"
#include "game/models/State.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <random>
#include <ranges>
#include <string>
#include <vector>

class PracticeServer;

/// What one side holds to be true. To note 0 or "" is the same as to note nothing.
class Ledger {
public:
    template <class T>
    void note(const std::string& what, const T& value) {
        if (value != T{}) entries[what] = fmt::to_string(value);
    }
    /// For one of many: `note("item", 200201, count)`.
    template <class Id, class T>
    void note(std::string_view kind, const Id& id, const T& value) {
        note(fmt::format("{} {}", kind, id), value);
    }

    std::map<std::string, std::string> entries;
};

/// Something that game and server must agree on after every storm. Each feature has its own in `tests/game/FEATURE/Storm.cpp`:
///
///     const Agreement gold([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
///         inGame.note("gold", player().gold);
///         onServer.note("gold", server.player()->dictionary("user")->integer64("gold"));
///     });
struct Agreement {
    explicit Agreement(void (*note)(PracticeServer& server, Ledger& inGame, Ledger& onServer));

    /// A line for each thing that the two see differently.
    static std::vector<std::string> differences(PracticeServer& server);
};

/// Notes numbers of the game, each beside what a record of the server has under its key.
void noteBoth(Ledger& inGame, Ledger& onServer, std::string_view subject, const engine::Dictionary* record,
              std::initializer_list<std::pair<const char*, int64_t>> numbers);

/// A time of the server in seconds while it lies ahead, else 0: each side forgets what is over when it suits it.
int64_t endAhead(int64_t end);

/// The dictionaries of a list.
std::vector<engine::Dictionary*> entriesOf(const engine::Array* list);

/// Chance that a seed repeats.
class Dice {
public:
    explicit Dice(unsigned seed) : m_random(seed) {}

    int below(int count) { return int(m_random() % unsigned(count)); }
    float between(float least, float most) { return least + (most - least) * float(below(10'000)) / 10'000; }
    bool percent(int chance) { return below(100) < chance; }
    /// The address of an element; null when there is none.
    template <class Range>
    auto* oneOf(Range&& range) {
        auto count = int(std::ranges::distance(range));
        return count == 0 ? nullptr : &*std::ranges::next(range.begin(), below(count));
    }
    template <class T>
    void shuffle(std::vector<T>& entries) {
        std::ranges::shuffle(entries, m_random);
    }

private:
    std::mt19937 m_random;
};

/// A request that the random player makes now and then straight at a controller, as its screen would: taps alone seldom reach
/// what lies deep.
///
///     const Whim cancel("cancels work", [](Dice& dice) {
///         queues().startCancelQueue(dice.oneOf(state().allQueuesInfo)->first);
///     });
struct Whim {
    Whim(const char* name, void (*follow)(Dice& dice));

    /// In the order of their names.
    static const std::map<std::string, void (*)(Dice&)>& all();
};
