#include "game/app/DeviceCommands.h"

#include "game/base/java/CCDevice.h"
#include "game/base/PlayerObjects.h"
#include "game/models/State.h"

namespace {

/// Whether the log-in data have named no advertising id: then the server hears of each that the device reports.
struct MissedGaid : engine::Object {
    bool isMissed = false;
};

}  // namespace

void bindMissedGaid() {
    bool& isMissed = PlayerObjects::get<MissedGaid>()->isMissed;
    if ((state().isInitRunning || state().isInitFinish) && state().gaid.empty()) isMissed = true;
    if (!isMissed || state().gaidFromDevice.empty() || state().gaidFromDevice == state().gaid) return;
    state().gaid = state().gaidFromDevice;
    (new UserBindGaidCommand(state().gaid))->sendAndRelease();
}

PushRecordCommand::PushRecordCommand(std::string_view received, std::string_view tapped) : CommandBase("push.record") {
    putParam("pushRecordData", received);
    putParam("pushClickData", tapped);
}

void PushRecordCommand::handleSuccess(engine::Dictionary*) { CCDevice::clearPushCache(); }

PushSettingCommand::PushSettingCommand(int type, int status, int audio, bool all) : BannerCommand("parse.push.set") {
    putParam("type", type);
    putParam("status", status);
    putParam("audio", audio);
    putParam("all", all);
}

/// Tells the sender the same after a refusal as after a time-out.
void PushSettingCommand::handleRefusal(engine::Dictionary*) { callFail(NetResult::create(NetResult::ConnectionLost)); }
