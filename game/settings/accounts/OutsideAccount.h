#pragma once

#include "engine/system/KeyValueStore.h"
#include "game/base/DeviceStore.h"
#include "game/settings/accounts/BindCommands.h"

/// An account of Facebook or Google that leads to the player's character, as this device remembers it.
struct OutsideAccount {
    static const OutsideAccount facebook, google;

    std::string id() const { return deviceStore().text(idKey); }
    bool isBound() const { return !id().empty(); }
    /// Its name, else its id; empty for none.
    std::string shownName() const;
    static bool isAnyBound() { return facebook.isBound() || google.isBound(); }

    const char *idKey, *nameKey;
    const char* networkText;
    BindType type;
};

/// Logs in at Facebook anew; "MFBLoginSucess" follows. False when that can't begin.
bool beginFacebookLogin();
/// Binds the account of that log-in, or changes to its character.
void bindFacebookLogin(BindAction action, engine::Callback* onSuccess = nullptr);
/// The same for any account, with a wheel until the server has answered.
void bindAccount(const PlatformAccount& account, BindAction action, engine::Callback* onSuccess = nullptr);
