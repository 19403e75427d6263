/*
 * Leads into the trial, either straight to the fight or through a confirmation and a countdown.
 * The button reads the trial's state afresh and, if a start is needed, opens the confirmation; the
 * news of the start then sets off the countdown, which ends by opening the fight. m_needsStart
 * links these steps.
 */
#include "game/legacy/trial/Training1View.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/events/News.h"
#include "game/legacy/trial/Training2View.h"
#include "game/legacy/trial/TrainingConfirmView.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/texts/legacy/Trial.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool Training1View::init() {
    if (!setLayout("Training1View")) return false;
    setTitleName(textFor(Text::trialTitle));
    observe(News::trialStarted, &Training1View::onGetMsgTrialStartSuc);
    observe(News::trialEnded, &Training1View::refreshInterface);
    return true;
}

void Training1View::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_OKBtn, m_countNode));
    layout.handler("onOKClick", this, &Training1View::onOKClick);
}

void Training1View::reopen() { forgetAllAndOpen<Training1View>(); }

void Training1View::onEnter() {
    // A countdown left over from before would otherwise go on and open the fight by itself.
    m_countNode->stopAllActions();
    m_countNode->removeAllChildren();
    m_OKBtn->setEnabled(true);
    refreshInterface();
}

void Training1View::refreshInterface() {
    auto state = trial().getMyTrialState();
    m_needsStart = state == TrialState::NoTrial || state == TrialState::AllBeaten || state == TrialState::RestartWanted;
    m_OKBtn->setTitle(textFor(m_needsStart ? Text::trialBegin : Text::trialGoOn));
}

void Training1View::onOKClick() {
    refreshInterface();
    if (m_needsStart) openPopup(TrainingConfirmView::create(TrainingConfirmView::Start));
    else openTraining2View();
}

void Training1View::onGetMsgTrialStartSuc() {
    // m_needsStart still holds what was true before the start, so the news counts only for a view
    // that was waiting for it.
    if (!m_needsStart) return;
    m_OKBtn->setEnabled(false);
    showCountDown();
}

void Training1View::showCountDown() {
    using namespace actions;
    std::vector<TimedAction*> steps;
    for (int digit : {3, 2, 1}) {
        steps.push_back(call([this, digit] { showDigit(digit); }));
        // The two run side by side, so each digit shrinks from 3 to 1 in 0.1 seconds and stays
        // until its second is over. The fight opens after 3 seconds.
        steps.push_back(parallel({scaleTo(0.1f, 1), delay(1)}));
    }
    steps.push_back(call([this] { openTraining2View(); }));
    m_countNode->runAction(sequence(steps));
}

void Training1View::showDigit(int digit) {
    showIcon(m_countNode, fmt::format("training_{}.png", digit), 160);
    m_countNode->setScale(3);
}

void Training1View::openTraining2View() { openFullView(Training2View::create()); }
