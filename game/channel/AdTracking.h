#pragma once

#include "game/base/ProcessObject.h"

#include <map>
#include <string>
#include <string_view>

/// Tells the channel's advertisers what became of their players.
class AdTracking : public ProcessObject<AdTracking> {
public:
    using Report = std::map<std::string, std::string>;

    bool isFunctionSupported(std::string_view name) const;

    void onRegister(std::string_view userId);
    void onLogin(const Report& report);
    void onLevelUp(const Report& report) { trackIfSupported("onLevelUp", report); }
    void onStartToPay(const Report& report) { trackIfSupported("onStartToPay", report); }
    void onPay(const Report& report);

    // Nothing in the game calls these. They are fixed reports, to try a channel's tracking with.
    void onCreateRole();
    void trackEvent();

private:
    void trackIfSupported(std::string_view event, const Report& report);
};
