// Lessons that no feature offers: on the alchemist and on the academy.

#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceListView.h"
#include "game/texts/castle/City.h"
#include "game/texts/quests/Tutorial.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// A queue counts as untouched only when its start time, update time and item are all 0. Start 5
// and update 5 pass the first comparison, but the second still shows that it was used.
bool hasAlchemistWorked() {
    auto* queue = queues().findOfType(QueueType::Crafting2);
    return queue && (queue->startTime != queue->updateTime || queue->updateTime != 0 || queue->itemId != 0);
}

}  // namespace

void GuideController::guideMAGIC() {
    constexpr auto lesson = "guideMAGIC", firstStepId = "3171404";
    if (!isDue(lesson) || isAnyViewOpen() || !isInCity()) return;
    // Noting the first step under the lesson's key, as `teach` does, keeps a player who has used
    // the alchemist from ever being due for this lesson.
    if (hasAlchemistWorked()) remember(keyOfPlayer(lesson), firstStepId);
    else if (city().getMaxLvByType(BuildingType::Alchemist) == 1) teach(lesson, firstStepId);
}

void GuideController::startScienceGuide() {
    playSoundEffect("currency");
    // `openSciencePanel` takes this flag back with `std::exchange`, so one request opens the panel
    // at most once, even if the call comes twice.
    m_scienceGuideFlag = true;
    after(0.1f, &GuideController::goToMainScence);
}

void GuideController::goToMainScence(float) {
    if (isInCity()) replaceAllViews([this] { openSciencePanel(); });
    else if (city().getBuildNumByType(BuildingType::Research) > 0) openSciencePanel();
    else YesNoDialog::showYesDialog(textFor(Text::buildAcademyFirst));
}

void GuideController::openSciencePanel() {
    if (!std::exchange(m_scienceGuideFlag, false)) return;
    // An id of 0 stands for no academy. It is ruled out first, because the next branch looks the
    // building up by this id to read its state.
    int academy = city().getMaxLvBuildByType(BuildingType::Research);
    if (academy == 0) CCCommonUtils::flyWarning(textFor(Text::noAcademyYet));
    else if (city().getFunbuildById(academy).state != BuildingState::Idle)
        CCCommonUtils::flyWarning(textFor(Text::academyBeingRebuilt));
    else openFullView(ScienceListView::create(academy));
}
