#pragma once

#include "game/net/BannerCommand.h"

/// Tells the server the device's advertising id, which it has missed.
class UserBindGaidCommand : public CommandBase {
public:
    explicit UserBindGaidCommand(std::string_view gaid) : CommandBase("bind.gaid") { putParam("gaid", gaid); }
};

/// Sends the advertising id once the server is known to have none and the device has reported one, whichever comes last.
void bindMissedGaid();

/// Tells the server what this device is, when the server knows another one.
class PhoneDeviceCommand : public CommandBase {
public:
    explicit PhoneDeviceCommand(std::string_view device) : CommandBase("save.phone.device") { putParam("phoneDevice", device); }
};

/// Reports the notices that the player has received and tapped; the device then forgets them.
class PushRecordCommand : public CommandBase {
public:
    PushRecordCommand(std::string_view received, std::string_view tapped);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Says which notices the player wants, and with what sound.
class PushSettingCommand : public BannerCommand {
public:
    PushSettingCommand(int type, int status, int audio, bool all);

protected:
    void handleRefusal(engine::Dictionary* params) override;
};
