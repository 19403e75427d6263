/*
 * Fills one row of the war list in one of three layouts: a plain attack, a rally, or a building
 * that is being razed. `setData` stores the war and draws it. From then on a tick each second
 * compares the war's present phase with the stored one, redraws the whole row when they differ and
 * otherwise rewrites only the countdown. The same tick posts the news that the list is outdated
 * once the war is over or has to be asked about. The free functions in front turn a war into heads
 * to draw, and taps lead either to the map or to the details of the war.
 */
#include "game/alliance/war/AllianceWarCell.h"

#include "engine/scene/Actions.h"
#include "game/alliance/News.h"
#include "game/alliance/war/AllianceWarDetailView.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/MonsterType.h"
#include "game/world/model/TileKinds.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;
using namespace WarLooks;
using enum WorldCityType;

namespace {

// Limits only the heads that are drawn. The labels beside them still tell the full number.
constexpr size_t mostHeads = 3;
constexpr float portraitSize = 108;
constexpr auto freePlace = "icon_hospital.png";

/// A lord, or else a picture.
struct Head {
    // A filled `picture` wins, and the lord's fields are then ignored. Left empty, it makes `show`
    // draw the portrait.
    std::string picture, uid = {}, pic = {};
    int picVer = 0;

    void show(Node* holder, float size) const {
        // The picture of a free place is drawn at 60 percent: in a head cell of size 72 it gets
        // 43.2.
        if (picture.empty()) showPortrait(holder, uid, pic, picVer, size);
        else showIcon(holder, picture, picture == freePlace ? size * 0.6f : size);
    }
};
using Heads = std::vector<Head>;

class AllianceWarHeadCell : public CCAniNode {
public:
    AllianceWarHeadCell(const Head& head, bool isOtherSide) {
        // The layout comes first, as `m_bg` and `m_iconNode` are bound from it. Our own side keeps
        // the frame that the layout brings.
        setLayout("AllianceWarHeadCell");
        if (isOtherSide) m_bg->setFrame(CCLoadSprite::loadResource("allance_dijun.png"));
        head.show(m_iconNode, 72);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_bg, m_iconNode)); }

    CCSafeObject<Sprite> m_bg;
    CCSafeObject<Node> m_iconNode;
};

Heads headsOf(const War::Troops& troops) {
    Heads heads;
    for (auto& lord : troops) heads.push_back({"", lord->uid, lord->pic, lord->picVer});
    return heads;
}

/// The building that is fought for, or its lord; what has neither stands for itself.
Head headOfTarget(const AllianceTeamInfo& war) {
    // A building's own picture goes before everything else, even before the face of its lord.
    if (auto building = getTerritorypicStr(war); !building.empty()) return {building};
    auto target = War::targetOf(war);
    // Both an empty text and "0" mean that there is no face. Only a throne, a zodiac building or a
    // monster then falls back to the target's picture; a city without a face still goes through
    // the portrait.
    bool hasFace = !war.targetPic.empty() && war.targetPic != "0";
    bool standsAlone = target == Throne || target == ZodiacBuilding || isMonster(target);
    return {standsAlone && !hasFace ? targetPicture(war) : "", war.targetUid, war.targetPic, war.targetPicVer};
}

/// A city and a monster defend themselves; a building counts only while nobody guards it.
Heads defendersOf(const AllianceTeamInfo& war) {
    auto target = War::targetOf(war);
    bool isBuilding = isStronghold(target) || target == ZodiacBuilding || target == Throne;
    auto heads = headsOf(war.reinforce);
    // A city comes first in both directions of war, a monster or building only when we attack it.
    // Our march on a throne with two guards gives those two heads; with no guard it gives one, the
    // throne itself. In a war against us an unguarded building gives no head at all.
    if (target == PlayerCity || (War::isOwn(war) && (isMonster(target) || (isBuilding && heads.empty()))))
        heads.insert(heads.begin(), headOfTarget(war));
    return heads;
}

void showHeads(Node* holder, Heads heads, bool isOtherSide, bool hasRoom = false) {
    constexpr float pitch = 92;
    // The free place is added last, so it shows only while fewer than three lords stand before it.
    // Two lords and a free place fill the three cells at 0, 92 and 184; with three lords it falls
    // behind the cut. The list is a copy, so the caller's count doesn't grow.
    if (hasRoom) heads.push_back({freePlace});
    holder->removeAllChildren();
    for (size_t i = 0; i < std::min(heads.size(), mostHeads); ++i) {
        auto* cell = make<AllianceWarHeadCell>(heads[i], isOtherSide);
        cell->setPositionX(float(i) * pitch);
        holder->addChild(cell);
    }
}

void showRoles(Sprite* left, Sprite* right, bool isAttacking) {
    (isAttacking ? left : right)->setFrame(CCLoadSprite::loadResource("icon_Allance_team_attack01.png"));
    (isAttacking ? right : left)->setFrame(CCLoadSprite::loadResource("icon_Allance_team_defense02.png"));
}

void followMarch(const std::string& uuid) {
    // The march is named before the map is shown and fetched again, so that it is already set when
    // either of them runs.
    world().troopInfoUuid = uuid;
    showOwnMap();
    refetchMap();
}

}  // namespace

AllianceWarCell::AllianceWarCell() {
    setLayout("NewAllianceWarCell");
    // The handlers read `m_war` when the tap comes, not now, so they follow whichever war
    // `setData` gave last. This plate is the left one, our side: the attacker's place if we
    // attack, else the target.
    onTap(m_signClick2, [this] { onPlaceClick(m_signClick2, War::isOwn(*m_war) ? m_war->attackId : m_war->targetId); });
    onTap(m_signClick4, [this] {
        // The right plate, the other side. For a march of `MethodType8` the tap follows the march
        // itself, and the tile index goes unused.
        bool isOfBlackKnights = m_war->marchType == MethodType8;
        onPlaceClick(m_signClick4, War::isOwn(*m_war) ? m_war->targetId : m_war->attackId, isOfBlackKnights);
    });
    onTap(m_tPosNode, [this] { onPlaceClick(m_tPosNode, m_war->targetId); });
    everySecond(&AllianceWarCell::updateTime);
}

void AllianceWarCell::bindLayout(LayoutBinder& layout) {
    layout.member("qizhi_001", m_qizhi001);
    layout.members(BY_NAME(m_cityIconNode, m_signNode, m_sTitleTxt, m_sStatusTxt, m_sTimeTxt, m_head1, m_head2, m_signSpr1,
                           m_signSpr2, m_sTxt1, m_sTxt2, m_signClick2, m_signClick4, m_sTxt3, m_sTxt4, m_teamNode2,
                           m_teamTitleTxt, m_teamStatusTxt, m_teamTimeTxt, m_teamTargetTxt, m_posNode2, m_teamTargetPosTxt1,
                           m_teamAction1, m_teamTxt1, m_teamTxt2, m_teamHeadNode1, m_teamAction2, m_teamTxt3, m_teamTxt4,
                           m_teamHeadNode2, m_territoryNode, m_tTitleTxt, m_tStatusTxt, m_tTimeTxt, m_tTargetTxt, m_tPosNode,
                           m_tCoordTxt, m_tPicNode, m_tNameTxt, m_tNumTxt, m_tHeadNode2));
    layout.member("dikuang_top", m_dikuangTop);
}

void AllianceWarCell::setData(AllianceTeamInfo* war) {
    m_war = war;
    // The cell may get another war while the bounce of a tap is still running. Without the stop,
    // its last step would open the details of the new war, and without the reset of the scale the
    // row could stay stretched.
    m_teamNode2->stopAllActions();
    m_teamNode2->setScale(1);
    showWar();
}

AllianceWarCell::Phase AllianceWarCell::phaseNow() const {
    // The order counts: razing goes before gathering, and only what is neither is judged by its
    // arrival. The phase follows from the war and the clock, so it can change without new data.
    if (War::isRazing(*m_war)) return Phase::Razing;
    if (War::isGathering(*m_war)) return Phase::Gathering;
    return War::secondsTo(War::arrivalOf(*m_war)) > 0 ? Phase::Marching : Phase::Arrived;
}

void AllianceWarCell::showWar() {
    // Stored first, because the visibility below and `showTimeLeft` go by it. Exactly one of the
    // three nodes ends up visible, and a rally that is razing shows as a building. `onTapped` and
    // `plateOfTarget` later read the layout back from these nodes.
    m_phase = phaseNow();
    m_territoryNode->setVisible(m_phase == Phase::Razing);
    m_teamNode2->setVisible(m_phase != Phase::Razing && War::isRally(*m_war));
    m_signNode->setVisible(m_phase != Phase::Razing && !War::isRally(*m_war));
    m_qizhi001->setFrame(CCLoadSprite::loadResource(flagOf(*m_war)));
    showIcon(m_cityIconNode, targetPicture(*m_war), 124);
    if (m_phase == Phase::Razing) setTerritoryNodeInfo();
    else if (War::isRally(*m_war)) setTeamNode2Info();
    else setSignNodeInfo();
    showTimeLeft();
}

void AllianceWarCell::setSignNodeInfo() {
    auto& war = *m_war;
    bool isOwn = War::isOwn(war);
    m_sTitleTxt->setString(textFor(isOwn ? Text::allianceAttack : Text::allianceDefence));
    showRoles(m_signSpr1, m_signSpr2, isOwn);

    // If we attack, the attacker takes `m_head1` and texts 1 and 3, and the target `m_head2` and
    // texts 2 and 4. In defence the two swap, which keeps our side left.
    auto& attacker = isOwn ? m_head1 : m_head2;
    // For monsters `attackUid` is the key of a table row that holds their picture, not a lord's
    // id.
    if (war.monsterCount > 0) MarchSighting::showMonster(attacker, rowFor(war.attackUid)->text("monster"), portraitSize);
    else showPortrait(attacker, war.attackUid, war.attackPic, war.attackPicVer, portraitSize);
    showFitted(isOwn ? m_sTxt1 : m_sTxt2, War::attackerName(war));
    (isOwn ? m_sTxt3 : m_sTxt4)->setString(getPosStr(war.attackId));

    headOfTarget(war).show(isOwn ? m_head2 : m_head1, portraitSize);
    showFitted(isOwn ? m_sTxt2 : m_sTxt1, War::defenderName(war));
    (isOwn ? m_sTxt4 : m_sTxt3)->setString(getPosStr(war.targetId));
}

void AllianceWarCell::setTeamNode2Info() {
    auto& war = *m_war;
    bool isOwn = War::isOwn(war);
    m_teamTitleTxt->setString(textFor(isOwn ? Text::rallyMarch : Text::allianceDefence));
    showFitted(m_teamTargetTxt, War::targetName(war));
    m_teamTargetPosTxt1->setString(getPosStr(war.targetId));
    showRoles(m_teamAction1, m_teamAction2, isOwn);
    showFitted(isOwn ? m_teamTxt1 : m_teamTxt3, War::attackerName(war));
    showFitted(isOwn ? m_teamTxt3 : m_teamTxt1, War::defenderName(war));

    // Our own rally lists only the members that count, while an enemy's lists all of them.
    auto ours = isOwn ? headsOf(War::countedMembers(war)) : defendersOf(war);
    auto theirs = isOwn ? defendersOf(war) : headsOf(war.member);
    // A rally of ours has room only while it gathers and has fewer lords than the limit. In
    // defence there is room as long as the soldiers differ from the maximum.
    bool hasRoom = isOwn ? War::isGathering(war) && std::ssize(ours) < War::rallyLimit() : war.currSoldiers != war.maxSoldiers;
    // Counted before the free place is added and before the cut: five lords give a 5 beside three
    // heads.
    m_teamTxt2->setString(CC_ITOA(ours.size()));
    m_teamTxt4->setString(CC_ITOA(theirs.size()));
    showHeads(m_teamHeadNode1, ours, false, hasRoom);
    showHeads(m_teamHeadNode2, theirs, true);
}

void AllianceWarCell::setTerritoryNodeInfo() {
    auto& war = *m_war;
    bool isOwn = War::isOwn(war);
    m_tTitleTxt->setString(textFor(isOwn ? Text::stateRazing : Text::stateUnderAttack));
    m_tStatusTxt->setString(textFor(Text::timeLeftTitle));
    m_tCoordTxt->setString(getPosStr(war.targetId));
    showFitted(m_tNameTxt, War::attackerName(war));
    showFitted(m_tTargetTxt, nameWithAlliance(war.territoryAlAbbr, war.territoryName));
    m_dikuangTop->setFrame(CCLoadSprite::loadResource(isOwn ? "allance_dijun.png" : "allance_youjun.png"));
    headOfTarget(war).show(m_tPicNode, 120);

    // Once the time to ruin has run out, the attackers are no longer shown, and the count falls to
    // 0.
    auto heads = War::secondsToRuin(war) > 0 ? headsOf(war.member) : Heads{};
    showHeads(m_tHeadNode2, heads, !isOwn);
    m_tNumTxt->setString(CC_ITOA(heads.size()));
}

void AllianceWarCell::updateTime() {
    constexpr int secondsBetweenQuestions = 5;  // the server may not know yet, or refuse
    // The tick is set up in the constructor, so it may come before the first war.
    if (!m_war) return;
    bool hasChanged = m_phase != phaseNow();
    if (hasChanged) showWar();
    else showTimeLeft();
    // A change of phase asks at once, else each fifth second does: at 10, 5 and 0 seconds left,
    // and also at -5, since the remainder is 0 there too. A war that is over is reported on each
    // tick, whatever the second.
    bool isTimeToAsk = hasChanged || War::secondsTo(War::arrivalOf(*m_war)) % secondsBetweenQuestions == 0;
    if (War::isOver(*m_war) || (isTimeToAsk && War::mustBeAsked(*m_war))) post(News::warOutdated);
}

void AllianceWarCell::showTimeLeft() {
    bool gathers = m_phase == Phase::Gathering;
    int64_t left = m_phase == Phase::Razing ? War::secondsToRuin(*m_war)
                                            : War::secondsTo(gathers ? m_war->waitTime : War::arrivalOf(*m_war));
    // All three layouts are written, as only one of them is visible. Past the end the countdown
    // stands at 0 instead of going negative.
    for (auto& label : {m_sTimeTxt, m_teamTimeTxt, m_tTimeTxt}) label->setString(CC_SECTOA(std::max<int64_t>(left, 0)));
    for (auto& label : {m_sStatusTxt, m_teamStatusTxt})
        label->setString(textFor(gathers ? Text::rallyWaiting : Text::rallyMarching, ""));
}

/// Opens the details of a rally of ours. All else leads to its target on the map.
void AllianceWarCell::onTapped() {
    using namespace actions;
    // Only our own war in the rally layout has details to open. A rally that is razing shows the
    // building layout and so leads to the map.
    if (!m_teamNode2->isVisible() || !War::isOwn(*m_war)) return onPlaceClick(plateOfTarget(), m_war->targetId);
    playSoundEffect("currency");
    // A second tap starts the bounce over, so the details open once. It stretches only the height
    // and lasts 0.21 seconds with the pause.
    m_teamNode2->stopAllActions();
    m_teamNode2->runAction(sequence({scaleTo(0.05f, 1, 1.2f), scaleTo(0.07f, 1, 0.8f), scaleTo(0.04f, 1, 1), delay(0.05f),
                                     call(this, &AllianceWarCell::playScaleAniEnd)}));
}

Node* AllianceWarCell::plateOfTarget() const {
    // Goes by the node that `showWar` made visible. In a plain attack the target stands right if
    // we attack, else left.
    if (m_teamNode2->isVisible()) return m_posNode2;
    if (m_territoryNode->isVisible()) return m_tPosNode;
    return War::isOwn(*m_war) ? m_signClick4 : m_signClick2;
}

void AllianceWarCell::onPlaceClick(Node* plate, int tileIndex, bool followsMarch) {
    playSoundEffect("currency");
    // The march's id and the tile are copied now, because the step after the flash runs later,
    // when the row may hold another war.
    flashThen(plate, [=, uuid = m_war->marchId] { followsMarch ? followMarch(uuid) : openWorldTile(tileIndex); });
}

void AllianceWarCell::playScaleAniEnd() {
    MonsterType monster(m_war->monsterId);
    auto* levelRule = monster.kind() == MonsterType::OfAlliance ? "allianceMonster"
                      : War::targetOf(*m_war) == ActivityBoss   ? "allianceBoss"
                                                                : nullptr;
    // Wars without a level rule open at once. With one, the view stays closed if the check tells
    // the player that his level is too low.
    if (!levelRule || !monster.tellIfLordIsTooLow(levelRule)) openFullView(AllianceWarDetailView::create(m_war));
}
