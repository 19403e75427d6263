#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/events/signin/FBFriendInfo.h"

#include <functional>
#include <vector>

/// The friends whom the player may invite when he signs in: twenty at most, of those who play and those who don't yet.
class SignInFriends : public engine::Object {
public:
    using Friends = std::vector<CCSafeObject<FBFriendInfo>>;

    SignInFriends();

    void askNetwork();
    /// Invites those who are selected. Says whether `News::friendsInvited` will follow.
    bool invite();

    /// All who play already, shown or not.
    const Friends& playing() const { return m_installedFriends; }

    std::function<void()> onChange;
    Friends shownFriends;
    int selectedCount = 0;                              // who have been invited
    int installedShownCount = 0, inviteShownCount = 0;  // of those shown, who play and who don't

private:
    void take(Friends& list, engine::Array* posted, const char* storeKey);
    void addFriends();
    void draw(const Friends& from, int tries, size_t upTo);
    int fillUp(const Friends& from);
    bool addIfNew(FBFriendInfo* person);
    void loginSuccess();

    Friends m_installedFriends, m_invitableFriends;
};
