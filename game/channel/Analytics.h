#pragma once

#include "engine/base/Object.h"

#include <cstdint>
#include <string>
#include <string_view>

/// Tells the channel's statistics how the game is played.
class Analytics : public engine::Object {
public:
    static Analytics* getInstance();

    void startSession();
    void stopSession();
    void setAccount();
    /// Gold was spent: on what, how many, how much, and which kind of thing it was.
    void onPurchase(const std::string& item, const std::string& count, int64_t gold, const std::string& kind);
    void onChargeSuccess(std::string_view order);
    void onChargeFail(std::string_view order, std::string_view reason);
};
