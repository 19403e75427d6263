/*
 * Lists the lord's screens by name, each with a function that opens it and, where needed, the
 * player or preparation it wants. The helpers above the list open skills and trees of the player's
 * lord, or a made-up stranger's profile. The functions run only when a screen is wanted, so
 * building the list at program start touches no game state.
 */
#include "engine/system/Json.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/pictures/ChangePicPopupView.h"
#include "game/lord/pictures/GeneralCustomPicView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/skills/GeneralSkillUpdatePopUpView.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/State.h"
#include "host/server/people/Lords.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

// In damaged data the player has no lord.

void openTree() {
    // Without a lord nothing is opened, since his id is needed to create the view.
    if (auto* lord = GeneralManager::getLord()) openFullView(GeneralSkillListPopUpView::create(lord->uuid, "50001"));
}

void openSkill(const char* skillId) {
    if (auto* lord = GeneralManager::getLord()) openPopup(GeneralSkillUpdatePopUpView::create(lord->getSkill("50001", skillId)));
}

void openOther(const char* json) {
    // The text is a format string known only at run time. Its doubled braces become single ones,
    // and {0} becomes the current medal id in both places, so that the medal worn is also in the
    // medal list.
    openFullView(makeInitialised<GeneralsPopupView>(parseJsonDictionary(fmt::format(fmt::runtime(json), state().medalId))));
}

const Screens profile{
    {"GeneralsPopupView", [] { openFullView(GeneralsPopupView::create()); }},
    {"GeneralsPopupView_newcomer", [] { openFullView(GeneralsPopupView::create()); }, {.player = PlayedGame::newcomer}},
    {"GeneralsPopupView_other", [](PlayedGame& game) { GeneralsPopupView::createInfoByUid(allLords(game.server).back().uid); }},
    {"GeneralsPopupView_medal",
     [] {
         openOther(
             R"({{"uid": "7", "name": "Ysolde the Fair", "pic": "g041", "level": 20, "exp": 3200, "maxExp": 8000, "medal": "{0}", "medalList": [{{"id": "{0}", "level": 6}}]}})");
     }},
    {"GeneralSkillListPopUpView", openTree},
    {"GeneralSkillListPopUpView_foreign",
     [] { openFullView(GeneralSkillListPopUpView::createForStranger(engine::make<GeneralInfo>(), "50000")); }},
    {"GeneralSkillUpdatePopUpView", [] { openSkill("620101"); }},
    {"GeneralSkillUpdatePopUpView_locked", [] { openSkill("620106"); }},
    {"GeneralCustomPicView", [] { openPopup(GeneralCustomPicView::create()); }},
    {"ChangePicPopupView", [] { openPopup(ChangePicPopupView::create()); }},
    {"UserUpgradeView", [] { openPopup(UserUpgradeView::create()); }, {.prepare = [] { player().level = 15; }}},
};

}  // namespace
