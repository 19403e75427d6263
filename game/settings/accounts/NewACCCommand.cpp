#include "game/settings/accounts/NewACCCommand.h"

#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerAccount.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/settings/accounts/LeavingPlayer.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/News.h"

using namespace engine;

NewACCCommand::NewACCCommand(bool onOldServer, Stage stage)
    : CommandBase("new_account"), m_stage(stage), m_lordsBefore(state().deviceBindTimes) {
    putParam("old", int(onOldServer));
    if (stage == Unconfirmed) return;
    putParam("confirm", 1);
    setRefusalNotice(RefusalNotice::Dialog);
}

void NewACCCommand::handleRefusal(Dictionary*) {
    if (m_stage == Unconfirmed) post(News::newLordWarned);
}

void NewACCCommand::handleSuccess(Dictionary*) {
    OutsideAccount::facebook.forget();  // with it the gate would lead to the old character
    if (leaveFacebook()) post(News::accountLeft, TextValue::create(PlatformName::facebook));
    ServerAccount().store();
    deviceStore().set("TASK_TIPS_ON", true);
    deviceStore().set("Guide_Fake", "");
    endNotices();
    LogoutCommand::logOutHere();
}

/// Looks in the next task whether the new character is there all the same: the answer may only be lost, and by then the fresh
/// data have been read.
void NewACCCommand::handleFailure() {
    CCAsyncTask::sharedTaskManager()->push(Callback::create(this, &NewACCCommand::leaveIfMade));
}

void NewACCCommand::leaveIfMade(Object*) {
    if (state().deviceBindTimes > m_lordsBefore) handleSuccess(nullptr);
}
