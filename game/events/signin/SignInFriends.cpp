/*
 * Gathers two lists of friends, chooses which to show and invites the selected ones. askNetwork
 * asks for both lists; the answers come back as news, in either order, and each goes through take,
 * which replaces its list, chooses anew from both and calls onChange. The news of a bound account
 * asks again, while a login first passes through loginSuccess.
 */
#include "game/events/signin/SignInFriends.h"

#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/models/State.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/News.h"
#include "game/texts/events/SignIn.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

// Shares for a full board of twenty; either group may exceed its share when the other leaves room.
constexpr size_t mostPlaying = 14, mostOthers = 6;
constexpr int triesForPlaying = 200, triesForOthers = 100;  // the same friend may be drawn again

}  // namespace

SignInFriends::SignInFriends() {
    observe(this, News::playingFriendsCame, [this](Array* posted) { take(m_installedFriends, posted, "installFriendsInfo"); });
    observe(this, News::invitableFriendsCame, [this](Array* posted) { take(m_invitableFriends, posted, "inviteFriends"); });
    observe(this, News::facebookLoggedIn, &SignInFriends::loginSuccess);
    observe(this, News::accountBound, &SignInFriends::askNetwork);
}

void SignInFriends::askNetwork() {
    FBUtilies::getFBFriendList();
    FBUtilies::inviteFriends();
}

bool SignInFriends::invite() {
    if (!isFacebookConnected() || shownFriends.empty()) return false;
    std::vector<std::string> ids;
    for (auto& person : shownFriends)
        if (person->selected) ids.push_back(person->id);
    if (ids.empty()) return false;
    auto message = textFor(Text::inviteGoodNeighbours);
    if (!FBUtilies::postFBSelectedFriendList(ids, message.empty() ? textFor(Text::inviteComeAndPlay) : message, "1")) {
        CCCommonUtils::flyWarning(textFor(Text::noFriendsToInvite));
        return false;
    }
    FBUtilies::appEventShareLog();
    // Set only once the post was accepted, so a failed attempt keeps the earlier count.
    selectedCount = int(ids.size());
    return true;
}

void SignInFriends::take(Friends& list, Array* posted, const char* storeKey) {
    list.clear();
    for (auto* entry : FBUtilies::friendsIn(posted, storeKey)) {
        auto& person = list.emplace_back(FBFriendInfo::create());
        person->id = person->picture = entry->text("id");
        person->name = entry->text("name");
        // New objects replace the old, so a repeated answer selects everybody in this list again.
        person->selected = true;
    }
    addFriends();
    if (onChange) onChange();
}

// With 30 who play and 3 who don't, draw takes 14 of the first if the tries suffice, fillUp adds
// the 3, and the last step adds 3 more who play: 17 and 3. With 5 and 40 it shows the 5, draws 6
// others, then fills up to 15 of them.
void SignInFriends::addFriends() {
    bool manyPlay = m_installedFriends.size() > mostPlaying, manyDont = m_invitableFriends.size() > mostOthers;
    shownFriends.clear();
    if (manyPlay) draw(m_installedFriends, triesForPlaying, mostPlaying);
    else fillUp(m_installedFriends);
    installedShownCount = int(shownFriends.size());

    if (manyDont) draw(m_invitableFriends, triesForOthers, shownFriends.size() + mostOthers);
    else fillUp(m_invitableFriends);
    inviteShownCount = int(shownFriends.size()) - installedShownCount;

    if (manyPlay) installedShownCount += fillUp(m_installedFriends);
    else inviteShownCount += fillUp(m_invitableFriends);
}

void SignInFriends::draw(const Friends& from, int tries, size_t upTo) {
    for (; tries > 0 && shownFriends.size() < upTo; --tries) addIfNew(from[size_t(state().getRand(0, int(from.size())))]);
}

/// Takes friends in their order while there is room, and says how many.
int SignInFriends::fillUp(const Friends& from) {
    int taken = 0;
    // The && stops before addIfNew when the board is full, so nothing is added past twenty; a
    // refusal counts as 0.
    for (auto& person : from) taken += shownFriends.size() < mostPlaying + mostOthers && addIfNew(person);
    return taken;
}

// Compares ids, so a friend found in both lists is shown once and counted with the list that
// supplied him first.
bool SignInFriends::addIfNew(FBFriendInfo* person) {
    bool isNew = std::ranges::none_of(shownFriends, [=](auto& shown) { return shown->id == person->id; });
    if (isNew) shownFriends.emplace_back(person);
    return isNew;
}

void SignInFriends::loginSuccess() {
    auto loggedIn = OutsideAccount::facebook.freshId(), bound = OutsideAccount::facebook.id();
    if (loggedIn.empty()) return;
    // A first login or the bound account goes on to bind; a different account is refused and
    // logged out.
    if (bound.empty() || bound == loggedIn) return bindFacebookLogin(BindAction::Bind);
    CCCommonUtils::flyWarning(textFor(Text::wrongFacebookAccount));
    FBUtilies::fbLogout();
}
