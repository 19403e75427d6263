/*
 * Supplies the head, the contents and the main action of a report about one fight with monsters,
 * as MailReadingView asks for them. The contents are the player's row with his chest, then four
 * lines about his troops. A tap on the chest goes to the view, which collects the reward and then
 * calls back to the row for a short burst of sparks.
 */
#include "game/mail/reports/MonsterAttackPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/battle/BattleManager.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportCells.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// The player and his chest.
class ChestRow : public ListRow {
public:
    ChestRow() {
        setLayout("MonsterAttackReportCCB");
        // m_chest1 is tied to the layout, so this must come after setLayout.
        onTap(m_chest1, &ChestRow::onChestClick);
    }

    void setData(MailReadingView* view) {
        m_view = view;
        showPortrait(m_picNode1, player().uid, player().pic, player().picVer, 90);
        showFitted(m_selfName, player().name);
        m_chest1->setVisible(view->mail().hasRewardToTake());
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode1, m_selfName, m_chest1, m_particleNode)); }

    void onChestClick() {
        // The callback holds the row, so that it still exists when the reward has been collected,
        // even if the list has let go of it by then.
        m_view->collectReward([row = CCSafeObject<ChestRow>(this)] { row->sparkle(); });
    }

    void sparkle() {
        for (int number = 1; number <= 5; ++number)
            if (auto* sparks = ParticleController::createParticle("Capacity_" + CC_ITOA(number)))
                m_particleNode->addChild(sparks);
        // Clears the whole node after 0.4 seconds, including sparks from a later burst that began
        // in the meantime.
        scheduleOnce(&ChestRow::removeParticle, 0.4f);
    }

    void removeParticle(float) { m_particleNode->removeAllChildren(); }

    // Weak, because the view leads to its rows and an owning pointer back would keep both alive.
    Weak<MailReadingView> m_view;
    CCSafeObject<Node> m_picNode1, m_particleNode;
    CCSafeObject<Label> m_selfName;
    CCSafeObject<Sprite> m_chest1;
};

}  // namespace

void MonsterAttackPopUpView::addHead(ListRows& rows) {
    rows.add<MailBanner>(MailBanner::Data{"mail_monster_attack.png", mail().title, "", mail().createTime,
                                          textFor(Text::reportToWorldMap), showOwnMap});
}

void MonsterAttackPopUpView::addContents(ListRows& rows) {
    rows.add<MailHeading>(textFor(Text::reportYourTroops));
    rows.add<ChestRow>(this);
    auto* troops = CCCommonUtils::castDict(mail().atkArmyTotal);
    int64_t lost = troops->integer("dead"), wounded = troops->integer("hurt"), left = troops->integer("num");
    // The number who fought is added up from the three others: 40 lost, 60 wounded and 900 left
    // make 1000.
    rows.add<OccupyLossPreviewCell>(textFor(Text::soldiersHeading), lost + wounded + left);
    rows.add<OccupyLossPreviewCell>(textFor(Text::reportLost), lost);
    rows.add<OccupyLossPreviewCell>(textFor(Text::reportWounded), wounded);
    rows.add<OccupyLossPreviewCell>(textFor(Text::reportSurvivors), left);
}

MailReadingView::MainAction MonsterAttackPopUpView::mainAction() {
    // An empty action: replays are offered to game masters alone.
    if (!player().isGameMaster()) return {};
    return {textFor(Text::reportReplay), [this] { onReportClick(); }};
}

void MonsterAttackPopUpView::onReportClick() {
    // Without a uid there is nothing to replay, and the tap does nothing.
    if (!mail().reportUid.empty()) BattleManager::shared()->mailFightReport(mail().reportUid);
}
