#include "game/settings/accounts/NewACCCommand.h"

#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerAccount.h"
#include "game/settings/accounts/LeavingPlayer.h"
#include "game/settings/accounts/OutsideAccount.h"

using namespace engine;

NewACCCommand::NewACCCommand(bool onOldServer, Stage stage) : CommandBase("new_account") {
    putParam("old", int(onOldServer));
    if (stage == Confirmed) putParam("confirm", 1);
}

void NewACCCommand::handleRefusal(Dictionary*) { post("msg_ret_waring_acc"); }

void NewACCCommand::handleSuccess(Dictionary*) {
    OutsideAccount::facebook.forget();  // with it the gate would lead to the old character
    if (leaveFacebook()) post("UserBindCancel", TextValue::create(PlatformName::facebook));
    ServerAccount().store();
    deviceStore().set("TASK_TIPS_ON", true);
    deviceStore().set("Guide_Fake", "");
    endNotices();
    LogoutCommand::logOutHere();
}
