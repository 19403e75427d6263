#pragma once

#include "engine/base/Values.h"
#include "game/events/model/LotteryPrizes.h"

#include <map>
#include <optional>

/// A card that the player has turned.
struct DrawnCard {
    LotteryPrize prize;  // before any multiplier
    int order = 0;       // how many were turned before it
    bool isShown = false;
};

/// How the two lotteries stand.
struct LotteryActInfo {
    enum Type : int { Wheel = 1, Cards = 2 };

    int type = Wheel;                // the one that is played next
    int superMode = 0;               // nothing turns it on; it would make each turn cost chips
    int times1 = 0, times2 = 0;      // draws in each so far
    std::vector<LotteryPrize> deck;  // in the order in which it is shown
    std::map<int, DrawnCard> drawn;  // by position
    std::vector<int> drawnIds;       // in their order, while the game lasts
    LotteryPrize wheelPrize;         // of the latest turn
    bool hasRewards = true;          // false for a game of cards that has just begun; nothing reads it
};

/// The wheel of fortune, and the game of nine cards that a chest on it opens.
class LotteryController : public engine::Object, public LotteryPrizes {
public:
    static constexpr size_t cardCount = 9;
    // In the key-value store: the deck in the order in which it is shown, and what the screens remember of one game.
    static constexpr auto deckKey = "lottery.reward.info";
    static constexpr auto shownPositionsKey = "lotteryAct2Show_preview_reward0";  // "3,7"
    static constexpr auto previewRewardKey = "lotteryAct2Show_preview_reward", previewKey = "lotteryact_preview";

    static LotteryController* shared();

    /// Takes the state of the wheel and the cards.
    void parseLotteryData(const engine::Dictionary* data);
    /// Takes the prices of the wheel and the cards from the server's settings.
    void parseLotteryData2(const engine::Dictionary* settings);

    // What the server has granted, see LotteryCommands.h
    /// Gives the player what the wheel has won, or begins the game of cards.
    void lotteryActCmdBack(const engine::Dictionary* params);
    /// Gives the player what the card has won, and notes that it is turned.
    void lotteryAct2CmdBack(const engine::Dictionary* params);
    /// Takes the time of the latest turn of the wheel, on which depends whether the next one is free. Refusals tell it, too.
    void noteTurn(const engine::Dictionary* params);
    /// Tells what the latest turn has won, where no wheel shows it.
    void tellWheelPrize() const;
    /// Goes back to the wheel. The cards stay to be looked at.
    void endCardGame();

    /// Whether the wheel has not been turned today.
    bool isFirstTime() const;
    /// What the next turn costs in chips.
    int getLotteryCost1() const;
    /// What the next card costs in diamonds.
    int getLotteryCost2() const;
    /// The sectors of the wheel.
    const std::vector<LotteryPrize>& getLotteryReward() const { return m_wheel; }

    /// The prize of a turned card.
    std::optional<LotteryPrize> getReward2Map(int position) const;
    /// Notes a turned card. The last one ends the game.
    void setReward2Map(int position, const DrawnCard& card);

    // Whether the wheel and the cards are offered: 0 for no
    int getOpenFlag() const { return m_openFlag; }
    void setOpenFlag(int flag) { m_openFlag = flag; }
    int getOpenFlag2() const { return m_openFlag2; }
    void setOpenFlag2(int flag) { m_openFlag2 = flag; }
    int getOpenFlag2_ko() const { return m_openFlag2Korea; }
    void setOpenFlag2_ko(int flag) { m_openFlag2Korea = flag; }

    /// The gold that stands in for a missing chip, or a missing diamond.
    float getRate() const { return m_rate; }
    float getRate2() const { return m_rate2; }
    /// Whether a draw waits for its reply.
    bool getSendCMD() const { return m_isDrawing; }
    /// Sets whether a draw is under way.
    void setSendCMD(bool isDrawing) { m_isDrawing = isDrawing; }

    // Nothing in the game calls these.
    const std::vector<LotteryPrize>& getSuperLotteryReward() const { return m_superWheel; }
    /// Which turn the card at a position was, from 1; 0 for one that was not turned.
    int getStepByPos(int position) const;
    /// The position of a turned card with this prize that has not been shown yet; now it counts as shown.
    std::optional<int> getStep(const LotteryPrize& prize);
    /// Whether the latest card has this prize.
    bool isMultiReward(int id) const;
    /// The prize at a place of the deck.
    std::optional<LotteryPrize> getRewardInfo(int index) const;
    /// When the wheel was last turned, in the server's milliseconds.
    double getUpdateTime() const { return m_updateTime; }

    LotteryActInfo lotteryInfo;
    int superWheelPrice = 0;  // in chips; nothing reads it

private:
    void restoreDeck(const std::string& cards);
    void restoreDrawn(const std::string& cards);
    void dealDeck(const std::string& cards);
    void beginCardGame(const std::string& cards);

    std::vector<LotteryPrize> m_wheel, m_superWheel;
    int m_wheelPrice = 0;
    std::vector<int> m_cardPrices;  // by how many were turned before
    float m_rate = 0.01f, m_rate2 = 20;
    double m_updateTime = 0;
    bool m_isDrawing = false;
    int m_openFlag = 0;
    int m_openFlag2 = 0;
    int m_openFlag2Korea = 0;  // on the Korean store
};

inline LotteryController& lottery() { return *LotteryController::shared(); }
