/*
 * Lets the player pick a number of wounded of one type and dismiss them after a confirmation. The
 * slider drives refresh, which keeps its range, the button and the maximum in step with the army.
 * The button opens the question, and only a yes leads to dismiss, which sends the command and
 * closes the view.
 */
#include "game/troops/soldiers/FireSoldierView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/city/ArmyInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TrainingCommands.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool FireSoldierView::init(const TreatInfo* wounded) {
    auto* type = wounded ? ArmyController::findSoldiers(wounded->id) : nullptr;
    if (!type || !setLayout("FireSoldierView")) return false;
    // Only the id is kept; refresh looks the record up anew each time, so the pointer passed in is
    // not needed after init.
    m_id = wounded->id;
    m_fireLabel->setString(textFor(Text::askHowManyWounded, type->getName()));
    m_count = CountSlider::create(m_sliderContainer);
    m_count->onChange([this](int64_t) { refresh(); });
    refresh();
    closeOnTapOutside(m_sprBG);
    refillAfter(this, StateKind::Army, &FireSoldierView::refresh);
    return true;
}

void FireSoldierView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_sprBG, m_sliderContainer, m_fireLabel, m_numMaxText, m_fireBtn));
    layout.handler("onFireBtnClick", this, &FireSoldierView::onFireBtnClick);
}

void FireSoldierView::refresh() {
    auto* wounded = ArmyController::findWounded(m_id);
    // When the type has no wounded left the record may be gone, and the range becomes 0 to 0.
    int64_t most = wounded ? wounded->dead : 0;
    m_count->setRange(0, most);
    m_fireBtn->setEnabled(m_count->getCount() > 0);
    m_numMaxText->setString("/" + CC_CMDITOA(most));
}

void FireSoldierView::onFireBtnClick() {
    logInfo("m_fireNum：{}", m_count->getCount());
    YesNoDialog::show(textFor(Text::askToDismissWounded), Callback::create(this, &FireSoldierView::dismiss));
}

void FireSoldierView::dismiss() {
    // The count is read again here, as the army may have changed while the question was open. With
    // 0 nothing is sent, but the view still closes.
    if (int count = int(m_count->getCount()); count > 0) sendAndWait(new fireandcomman(fireandcomman::wounded, m_id, count));
    playSoundEffect("cancel");
    closeSelf();
}
