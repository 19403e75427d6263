/*
 * Plays the tutorial as a player would, for the tests built on Pupil: it logs in, looks for what
 * the guide points at and taps there until the step changes. playUntil repeats doStep up to a
 * wanted step, and both give up after a fixed number of tries.
 */
#include "tests/game/quests/Pupil.h"

#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/login/LogoutCommand.h"
#include "game/quests/tutorial/GuideView.h"

using namespace engine;

Pupil::Pupil() : Story(nobody) { rowFor("game_guide")->set("on", 1); }

void Pupil::begin(std::string_view player) {
    logInWithoutScene(player);
    bool hasVillage = city().getVillageNum() > 0;
    // Without a village the player starts on the map with no guide data left from before.
    if (!hasVillage) guide().clearGuideData();
    enterScene(hasVillage ? SceneController::City : SceneController::World);
}

void Pupil::quitAndComeBack() {
    LogoutCommand::logOutHere();
    hurry(0.3f);
    // Opening the store again makes the game read what was really written to the file.
    KeyValueStore::shared().open(Files::shared().getWritablePath() + "store.json");
    begin();
}

bool Pupil::doStep(int taps) {
    constexpr int patience = 250;
    auto before = step();
    for (int glances = 0; glances < patience; ++glances) {
        Ref<GuideView> view = guide().getGView();
        bool hadHole = view->hasHole();  // what it frames may still slide into place
        hurry(0.4f);
        if (step() != before) return true;
        // The guide's view was replaced or hidden during the wait, so the place to tap has to be
        // looked up again.
        if (view.get() != guide().getGView() || !view->isVisible()) continue;
        auto* dialogue = view->getGuideNode();
        if (!hadHole && !dialogue) continue;
        Vec2 place = hadHole ? Vec2{view->getHole().midX(), view->getHole().midY()} : middleOf(dialogue);
        for (int number = 0; number < taps; ++number) {
            if (number > 0) pass(0.1f);
            tap(place);
        }
        if (step() != before) return true;
    }
    return false;
}

testing::AssertionResult Pupil::playUntil(std::string_view stepId, int taps) {
    constexpr int mostSteps = 300;
    for (int steps = 0; step() != stepId; ++steps) {
        auto at = step();
        if (at.empty() || steps > mostSteps || !doStep(taps))
            return testing::AssertionFailure() << "stuck at step '" << at << "'";
    }
    return testing::AssertionSuccess();
}
