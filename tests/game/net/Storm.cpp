#include "host/server/ServerTime.h"
#include "tests/game/storm/Agreement.h"

namespace {

/// The way of the log-in data takes some seconds, by which the clock may be late.
const Agreement clocks([](PracticeServer&, Ledger& inGame, Ledger&) {
    constexpr int64_t longestWay = 10;
    int64_t late = ServerTime::now() / ServerTime::second - unixTime();
    if (std::abs(late) > longestWay) inGame.note("seconds by which the clock is late", late);
});

}  // namespace
