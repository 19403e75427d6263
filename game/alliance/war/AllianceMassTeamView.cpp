/*
 * Offers four gathering times for a rally and passes the chosen one, with the target, to the march
 * screen. A tap on a box or its button goes through choose, which stores the index and moves the
 * selection mark. The first time is chosen from the start, so confirming always has a valid
 * choice.
 */
#include "game/alliance/war/AllianceMassTeamView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// How long a rally may gather, in minutes.
std::array<int, 4> waitingTimes() {
    // Both conditions must hold for the second set. The position in the array is what gets sent,
    // so the order of the times matters.
    if (state().isCrossFight && events().checkUseCKFMassTime())
        return {state().worldRallyK5, state().worldRallyK6, state().worldRallyK7, state().worldRallyK8};
    return {state().worldRallyK1, state().worldRallyK2, state().worldRallyK3, state().worldRallyK4};
}

}  // namespace

bool AllianceMassTeamView::init(const MarchTarget& target) {
    if (!setLayout("AllianceMassTeamView")) return false;
    m_target = target;
    closeOnTapOutside(m_viewBg);
    alliances().closeWithMembership(this);
    const std::array boxes{m_box1, m_box2, m_box3, m_box4};
    const std::array buttons{m_btn1, m_btn2, m_btn3, m_btn4};
    for (size_t i = 0; i < boxes.size(); ++i) {
        // The times are in minutes and the text takes seconds: 5 becomes 300.
        CCCommonUtils::setButtonTitle(buttons[i], CCCommonUtils::changeTimeAddUnit(waitingTimes()[i] * 60));
        onTap(boxes[i], [this, i] { choose(i); });
    }
    choose(0);
    return true;
}

void AllianceMassTeamView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_box1, m_box2, m_box3, m_box4, m_selectSpr, m_btn1, m_btn2, m_btn3, m_btn4));
    // The layout counts its buttons from 1, choose from 0.
    layout.handler("onClickBtn1", this, &AllianceMassTeamView::onClickBtn<0>);
    layout.handler("onClickBtn2", this, &AllianceMassTeamView::onClickBtn<1>);
    layout.handler("onClickBtn3", this, &AllianceMassTeamView::onClickBtn<2>);
    layout.handler("onClickBtn4", this, &AllianceMassTeamView::onClickBtn<3>);
    layout.handler("onClickConfirm", this, &AllianceMassTeamView::onClickConfirm);
    layout.handler("Btnjijieguan", this, &AllianceMassTeamView::onClickCancel);
}

// Posted on leaving, so confirming and cancelling both report it.
void AllianceMassTeamView::onExit() { post(News::allianceDialogClosed); }

void AllianceMassTeamView::choose(size_t time) {
    const std::array boxes{m_box1, m_box2, m_box3, m_box4};
    m_choice = int(time);
    m_selectSpr->setPosition(boxes[time]->getPosition());
}

void AllianceMassTeamView::onClickConfirm() {
    playSoundEffect("currency");
    closeSelf();
    // The order counts times from 1: the first box, index 0, goes out as 1.
    world().openMarchDeploy({.point = m_target, .type = MethodRallyStart, .wtIndex = m_choice + 1});
}
