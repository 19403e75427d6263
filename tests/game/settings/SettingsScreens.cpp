/*
 * Lists the views of the settings for the tests of screens, in one table each for options,
 * accounts and community. An entry pairs a name with a function that creates and opens the view,
 * so nothing is built until that function is called. Whole pages go through openFullView and
 * dialogs through openPopup.
 */
#include "game/base/LocalController.h"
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
#include "tests/game/screens/Screens.h"

namespace {

const Screens options{
    {"Settings", [] { openFullView(SettingPopUpView::create()); }},
    {"Settings_sound", [] { openPopup(MusicSettingView::create()); }},
    {"Settings_notices", [] { openPopup(PushSettingTempView::create()); }},
    {"Settings_eachNotice", [] { openFullView(PushSettingView::create()); }},
};

const Screens accounts{
    {"Settings_account", [] { openFullView(SetAccountView::create()); }},
    {"Settings_bind", [] { openPopup(SetAccountNextView::create(BindAction::Bind)); }},
    {"Settings_switch", [] { openPopup(SetAccountNextView::create(BindAction::Switch)); }},
    {"Settings_warning", [] { openPopup(WarningView::create(textFor(Text::takeCare), textFor(Text::newLordRisksCity), {})); }},
};

const Screens community{
    {"Community_suggestion", [] { openFullView(SuggestionView::create()); }},
    {"Community_blocked", [] { openFullView(ShieldUnlockPopUpView::create()); }},
    {"Community_group", [] { openPopup(QQGroupJoinView::create()); }},
    {"Community_feedback", [] { openPopup(TestFeedBackView::create()); }, {.prepare = [] { feedback().initFeedBack(); }}},
    {"Community_comment", [] { openPopup(TestEditView::create(1, "")); }},
};

}  // namespace
