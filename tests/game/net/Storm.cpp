#include "host/server/ServerTime.h"
#include "tests/game/storm/Agreement.h"

namespace {

/// Answers may have been on their way for a moment.
const Agreement clocks([](PracticeServer&, Ledger& inGame, Ledger&) {
    constexpr int64_t moment = 4;
    int64_t late = ServerTime::now() / ServerTime::second - unixTime();
    if (std::abs(late) > moment) inGame.note("seconds by which the clock is late", late);
});

}  // namespace
