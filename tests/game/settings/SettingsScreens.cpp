#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/SetAccountNextView.h"
#include "game/settings/accounts/SetAccountView.h"
#include "game/settings/community/QQGroupJoinView.h"
#include "game/settings/community/ShieldUnlockPopUpView.h"
#include "game/settings/community/SuggestionView.h"
#include "game/settings/community/TestFeedBackController.h"
#include "game/settings/community/TestFeedBackView.h"
#include "game/settings/options/MusicSettingView.h"
#include "game/settings/options/PushSettingViews.h"
#include "game/settings/options/SwitchRow.h"
#include "game/settings/SettingPopUpView.h"
#include "game/texts/lord/Community.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/WarningView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/settings/accounts/LoginServiceView.h"
#include "game/unopened/settings/accounts/RegisterView.h"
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
#include "tests/game/app/PlayedGame.h"
#include "tests/game/screens/Screens.h"

namespace {

void makeSeniorModerator(PlayedGame& game) { recordAt(*game.server.player(), "user").set("gmFlag", 4); }

void listServers() {
    for (auto* name : {"Eldermark", "Stormhold"}) state().serverList[int(state().serverList.size())].name = name;
    state().serverList[0].zone = transport().getZone();
}

const Screens options{
    {"Settings", [] { openFullView(SettingPopUpView::create()); }},
    {"Settings_sound", [] { openPopup(MusicSettingView::create()); }},
    {"Settings_notices", [] { openPopup(PushSettingTempView::create()); }},
    {"Settings_eachNotice", [] { openFullView(PushSettingView::create()); }},
    {"Settings_game", [] { openFullView(InnerSettingView::create()); }},
    {"Settings_language", [] { openFullView(LanguageSettingView::create()); }},
    {"Settings_howToPlay", [] { openFullView(HowToPlayView::create()); }},
};

const Screens accounts{
    {"Settings_account", [] { openFullView(SetAccountView::create()); }},
    {"Settings_bind", [] { openPopup(SetAccountNextView::create(BindAction::Bind)); }},
    {"Settings_switch", [] { openPopup(SetAccountNextView::create(BindAction::Switch)); }},
    {"Settings_warning", [] { openPopup(WarningView::create(textFor(Text::takeCare), textFor(Text::newLordRisksCity), {})); }},
    {"Settings_whichServer", [] { openPopup(SelServerView::create([](bool) {})); }},
    {"Settings_servers", [] { openFullView(LoginServiceView::create()); }, {.prepare = listServers}},
    {"Settings_register", [] { openPopup(RegisterView::create()); }},
};

const Screens community{
    {"Community_rating", [] { openPopup(EvaluationView::create()); }},
    {"Community_fiveStars", [] { openPopup(FiveStarTaskView::create()); }},
    {"Community_like", [] { openPopup(FacebookLikeView::create()); }},
    {"Community_suggestion", [] { openFullView(SuggestionView::create()); }},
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
         openFullView(MODLanguageView::create({"en", "zh-Hans", "xx"}));
     }},
    {"Community_modIntro", [] { openFullView(IntroPopUpView::create()); }},
    {"Community_blocked", [] { openFullView(ShieldUnlockPopUpView::create()); }},
    {"Community_links", [] { openFullView(SocialPopUpView::create()); }},
    {"Community_group", [] { openPopup(QQGroupJoinView::create()); }},
    {"Community_feedback", [] { openPopup(TestFeedBackView::create()); }, {.prepare = [] { feedback().initFeedBack(); }}},
    {"Community_comment", [] { openPopup(TestEditView::create(1, "")); }},
};

}  // namespace
