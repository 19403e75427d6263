#pragma once

#include "game/hud/HudNodes.h"

#include <cstdint>

struct KingdomFight;

/// Looks after a player who fights in another kingdom: asks whether he stays for the next round, and takes him home in the end.
class HudKingdomFight : public engine::Object {
public:
    enum class Prompt { None, NextRound, LastRound };
    /// What the player is asked so many seconds before the fight ends.
    static Prompt promptAt(int64_t remaining, const KingdomFight& rules);

    explicit HudKingdomFight(const HudNodes& nodes);

    /// Checks once a second whether to ask the player for the next round, or to send him home.
    void crossServerTip();
    /// Asks the player to go home: the server sends him there, and says how to get there.
    void leaveCKFServer(engine::Dictionary* wayHome);

private:
    void insist(std::string_view text, engine::Callback* onEnd);
    void askToLeave();
    void askToFollow();
    void askToStay(Prompt prompt, int64_t remaining);
    void continueNextRound();
    /// Asks again later.
    void cancelTipNextRound();
    /// Asks the server for the way home.
    void leaveCKF();
    /// Goes home.
    void leaveCKFconfirm();

    int64_t m_askToLeaveAgain = 0;  // on the game clock, if the player is still here then
    int m_questionId = 0;           // the view that tells the player to go home
};
