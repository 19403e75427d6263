#pragma once

#include "game/base/ProcessObject.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

/// Tells the channel's statistics how the game is played.
class Analytics : public ProcessObject<Analytics> {
public:
    using Report = std::map<std::string, std::string>;

    void startSession();
    void stopSession();
    /// Sets how long a pause may be that does not end the session.
    void setSessionContinueMillis(int milliseconds);
    void setCaptureUncaughtException(bool captures);
    bool isFunctionSupported(std::string_view name) const;

    void logError(std::string_view id, std::string_view message);
    void logEvent(std::string_view id);
    void logEvent(std::string_view id, const Report& report);
    void logTimedEventBegin(std::string_view id);
    void logTimedEventEnd(std::string_view id);
    /// Reports that the tutorial has reached a step.
    void doGuide(const std::string& step);
    /// Reports who plays, and how far he is.
    void setAccount();

    // Money was spent
    void onChargeRequest(const Report& report);
    void onChargeSuccess(std::string_view order);
    void onChargeFail(const std::string& order, const std::string& reason);
    /// Reports that gold was spent: on what, how many, how much, and which kind of thing it was. Without `gold`, the item's own
    /// price and type are told.
    void onPurchase(const std::string& item, const std::string& count, int64_t gold, const std::string& kind);

    // Nothing in the game calls these. They are fixed reports, to try a channel's statistics with.
    void onChargeOnlySuccess();
    void onUse();
    void onReward();
    void startLevel();
    void finishLevel();
    void failLevel();
    void startTask();
    void finishTask();
    void failTask();
};

/// Tells what the player has paid, before he is left with the gold that a reply names by `goldKey`.
void reportGoldSpent(const engine::Dictionary* reply, std::string_view goldKey, const std::string& item, const std::string& kind);
