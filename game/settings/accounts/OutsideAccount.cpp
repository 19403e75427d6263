#include "game/settings/accounts/OutsideAccount.h"

#include "game/app/FBUtilies.h"
#include "game/base/DeviceStore.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"

using namespace engine;

const OutsideAccount OutsideAccount::facebook{"facebookUserID", "FaceBook_Name", Text::networkFacebook, BindType::Facebook};
const OutsideAccount OutsideAccount::google{"googlePlayID", "googlePlayName", Text::networkGoogle, BindType::GooglePlay};

std::string OutsideAccount::shownName() const {
    auto name = deviceStore().text(nameKey);
    return name.empty() ? id() : name;
}

bool beginFacebookLogin() {
    if (FBUtilies::fbIsLogin()) FBUtilies::fbLogout();
    auto& isAway = state().isLeavingForExternal;
    isAway = true;
    if (!FBUtilies::fbLogin()) isAway = false;
    return isAway;
}

void bindFacebookLogin(BindAction action, Callback* onSuccess) {
    auto& store = deviceStore();
    if (auto id = store.text("tmpFaceBook_uid"); !id.empty())
        bindAccount({.facebookId = id, .facebookName = store.text("tmpFaceBook_Name")}, action, onSuccess);
}

void bindAccount(const PlatformAccount& account, BindAction action, Callback* onSuccess) {
    auto* command = new UserBindCommand(account, action);
    command->setSuccessCallback(onSuccess);
    sendAndWait(command);
}
