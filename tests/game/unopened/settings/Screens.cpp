/*
 * Lists the settings and community screens by name, each with a function that opens it. The
 * functions run only when an entry is called for, so nothing here needs a running game while the
 * table is built. Some entries carry a preparation as well: beforeLogIn changes the server's
 * record of the player, while prepare fills the state that the game itself holds.
 */
#include "tests/game/screens/Screens.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/unopened/settings/accounts/ChangeServeView.h"
#include "game/unopened/settings/accounts/LoginServiceView.h"
#include "game/unopened/settings/accounts/RegisterView.h"
#include "game/unopened/settings/accounts/SelServerView.h"
#include "game/unopened/settings/community/MODContactView.h"
#include "game/unopened/settings/community/MODView.h"
#include "game/unopened/settings/community/PraiseViews.h"
#include "game/unopened/settings/community/SocialPopUpView.h"
#include "game/unopened/settings/invitations/InviteForGiftView.h"
#include "game/unopened/settings/invitations/InvitePopups.h"
#include "game/unopened/settings/options/HowToPlayView.h"
#include "game/unopened/settings/options/InnerSettingView.h"
#include "game/unopened/settings/options/LanguageSettingView.h"
#include "game/world/WorldController.h"
#include "host/server/Records.h"

namespace {

// Writes to the server's record and not to the game's player, so it has to run before the log-in
// that brings the record over.
void makeSeniorModerator(PlayedGame& game) { recordAt(*game.server.player(), "user").set("gmFlag", 4); }

// The size is taken before the subscript inserts an entry, so an empty list gets the keys 0 and 1,
// and a list numbered from 0 without gaps is continued.
void listServers() {
    for (auto* name : {"Eldermark", "Stormhold"}) state().serverList[int(state().serverList.size())].name = name;
    // Gives the first server the zone of the present connection, so that the list also holds the
    // server being played on.
    state().serverList[0].zone = transport().getZone();
}

// The opener is chosen for each entry and does not follow from the class name: MODManagerPopUpView
// is opened as a full view. Where an entry has both preparations, beforeLogIn must stand before
// prepare, because designated initialisers have to keep the order of declaration.
const Screens screens{
    {"Settings_game", [] { openFullView(InnerSettingView::create()); }},
    {"Settings_language", [] { openFullView(LanguageSettingView::create()); }},
    {"Settings_howToPlay", [] { openFullView(HowToPlayView::create()); }},
    {"ChangeServeView", [] { openFullView(ChangeServeView::create()); }},
    {"Settings_servers", [] { openFullView(LoginServiceView::create()); }, {.prepare = listServers}},
    {"Settings_register", [] { openPopup(RegisterView::create()); }},
    {"Community_rating", [] { openPopup(EvaluationView::create()); }},
    {"Community_fiveStars", [] { openPopup(FiveStarTaskView::create()); }},
    {"Community_like", [] { openPopup(FacebookLikeView::create()); }},
    {"Community_invite", [] { openFullView(InviteForGiftView::create()); }},
    {"Community_inviteCopied", [] { openPopup(InvitationMethodView::create("A1B2C3")); }},
    {"Community_inviteFriends",
     [] {
         openFullView(FacebookInviteView::create({"Kay", "Osmund"}));
     }},
    {"Community_inviteRewards", [] { openFullView(InviteRewardInfoView::create()); }},
    {"Community_moderator", [] { openFullView(MODView::create()); }, {.beforeLogIn = makeSeniorModerator}},
    {"Community_appoint", [] { openFullView(MODManagerPopUpView::create(MODManagerPopUpView::Add)); }},
    {"Community_moderators",
     [] { openFullView(MODManagerPopUpView::create(MODManagerPopUpView::List)); },
     {.beforeLogIn = makeSeniorModerator, .prepare = [] { WorldController::getServerList(); }}},
    {"Community_contact", [] { openFullView(MODContactView::create()); }},
    {"Community_modLanguage",
     [] {
         // "xx" is no assigned language code, so the view also has to show a language that it
         // cannot know.
         openFullView(MODLanguageView::create({"en", "zh-Hans", "xx"}));
     }},
    {"Community_modIntro", [] { openFullView(IntroPopUpView::create()); }},
    {"Community_links", [] { openFullView(SocialPopUpView::create()); }},
    {"Settings_whichServer", [] { openPopup(SelServerView::create([](bool) {})); }},
};

}  // namespace
