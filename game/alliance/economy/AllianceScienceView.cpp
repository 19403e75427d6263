/*
 * Lists the alliance's research as floors, each with a header row and, while it is open, the rows
 * of its research. updateInfo builds the whole list from the floors that AllianceSciences works
 * out and from the player's own choices. A tap on a header goes through fold back into updateInfo,
 * and a tap on an unlocked research opens the popup for donations. Research rows refresh
 * themselves, so the news of a changed research rebuilds the list only if the total of points has
 * moved.
 */
#include "game/alliance/economy/AllianceScienceView.h"

#include "engine/widgets/ProgressBar.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/economy/AllianceScienceDonateView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/ScienceInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/research/News.h"
#include "game/research/ScienceCommands.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/CCStarBar.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace actions;
using AllianceSciences::Stage;

namespace {

int totalPoints() { return academy().getTotalAllScPoints(); }

// The header of a floor, which folds or opens it on a tap. setData may give the same row another
// floor.
class AllScienceBigCell : public ListRow {
public:
    AllScienceBigCell() { setLayout("AllScienceTCell"); }

    void setData(AllianceSciences::Floor floor, bool isOpen, AllianceScienceView* view) {
        // The exchange stores the new floor and yields the old one to compare. A fresh row holds
        // number 0, so for floor 1 the arrow is set at once; it turns when the row keeps its
        // floor.
        bool isSameFloor = std::exchange(m_floor, floor).number == floor.number;
        m_view = view;
        m_floorLabel->setString(CC_ITOA(floor.number));
        m_titleLabel->setString(floor.isLocked ? textFor(Text::opensWithMoreResearch, CC_CMDITOA(totalPoints()),
                                                         CC_CMDITOA(AllianceSciences::pointsFor(floor.number)))
                                               : "");
        float angle = isOpen ? 90 : 0;
        m_jiantouSpr->stopAllActions();
        if (isSameFloor) m_jiantouSpr->runAction(rotateTo(0.2f, angle));
        else m_jiantouSpr->setRotation(angle);
    }

    void onTapped() override { m_view->fold(m_floor); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_floorLabel, m_titleLabel, m_jiantouSpr)); }

    AllianceSciences::Floor m_floor{};
    AllianceScienceView* m_view = nullptr;
    CCSafeObject<Label> m_floorLabel, m_titleLabel;
    CCSafeObject<Sprite> m_jiantouSpr;  // an arrow, which points down when the floor is open
};

// A research with its level and stars, or with a time bar while it runs. It follows its own
// research by the news and each second, without the list being rebuilt.
class AllScienceCell : public ListRow {
public:
    AllScienceCell() {
        setLayout("AllScienceCell");
        observe(News::allianceResearchChanged, [this](int scienceId) {
            if (scienceId == m_scienceId) onUpdateInfo(true);
        });
        everySecond(&AllScienceCell::showTimeLeft);
    }

    void setData(int scienceId, bool isFloorLocked) {
        m_scienceId = scienceId;
        // A locked floor can hold research that is open already: with a total of 10, one that
        // needs 12 is locked and one that needs 10 is not.
        m_isLocked = isFloorLocked && science().points > totalPoints();
        m_nameLabel->setString(textFor(science().name));
        CCCommonUtils::setSpriteGray(showIcon(m_iconNode, science().icon + ".png", 130), m_isLocked);
        m_starNode->removeAllChildren();
        // Made before onUpdateInfo, which fills the stars.
        m_stars = CCStarBar::createStarBar(science().donate);
        m_starNode->addChild(m_stars);
        onUpdateInfo(false);
    }

    void onTapped() override {
        if (m_isLocked) return CCCommonUtils::flyWarning(textFor(Text::allianceResearchLocked));
        openPopup(AllianceScienceDonateView::create(m_scienceId));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_lvNode, m_nameLabel, m_lvLabel, m_starNode, m_masterLabel, m_timeBarNode, m_curLabel,
                               m_timeRotationBGSpr1, m_nextLabel, m_timeBar, m_flameNode, m_timeLabel, m_yesTouchNode));
        layout.handler("onResearchClick", this, &AllScienceCell::onResearchClick);
    }

    const AllianceScienceInfo& science() const { return AllianceSciences::get(m_scienceId); }

    void onUpdateInfo(bool animate) {
        auto stage = AllianceSciences::stageOf(science());
        // Reads the time bar before the lines below show or hide it: if it was hidden until now,
        // the research has just begun. Read after them, hasBegun would always be false.
        bool runs = stage == Stage::Researching, hasBegun = runs && !m_timeBarNode->isVisible();
        m_lvLabel->setString(levelText(science().level));
        m_curLabel->setString(levelText(science().level));
        m_nextLabel->setString(levelText(science().level + 1));
        m_lvNode->setVisible(!runs);
        m_timeBarNode->setVisible(runs);
        m_masterLabel->setVisible(stage == Stage::Mastered);
        m_starNode->setVisible(!runs && stage != Stage::Mastered);
        m_yesTouchNode->setVisible(stage == Stage::StarsFull && isAllianceOfficer());
        if (!m_isLocked) m_stars->setProgress(science().star, float(science().currentPro), stage == Stage::StarsFull);

        // Without this, each refresh would pile new flames on the old. showTimeLeft comes after,
        // to place the new ones.
        m_flameNode->removeAllChildren();
        if (runs) addParticles(m_flameNode, "ShowFire", 5);
        showTimeLeft();
        if (animate && hasBegun) openTimeBar();
    }

    void openTimeBar() {
        m_timeRotationBGSpr1->setRotation(-90);
        m_timeRotationBGSpr1->runAction(rotateTo(0.3f, 0));
        m_timeBarNode->setOpacity(0);
        m_timeBarNode->runAction(fadeIn(0.5f));
    }

    /// Shows the time that is left. The flames cover what is left of the bar.
    void showTimeLeft() {
        if (!m_timeBarNode->isVisible()) return;
        int64_t left = std::max<int64_t>(science().finishTime - gameTime(), 0);
        m_timeLabel->setString(CC_SECTOA(left));
        // For a research from 1000 to 1600, 150 of 600 seconds are left at 1450, a quarter. At the
        // end the empty bar stays until the next onUpdateInfo.
        m_timeBar->setPercent(percentOf(left, science().finishTime - science().startTime));
        if (left == 0) m_flameNode->removeAllChildren();
        // Half the width of the filled part: 400 at 25 percent gives 50. Used as both the centre
        // and the spread to each side, it makes the flames reach from 0 to 100.
        float middle = m_timeBar->getContentSize().width * m_timeBar->getPercent() / 200;
        for (Node* flame : m_flameNode->getChildren()) {
            // The cast relies on m_flameNode getting no children but particles.
            static_cast<ParticleSystem*>(flame)->settings.positionSpread.x = middle;
            flame->setPosition(middle, -15);
        }
    }

    void onResearchClick() {
        Waiting waiting;
        // If the research does not start, there is no glow and the button keeps its size.
        if (!academy().startResearchAllSc(m_scienceId)) return;
        for (auto* name : {"UIGlow_1", "UIGlow_2"})
            if (auto* glow = ParticleController::createParticle(name, m_yesTouchNode->getPosition())) addChild(glow);
        // By the time it grows again, the button is hidden, unless the server has refused.
        m_yesTouchNode->runAction(sequence({scaleTo(0.2f, 0.1f), delay(1), scaleTo(0, 1)}));
    }

    int m_scienceId = 0;
    bool m_isLocked = false;
    CCSafeObject<CCStarBar> m_stars;
    CCSafeObject<Node> m_iconNode, m_lvNode, m_starNode, m_timeBarNode, m_flameNode;
    CCSafeObject<Label> m_nameLabel, m_lvLabel, m_masterLabel, m_curLabel, m_nextLabel, m_timeLabel;
    CCSafeObject<Sprite> m_timeRotationBGSpr1;
    CCSafeObject<ProgressBar> m_timeBar;
    CCSafeObject<ControlButton> m_yesTouchNode;
};

}  // namespace

bool AllianceScienceView::init() {
    if (!setLayout("AllianceScienceView")) return false;
    setTitleName(textFor(Text::allianceResearch));
    alliances().closeWithMembership(this);
    // The list needs m_listNode, which comes from the layout.
    m_list = ListView::create(m_listNode);
    fillBy(&AllianceScienceView::fill);
    observe(News::donatedPointsChanged, &AllianceScienceView::updatePoint);
    observe(News::allianceResearchRead, &AllianceScienceView::updateInfo);
    observe(News::allianceResearchChanged, [this] {
        if (totalPoints() != m_shownPoints) updateInfo();  // a floor may have opened
    });
    return true;
}

void AllianceScienceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_contrLabel, m_listNode));
    layout.handler("onTipBtnClick", this, &AllianceScienceView::onTipBtnClick);
}

// A choice of the player outweighs the lock and is kept by the floor's number. Without one, a
// locked floor opens by itself once its points are reached.
bool AllianceScienceView::isOpen(const AllianceSciences::Floor& floor) const {
    auto* chosen = findIn(m_chosenFloors, floor.number);
    return chosen ? *chosen : !floor.isLocked;
}

void AllianceScienceView::fold(const AllianceSciences::Floor& floor) {
    // Stores the opposite of what is shown, as the map may have no entry yet. The right side is
    // evaluated first, so isOpen does not meet the false entry that operator[] adds.
    m_chosenFloors[floor.number] = !isOpen(floor);
    updateInfo();
}

void AllianceScienceView::fill() {
    updatePoint();
    updateInfo();
    // What is there has been shown by now; the news that the research has been read then calls
    // updateInfo.
    if (!state().scienceInfo.serverLoaded) (new ScienceDataInitCommand)->sendAndRelease();
}

void AllianceScienceView::updateInfo() {
    // Kept to tell, at the next news of a change, whether the floors can differ.
    m_shownPoints = totalPoints();
    ListRows rows;
    for (auto& floor : AllianceSciences::floors()) {
        rows.add<AllScienceBigCell>(floor, isOpen(floor), this);
        // The lookup by at finds its floor, as floors() takes its numbers from this map.
        if (isOpen(floor)) rows.addAll<AllScienceCell>(academy().allianceFloorMap.at(floor.number), floor.isLocked);
    }
    m_list->show(std::move(rows));
}

void AllianceScienceView::updatePoint() { m_contrLabel->setString(CC_CMDITOA(ownAlliance().accPoint)); }

void AllianceScienceView::onTipBtnClick() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::AllianceResearch); }
