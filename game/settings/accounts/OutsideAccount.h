#pragma once

#include "game/base/DeviceStore.h"
#include "game/settings/accounts/PlatformAccount.h"

/// An account of Facebook or Google that leads to the player's character, as this device remembers it.
struct OutsideAccount {
    static const OutsideAccount facebook, google;

    std::string id() const { return deviceStore().text(idKey); }
    bool isBound() const { return !id().empty(); }
    /// Keeps an account as the player's: it leads to his character, and the gate begins with it.
    void keep(const std::string& id, const std::string& name) const;
    void forget() const { keep("", ""); }
    std::string name() const { return deviceStore().text(nameKey); }
    /// The account's name, else its id; empty for none.
    std::string shownName() const;
    static bool isAnyBound() { return facebook.isBound() || google.isBound(); }

    // The account of the last log-in at the network. It may lead to no character, or to a stranger's: only who hears of that
    // log-in reads it.
    std::string freshId() const { return deviceStore().text(freshIdKey); }
    std::string freshName() const { return deviceStore().text(freshNameKey); }
    void keepFresh(const std::string& id, const std::string& name) const;
    void forgetFresh() const { keepFresh("", ""); }

    const char *idKey, *nameKey, *freshIdKey, *freshNameKey;
    const char* networkText;
    BindType type;
};

/// The key under which the device remembers the account of a mail address.
inline constexpr auto mailAccountKey = "custom_uid";
inline void forgetMailAccount() { remember(mailAccountKey, ""); }

/// Whether any account would lead the player back to his character.
bool hasWayBack();
/// Whether the player is logged in at Facebook, and his account there leads to his character.
bool isFacebookConnected();
/// Logs in at Facebook anew; `News::facebookLoggedIn` follows. False when that can't begin.
bool beginFacebookLogin();
/// Binds the account that is logged in at Facebook, or changes to its character.
void bindFacebookLogin(BindAction action, engine::Callback* onSuccess = nullptr);
/// Binds any account, or changes to its character, with a wheel until the server has answered.
void bindAccount(const PlatformAccount& account, BindAction action, engine::Callback* onSuccess = nullptr);
