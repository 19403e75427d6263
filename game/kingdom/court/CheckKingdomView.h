/*
 * Shows a kingdom's court and gives way to ManagerKingdomView when the reply names the player as
 * king of his own kingdom, outside a cross fight.
 */
#pragma once

#include "engine/layout/Layout.h"
#include "game/kingdom/court/CourtView.h"
#include "game/net/NetResult.h"
#include "game/world/Kingdoms.h"

/// A kingdom as anybody sees it.
class CheckKingdomView : public CourtView {
public:
    static CheckKingdomView* create(int kingdom = shownKingdom()) { return engine::makeInitialised<CheckKingdomView>(kingdom); }
    bool init(int kingdom);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void getOfficersData(NetResult* result) override;
    bool isPlayersOwn() const;
    void giveWayToKing();

    // Visible only when the reply's "officers" array has no entries.
    CCSafeObject<engine::Node> m_noKingText;
};
