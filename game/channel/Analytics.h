#pragma once

#include "engine/base/Object.h"

#include <string_view>

/// Tells the channel's statistics how the game is played.
class Analytics : public engine::Object {
public:
    static Analytics* getInstance();

    void startSession();
    void stopSession();
    void setAccount();
    void onChargeSuccess(std::string_view order);
    void onChargeFail(std::string_view order, std::string_view reason);
};
