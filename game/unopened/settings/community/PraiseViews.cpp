/*
 * Runs two popups that ask the player to praise the game. The first asks for a rating and clears
 * isEvaluationOn when the player rates or refuses, but not when he puts it off. The second serves
 * a rating or a like, told apart by the Praise value it was made with. Both leave for the outside
 * page through theGame().
 */
#include "game/unopened/settings/community/PraiseViews.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"

using namespace engine;

namespace {

class EvaluationCmd : public CommandBase {
public:
    EvaluationCmd() : CommandBase("grade.never.show") {}
};

}  // namespace

bool EvaluationView::init() {
    if (!setLayout("EvaluationView")) return false;
    closeOnTapOutside(m_touchNode);
    return true;
}

void EvaluationView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode));
    layout.handler("onRateClick", this, &EvaluationView::onRateClick);
    layout.handler("onLaterClick", this, &EvaluationView::onLaterClick);
    layout.handler("onNeverClick", this, &EvaluationView::onNeverClick);
}

// Refusal is the one choice of this popup that is also sent to the server; rating only clears the
// local flag.
void EvaluationView::onNeverClick() {
    (new EvaluationCmd())->sendAndRelease();
    state().isEvaluationOn = false;
    closeSelf();
}

void EvaluationView::onRateClick() {
    theGame().updateVersion();
    state().isEvaluationOn = false;
    closeSelf();
}

// One view serves both tasks: praise selects the title and text here, and later the command's
// argument and the page that onGoClick opens.
bool PraiseTaskView::init(FSTaskCommand::Praise praise) {
    if (!setLayout("FiveStarTask")) return false;
    m_praise = praise;
    closeOnTapOutside(m_touchNode);
    m_titleLabel->setString(textFor(praise == FSTaskCommand::Rating ? Text::rateFiveStars : Text::likeOurPage));
    m_infoLabel->setString(textFor(praise == FSTaskCommand::Rating ? Text::rateGameForReward : Text::likePageForReward));
    return true;
}

void PraiseTaskView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_titleLabel, m_infoLabel));
    layout.handler("onGoClick", this, &PraiseTaskView::onGoClick);
}

void PraiseTaskView::onGoClick() {
    (new FSTaskCommand(m_praise))->sendAndRelease();
    closeSelf();
    if (m_praise == FSTaskCommand::Rating) theGame().updateVersion();
    else theGame().gotoFaceBookLike();
}
