/*
 * Shows the trophies earned in a trial and asks the server to finish it once the player collects
 * them. init turns away trials that have nothing to collect yet, then has TrialRules split the
 * number of beaten monsters into tiers, and showTiers makes one TrainingRwdCell for each. Nothing
 * is booked here: the button only closes the view and sends TrialFinishCmd, whose reply updates
 * the trial.
 */
#include "game/legacy/trial/TrainingRwdView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/legacy/trial/TrialCommands.h"
#include "game/legacy/trial/TrialRules.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Battle.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/texts/legacy/Trial.h"
#include "game/ui/animations/Celebration.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// The trophies of one tier, from 0.
class TrainingRwdCell : public CCAniNode {
public:
    TrainingRwdCell(int tier, int count) {
        // The trophies of the tiers have consecutive item ids, so tiers 0, 1 and 2 show 209183,
        // 209184 and 209185.
        constexpr int firstTrophy = 209183;
        setLayout("TrainingRwdCell");
        setAnchorPoint({});
        CCCommonUtils::createGoodsIcon(firstTrophy + tier, m_iconNode, {100, 100}, nullptr, m_infoLabel);
        m_numLabel->setString(amountText(count));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_infoLabel, m_numLabel)); }

    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_infoLabel, m_numLabel;
};

}  // namespace

bool TrainingRwdView::init() {
    auto state = trial().getMyTrialState();
    if (state != TrialState::ChestWithAttacksLeft && state != TrialState::OutOfAttacks) return false;
    // trophiesFor reads the first two tiers without a check of its own, so a shorter table has to
    // stop here.
    if (trial().trialConfig.rewardTiers.size() < 3 || !setLayout("DailyActiveBoxInfoView")) return false;
    int killed = trial().getKilledMonsterCnt();
    m_vipLv->setString(textFor(Text::trialTitle));
    m_congratureNode->setVisible(true);
    m_rwdInfoLabel->setString(state == TrialState::OutOfAttacks ? textFor(Text::trialAttacksUsedUp)
                                                                : textFor(Text::trialTrophiesOfMonsters, CC_ITOA(killed)));
    m_okBtn->setTitle(textFor(Text::collectTrophies));
    showTiers(TrialRules::trophiesFor(killed));
    celebrate(this, m_particleNode1, m_particleNode2, 5);
    closeOnTapOutside(m_touchNode);
    return true;
}

void TrainingRwdView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_congratureNode, m_particleNode1, m_particleNode2, m_rwdInfoLabel, m_listNode, m_okBtn));
    // The layout's name for this label differs from the member's, so BY_NAME cannot bind it.
    layout.member("vip_lv", m_vipLv);
    layout.handler("onOkClick", this, &TrainingRwdView::onOkClick);
}

void TrainingRwdView::showTiers(const std::vector<int>& trophies) {
    constexpr int room = 340, rowHeight = 110;
    // Spreads the rows with equal gaps above, between and below. Two rows leave 340 - 220 = 120,
    // so each gap is 40 and the rows stand at 190 and 40, the lowest tier on top. Three rows leave
    // gaps of 10 / 4 = 2. The count must stay at three or less, or the gaps turn negative.
    int count = int(trophies.size()), gap = (room - rowHeight * count) / (count + 1);
    for (int tier = 0; tier < count; ++tier) {
        auto* row = make<TrainingRwdCell>(tier, trophies[size_t(tier)]);
        row->setPositionY(float((count - tier) * (rowHeight + gap) - rowHeight));
        m_listNode->addChild(row);
    }
}

void TrainingRwdView::onOkClick() {
    playSoundEffect("thechest");
    closeSelf();
    sendAndWait(new TrialFinishCmd);
}
