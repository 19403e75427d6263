/*
 * Turns the troops that a side has in one slot into a block of figures, and leads them through the
 * fight. `createPhalanx` gathers each type's share, and `init` plans the figures and adds them to
 * the field out of sight, until `changePosition` lines them up. From then on `step` keeps a target
 * phalanx and passes its figures to its own. The field has the figures as children while
 * `m_soldiers` lists those that still count, so leaving the list and leaving the field are two
 * separate things.
 */
#include "game/battle/PhalanxInBattle.h"

#include "game/battle/Depth.h"
#include "game/castle/GameConfig.h"

using namespace engine;

namespace {

// A figure before it is made: how many soldiers it stands for, which may be a fraction, and
// whether it lives to the end.
struct PlannedFigure {
    int armyId;
    float soldiers;
    bool survives;
};

/// Shares soldiers out to figures. They come in pairs, one as much stronger than the average as the other is weaker. A pair lives
/// or falls together, and the front falls.
void planFigures(const CollectPhanlx& share, float average, std::vector<PlannedFigure>& figures) {
    // Each share gets at least one figure, so a small troop is seen too, and the sum may exceed
    // `max_num`. A share of 57 at an average of 10 gives 5 figures: two pairs and a single one.
    int count = std::max(int(float(share.count) / average), 1), pairs = count / 2;
    for (int pair = 0; pair < pairs; ++pair) {
        float difference = average * GameConfig::getInstance()->random1_1() * 0.3f;
        // Later pairs survive first. With 2 pairs, an average of 10 and 20 alive, the limit is 20
        // / 10 / 2 = 1: pair 0 gives 1 and falls, pair 1 gives 0 and survives.
        bool survives = float(pairs - 1 - pair) < float(share.alive) / average / 2;
        figures.push_back({share.armyId, average + difference, survives});
        figures.push_back({share.armyId, average - difference, survives});
    }
    // The odd figure lives only if its share has lost nobody. Both numbers are rounded quarters,
    // so 401 left of 403 makes 100 of 100 and counts as no loss.
    if (count % 2 != 0) figures.push_back({share.armyId, average, share.count == share.alive});
}

}  // namespace

PhalanxInBattle* PhalanxInBattle::createPhalanx(int position, bool isAttacker, Node* field, bool useArtB) {
    // Rounds down but keeps at least one: 3 soldiers would give 0 and become 1, while 0 stays 0.
    auto quarterOf = [](int64_t soldiers) { return soldiers > 0 ? std::max<int64_t>(soldiers / perSlot, 1) : 0; };
    std::vector<CollectPhanlx> shares;
    for (int index = 0; auto* troop = roleConfig().getPhalanxConfigByIndex(index); ++index) {
        auto* record = roleConfig().getDesigner(troop->armyId);
        if (troop->isAttacker == isAttacker && record && record->position == position)
            shares.push_back({troop->armyId, quarterOf(troop->total), quarterOf(troop->alive)});
    }
    return makeInitialised<PhalanxInBattle>(shares, isAttacker, field, useArtB);
}

// Fails when there are no soldiers or when no figure could be made, so a finished phalanx starts
// with at least one.
bool PhalanxInBattle::init(const std::vector<CollectPhanlx>& shares, bool isAttacker, Node* field, bool useArtB) {
    auto& formation = roleConfig().getPhalanxPosConfig();
    int64_t soldiers = 0;
    for (auto& share : shares) soldiers += share.count;
    if (soldiers <= 0) return false;
    int longestColumn = std::max(formation.max_row, 1);
    // No more figures than soldiers, which keeps the average at 1 or above. With a `max_num` of
    // 40, 1000 soldiers make 40 figures of about 25 each, and 10 soldiers make 10 of one each.
    int figureTotal = int(std::min<int64_t>(soldiers, std::max(formation.max_num, 1)));
    m_isAttacker = isAttacker;
    m_rows = std::min(longestColumn, figureTotal);

    std::vector<PlannedFigure> figures;
    for (auto& share : shares) planFigures(share, float(soldiers) / float(figureTotal), figures);
    for (int index = 0; index < int(figures.size()); ++index) {
        auto [armyId, size, survives] = figures[size_t(index)];
        // Fills column by column from the front: with 6 rows, index 8 stands in row 2 of column 1.
        // A figure that cannot be made leaves its place empty, as the index still counts it.
        auto* figure = BattleRole::createRole(armyId, isAttacker, size, index % m_rows, index / m_rows, survives, useArtB);
        if (!figure) continue;
        // The record can be dereferenced because `createPhalanx` lets through only types that have
        // one.
        auto& record = *roleConfig().getDesigner(armyId);
        takePreferences(record);
        figure->setScale(record.scale);
        figure->setPosition(-9999, -9999);  // out of sight until the phalanx has its place
        field->addChild(figure);
        m_soldiers.emplace_back(figure);
    }
    if (m_soldiers.empty()) return false;

    logDebug("totalHp ={:f}", getCurHP());
    // Rounds up: 13 figures in columns of 6 need (13 + 5) / 6 = 3 columns, with two gaps between
    // them.
    int columns = (figureTotal + longestColumn - 1) / longestColumn;
    m_width = float(columns - 1) * formation.col_cap + m_soldiers.back()->getWidth() * m_soldiers.back()->getScale();
    return true;
}

/// Notes in which slots its favourite enemies stand. Only types that `pushBackSoldierDesigner` adds have any.
void PhalanxInBattle::takePreferences(const SOLDIERSTATUS& record) {
    m_position = record.position;
    // The first type with known favourites decides for the whole phalanx; later figures leave the
    // list alone. Its order is the order in which `step` tries the slots.
    if (!m_preferredPositions.empty()) return;
    for (int armyId : record.preferredTargets)
        if (auto* prey = armyId != 0 ? roleConfig().getDesigner(armyId) : nullptr) m_preferredPositions.push_back(prey->position);
}

/// Columns run away from the enemy, and the block is slanted.
Vec2 PhalanxInBattle::placeOf(const BattleRole& figure, Vec2 front) const {
    // Each row further down moves 20 to the right. With 6 rows, row 0 stands 3 `row_cap` above the
    // front's middle and row 5 stands 2 below it.
    constexpr float slant = 20;
    auto& formation = roleConfig().getPhalanxPosConfig();
    auto row = float(figure.rowIndex()), column = float(figure.columnIndex());
    return front + Vec2{(m_isAttacker ? -column : column) * formation.col_cap + row * slant,
                        (float(m_rows) / 2 - row) * formation.row_cap};
}

void PhalanxInBattle::changePosition(Vec2 point) {
    for (auto& figure : m_soldiers) {
        figure->setPosition(placeOf(*figure, point));
        // The depth comes from the new y, so the position must be set first.
        figure->setLocalZ(depthAt(figure->getPositionY()));
    }
    setPosition(point);
}

void PhalanxInBattle::step(Phalanxes phalanxes) {
    // A target is kept until it has no figures left, even if another enemy comes nearer meanwhile.
    // Then the favourite slots are tried in order, and any slot last.
    if (!m_targetPhalanx || m_targetPhalanx->m_soldiers.empty()) {
        PhalanxInBattle* target = nullptr;
        for (int position : m_preferredPositions)
            if (!target) target = findTarget(phalanxes, position);
        m_targetPhalanx = target ? target : findTarget(phalanxes, 0);
    }
    auto enemies = m_targetPhalanx ? m_targetPhalanx->soldiers() : BattleRole::Figures();
    for (auto& figure : m_soldiers) figure->step(enemies);
}

PhalanxInBattle* PhalanxInBattle::findTarget(Phalanxes phalanxes, int position) const {
    constexpr float opposite = 100;
    // The first pass takes only enemies at most 100 higher or lower, the second takes them at any
    // height. So one straight ahead at 500 is preferred to one at 150 that stands 120 higher.
    for (float band : {opposite, INFINITY}) {
        PhalanxInBattle* nearest = nullptr;
        float least = 0;
        for (auto& other : phalanxes) {
            if (other->m_isAttacker == m_isAttacker || other->m_soldiers.empty()) continue;
            Vec2 way = other->getPhPos() - getPhPos();
            if ((position > 0 && other->m_position != position) || std::abs(way.y) > band) continue;
            // A `least` of 0 means that none is found yet. Of two at the same distance the earlier
            // in the list stays.
            if (least != 0 && way.length() >= least) continue;
            nearest = other;
            least = way.length();
        }
        if (nearest) return nearest;
    }
    return nullptr;
}

// Shortens the list only; the fallen figures remain children of the field.
void PhalanxInBattle::clearDeadSoldiers() {
    std::erase_if(m_soldiers, [](auto& figure) { return !figure->isAlive(); });
}

void PhalanxInBattle::keepSurvivors() {
    std::erase_if(m_soldiers, [](auto& figure) {
        // Dropping it from the list alone would leave it standing on the field.
        if (!figure->isSurvivor()) figure->removeFromParent();
        return !figure->isSurvivor();
    });
}

// Takes the new front from where the figures stand now: the x of the first, and the middle between
// the lowest and highest, so 100 and 300 give 200. Rows and columns stay as they were given at the
// start, so the gaps of the fallen remain.
void PhalanxInBattle::embattleAfterBattle() {
    if (m_soldiers.empty()) return;
    auto [lowest, highest] = std::ranges::minmax_element(m_soldiers, {}, [](auto& figure) { return figure->getPositionY(); });
    Vec2 front{m_soldiers.front()->getPositionX(), ((*lowest)->getPositionY() + (*highest)->getPositionY()) / 2};
    for (auto& figure : m_soldiers) figure->setEmBattlePositon(placeOf(*figure, front));
}

void PhalanxInBattle::PlayBySection(ANIMATION_NAME section) {
    for (auto& figure : m_soldiers) figure->PlaySection(section);
}

// The middle is that of the list, index 2 of 5, so it jumps to another figure as some are removed.
// An empty phalanx gives the zero point, which is why `findTarget` passes over empty enemies.
Vec2 PhalanxInBattle::getPhPos() const { return m_soldiers.empty() ? Vec2{} : m_soldiers[m_soldiers.size() / 2]->getPosition(); }

double PhalanxInBattle::getCurHP() const {
    double sum = 0;
    for (auto& figure : m_soldiers) sum += figure->hp();
    return sum;
}
