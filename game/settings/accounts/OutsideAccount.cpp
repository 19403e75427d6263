/*
 * Remembers the Facebook and Google accounts in the device's store and starts log-ins and bindings
 * with them. A log-in's account is held under fresh keys, apart from the bound one;
 * bindFacebookLogin hands it to bindAccount, and UserBindCommand writes the lasting keys once the
 * binding or change is settled.
 */
#include "game/settings/accounts/OutsideAccount.h"

#include "game/base/DeviceStore.h"
#include "game/channel/FBUtilies.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/texts/lord/Community.h"

using namespace engine;

constinit const OutsideAccount OutsideAccount::facebook{"facebookUserID",   "FaceBook_Name",       "tmpFaceBook_uid",
                                                        "tmpFaceBook_Name", Text::networkFacebook, BindType::Facebook};
constinit const OutsideAccount OutsideAccount::google{"googlePlayID",      "googlePlayName",    "tmpGooglePlay_uid",
                                                      "tmpGooglePlayName", Text::networkGoogle, BindType::GooglePlay};

std::string OutsideAccount::shownName() const { return name().empty() ? id() : name(); }

void OutsideAccount::keep(const std::string& id, const std::string& name) const {
    deviceStore().set(nameKey, name);
    remember(idKey, id);
}

void OutsideAccount::keepFresh(const std::string& id, const std::string& name) const {
    deviceStore().set(freshNameKey, name);
    remember(freshIdKey, id);
}

bool hasWayBack() {
    // Looks at the device's store and at the player's records, as Weibo and VK accounts are found
    // in the latter.
    return OutsideAccount::isAnyBound() ||
           std::ranges::any_of(player().bindInfo, [](auto& entry) { return !entry.second.bindId.empty(); });
}

bool isFacebookConnected() { return FBUtilies::fbIsLogin() && OutsideAccount::facebook.isBound(); }

bool beginFacebookLogin() {
    if (FBUtilies::fbIsLogin()) FBUtilies::fbLogout();
    // Raised before fbLogin is called, so it already holds if the player is taken elsewhere, and
    // lowered again if the log-in can't begin.
    auto& isAway = state().isLeavingForExternal;
    isAway = true;
    if (!FBUtilies::fbLogin()) isAway = false;
    return isAway;
}

void bindFacebookLogin(BindAction action, Callback* onSuccess) {
    auto& facebook = OutsideAccount::facebook;
    // Without a fresh id nothing is sent, and onSuccess isn't called.
    if (auto id = facebook.freshId(); !id.empty())
        bindAccount({.facebookId = id, .facebookName = facebook.freshName()}, action, onSuccess);
}

void bindAccount(const PlatformAccount& account, BindAction action, Callback* onSuccess) {
    auto* command = new UserBindCommand(account, action);
    command->setSuccessCallback(onSuccess);
    sendAndWait(command);
}
