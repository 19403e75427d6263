/*
 * Offers single steps of the tutorial as named screens, and the hand that points at a quest's
 * target. showStep starts the guide, jumps to a step and gives it a second and a half to appear.
 * Closing clears the step or removes the hand, so that neither stays for the next screen.
 */
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/quests/Tutorial.h"
#include "tests/game/screens/Screens.h"

namespace {

void showStep(const char* id) {
    GuideController::share()->start();
    GuideController::share()->setGuide(id);
    PlayedGame::hurry(1.5f);
}

const ScreenSetting ended{.close = [] { GuideController::share()->setGuide({}); }};

const Screens screens{
    {"Guide_dialogue", [] { showStep("3030810"); }, ended},
    {"Guide_twoSpeakers", [] { showStep("3070600"); }, ended},
    {"Guide_room", [] { showStep("3071441"); }, ended},
    {"Guide_questBar", [] { showStep("3076900"); }, ended},
    {"Guide_interlude", [] { showStep(Text::tutorialNextMorning); }, ended},
    {"Guide_hand",
     [] { TaskGuideController::share()->goToQuestTarget(0, 1, "StoreBag"); },
     {.close = [] { TaskGuideController::share()->removeTaskGuide(); }}},
};

}  // namespace
