#pragma once

#include "game/ui/popups/PopupBaseView.h"

class GoldExchangeItem;

/// The frame of the offers and rewards that greet a player one after the other. When it is gone, the next one comes.
class RechargeACTVCell : public PopupBaseView {
public:
    /// Who opens the frame.
    enum Caller : int { Script = 12, Greeting = 14 };

    /// The best offer that runs, unless that is one for which there is no popup; null for none.
    static GoldExchangeItem* offerToShow();
    /// Shows the best offer that runs; null when there is none.
    static RechargeACTVCell* create(Caller caller);
    /// Null when the player has all month cards that are sold.
    static RechargeACTVCell* createMonthCard(Caller caller);
    static RechargeACTVCell* createDailyRwd(Caller caller);
    static RechargeACTVCell* createDailyGuideRwd(Caller caller);

    explicit RechargeACTVCell(Caller caller);

private:
    /// Lets the next greeting come. That waits while the player chooses a friend for the pack, for he may come back to the offer.
    void cleanup() override;
    /// A tap beside the board closes the frame.
    RechargeACTVCell* host(engine::Node* view, engine::Node* board);
    /// Shows an offer that a script draws, and adds the cross that it lacks. False when the script fails.
    bool hostScripted(const GoldExchangeItem& pack);
    void closeAtEndOfSale();

    Caller m_caller;
    std::string m_scriptedPack;  // the id of the offer that a script draws
};
