/*
 * Lets one figure fight by itself, a step at a time. `step` finds a target, then strikes if it is
 * within reach or walks closer. Damage goes straight from `attack` to the enemy's `underAttack`,
 * so arrows and words are mere show. `PlaySection` stops the actions of both the node and its
 * sprite, so walks, shooting and the fall must be started after it. Each figure also counts, by
 * type, how many are after it; that count steers both the choice of a target and the way to it.
 */
#include "game/battle/BattleRole.h"

#include "engine/widgets/Label.h"
#include "game/battle/ArrowInBattle.h"
#include "game/battle/Depth.h"
#include "game/castle/GameConfig.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;
using enum ANIMATION_NAME;

namespace {

constexpr float shootingRange = 200;  // who reaches less far fights hand to hand
constexpr int graceSteps = 10;
constexpr int endurance = 1000;  // makes a fight last for a while: each step is a blow
constexpr int stepsInSecond = 60;

const PhalanxPosConfig& formation() { return roleConfig().getPhalanxPosConfig(); }
float squared(Vec2 way) { return way.x * way.x + way.y * way.y; }

// For what need not look the same at each replay
int lotBelow(int count) { return state().getRand(0, count); }
float anyBetween(float least, float most) { return least + (most - least) * float(lotBelow(1000)) / 1000; }

SpriteFrame* frameOf(const FigureArt& art, int number) {
    return FrameCache::shared().getFrame(fmt::format("{}_{:03}.png", art.fileName, number));
}

FrameAnimation* animationOf(const FigureArt& art, const FigureArt::Section& section) {
    // A bound of 0 marks a section that the art doesn't have. Otherwise both bounds belong to it,
    // and frames that aren't found are left out.
    if (section.frameBegin == 0 || section.frameEnd == 0) return nullptr;
    std::vector<Ref<SpriteFrame>> frames;
    for (int number = section.frameBegin; number <= section.frameEnd; ++number)
        if (auto* frame = frameOf(art, number)) frames.emplace_back(frame);
    return frames.empty() ? nullptr : FrameAnimation::create(std::move(frames), section.delay);
}

}  // namespace

bool BattleRole::init(int armyId, bool isAttacker, float soldiersPerFigure, int rowIndex, int columnIndex, bool survivor,
                      bool useArtB) {
    m_record = roleConfig().getDesigner(armyId);
    if (!m_record) return false;
    m_art = useArtB && m_record->monsterId != 0 ? &m_record->artB : &m_record->artA;
    m_isAttacker = isAttacker;
    m_isSurvivor = survivor;
    m_cell = {rowIndex, columnIndex};
    m_range = m_record->range;
    // With a range of 300 and a `col_cap` of 40, column 2 reaches 380.
    if (m_range > shootingRange) m_range += float(columnIndex) * formation().col_cap;  // rear columns reach as far as the first
    // Not drawn with `lotBelow`, which is for what may differ between replays: speed affects how
    // the fight goes.
    m_speed = m_record->speed * (1 + GameConfig::getInstance()->random1_1() / 10);
    // Health of 20 for 3 soldiers gives 60000, which an attack of 100 wears down in 600 steps. The
    // least is 1, since a figure with 0 counts as dead.
    m_hp = std::max(std::floor(m_record->hp * soldiersPerFigure * endurance), 1.0);
    m_attack = std::floor(double(m_record->attack) * soldiersPerFigure);
    // Needs the hit points to be set: `PlaySection` would refuse to play Idle for a dead figure.
    dress();
    return true;
}

BattleRole* BattleRole::createModel(int armyId, SpriteFrame* picture) {
    constexpr float seconds = 0.6f, degrees = 2;
    auto* model = createRole(armyId, true, 1, 0, 0, true, false);
    if (!model) return nullptr;
    // `dress` has started the idle animation, which would soon replace the picture.
    model->m_sprite->stopAllActions();
    model->m_sprite->setFrame(picture);
    model->m_sprite->runAction(repeatForever(sequence({rotateTo(seconds, degrees), rotateTo(seconds, 0)})));
    return model;
}

void BattleRole::dress() {
    auto sheet = m_art->sheet();
    if (!FrameCache::shared().isSheetLoaded(sheet)) FrameCache::shared().addSheet(sheet);
    roleConfig().insertFileList(sheet);
    // The section's value is the index, so these four must stay within the array's 0 to 3.
    for (auto section : {Idle, Walk, Attack, Death}) m_animations[size_t(section)] = animationOf(*m_art, m_art->section(section));

    m_sprite = Sprite::create();
    // Gives the sprite a size, and something to show if there is no idle animation. Numbers start
    // at 1, since 0 means none.
    m_sprite->setFrame(frameOf(*m_art, std::max(m_art->section(Idle).frameBegin, 1)));
    addChild(m_sprite);
    setFace(!m_isAttacker);
    PlaySection(Idle);
}

void BattleRole::step(Figures enemies) {
    if (!isAlive() || !isVisible()) return;
    findTarget(enemies);
    if (BattleRole* enemy = m_target) {
        turnFace(*enemy);
        if (bInATKDistance(*enemy)) attack(*enemy);
        else move(*enemy);
    } else {
        PlaySection(Idle);
        // A figure that has been without a target may strike its next one at once, for ten steps,
        // before distance is measured.
        m_rangeGrace = graceSteps;
        regroup();
    }
    setLocalZ(depthAt(getPositionY()));
}

void BattleRole::findTarget(Figures enemies) {
    // A living target is kept to the end. After it, the search goes on around its cell; only
    // without such a cell does the figure look for the enemy in its own row and column, and takes
    // him however crowded he is.
    if (m_target && m_target->isAlive()) return;
    if (m_targetCell) return takeTarget(nearestFreeEnemy(enemies, *m_targetCell));
    auto opposite = std::ranges::find_if(enemies, [this](auto& enemy) { return enemy->m_cell == m_cell; });
    takeTarget(opposite != enemies.end() ? opposite->get() : nearestFreeEnemy(enemies, m_cell));
}

/// Finds the nearest of those enemies whom the fewest attack: figures of one type spread out before they double up.
BattleRole* BattleRole::nearestFreeEnemy(Figures enemies, Cell from) const {
    static constexpr int crowded = 10;
    // Crowds of ten or more count as equal, so there is still someone to choose when all enemies
    // are crowded.
    auto crowdAt = [this](BattleRole& enemy) { return std::clamp(enemy.m_attackersByType[m_record->armyId], 0, crowded); };
    int smallestCrowd = crowded;
    for (auto& enemy : enemies) smallestCrowd = std::min(smallestCrowd, crowdAt(*enemy));

    BattleRole* nearest = nullptr;
    int least = 0;
    for (auto& enemy : enemies) {
        int distance = std::abs(enemy->m_cell.row - from.row) + std::abs(enemy->m_cell.column - from.column);
        if (crowdAt(*enemy) > smallestCrowd || (least != 0 && distance >= least)) continue;
        nearest = enemy;
        least = distance;
    }
    return nearest;
}

void BattleRole::takeTarget(BattleRole* enemy) {
    m_target = enemy;
    if (!enemy) return m_targetCell.reset();
    m_targetCell = enemy->m_cell;
    // Counts this figure too, so the third of its type gets slot 3. `die` gives the place back.
    m_targetSlot = ++enemy->m_attackersByType[m_record->armyId];
    // Noted once, so that the figure's side doesn't change while it walks past the enemy.
    m_targetOnRight = enemy->getPositionX() > getPositionX();
}

void BattleRole::turnFace(const BattleRole& enemy) {
    // At equal x the figure keeps its face, as neither side is right.
    if (enemy.getPositionX() != getPositionX()) setFace(enemy.getPositionX() < getPositionX());
}

bool BattleRole::bInATKDistance(const BattleRole& enemy) {
    // A measured hit grants ten more steps, so eleven blows pass before the distance is checked
    // again. This keeps a figure from switching between walking and striking when the enemy moves
    // a little.
    if (m_rangeGrace > 0) --m_rangeGrace;
    else if (squared(enemy.getPosition() - getPosition()) <= m_range * m_range) m_rangeGrace = graceSteps;
    else return false;
    return true;
}

void BattleRole::move(const BattleRole& enemy) {
    PlaySection(Walk);
    Vec2 way = enemy.getPosition() - getPosition();
    float heading = m_range >= shootingRange ? std::atan2(way.y, way.x) : headingToFlank(enemy.getPosition());
    setPosition(getPosition() + Vec2{std::cos(heading), std::sin(heading)} * m_speed);
}

/// Attackers take turns at an enemy's two sides, and the last stretch of their way is bent so that they fan out.
float BattleRole::headingToFlank(Vec2 enemy) const {
    auto& field = formation();
    bool isEven = m_targetSlot % 2 == 0;
    // Odd slots go for the far side and even ones for the near side. With the target on the right,
    // slot 1 gives 1 and slot 2 gives -1; a range of 40 puts the goal 30 units beside the enemy,
    // well within reach.
    float side = m_targetOnRight != isEven ? 1 : -1;
    Vec2 way = enemy + Vec2{side * m_range * 0.75f, 0} - getPosition();
    float heading = std::atan2(way.y, way.x);
    // Column 3 with a `col_cap` of 40 starts to bend at 640 units; farther off, the way is
    // straight.
    float lastStretch = 2 * float(m_cell.column) * field.col_cap + 400;
    if (squared(way) > lastStretch * lastStretch) return heading;

    auto fromMiddle = float(field.max_row / 2 - m_cell.row);
    // Never below 1, as it divides. With `max_num` 20, `max_row` 5 and column 1 it is 5, and in
    // row 0 the share `around` is then 2 * 0.9 / 5 = 0.36 radians.
    int columnsBehind = std::max(field.max_num / std::max(field.max_row, 1) - m_cell.column + 2, 1);
    float outwards = fromMiddle * 0.2f, around = fromMiddle * 0.9f / float(columnsBehind);
    float bend = (m_targetOnRight ? -outwards : outwards) + side * around;
    return heading + bend - side * float(m_targetSlot % 5) * 0.05f;
}

void BattleRole::regroup() {
    // Taken out as it is read, so one point leads to one walk.
    auto point = std::exchange(m_regroupPoint, std::nullopt);
    if (!point) return;
    PlaySection(Walk);
    // `m_speed` is a way per step, yet here it divides into seconds: 3 units at speed 4 take 0.75
    // s. The bounds keep far walks short and near ones visible.
    float seconds = std::clamp(getPosition().distance(*point) / std::max(m_speed, 1.f), 0.2f, 1.5f);
    runAction(sequence({moveTo(seconds, *point), call([this] { playIDLE(); })}));
    setFace(!m_isAttacker);
}

void BattleRole::attack(BattleRole& enemy) {
    constexpr int blowsToAWord = 1000;
    if (m_section != Attack) {
        PlaySection(Attack);
        // Runs on the node after the section has changed, so the next change of section ends the
        // shooting.
        startShooting();
    }
    if (lotBelow(blowsToAWord) == 0) showHitWord();
    enemy.underAttack(m_attack);
}

void BattleRole::startShooting() {
    auto& animation = m_animations[size_t(Attack)];
    if (m_art->bulletSpeed <= 0 || !animation) return;
    float round = float(animation->frames.size()) * m_art->section(Attack).delay;
    auto* shot = call([this] { creatArrow(); });
    // One shot in each round of the animation: 8 frames of 0.1 s and a bullet delay of 0.3 s give
    // a wait of 0.3 s, the shot, and 0.5 s more.
    runAction(repeatForever(sequence({delay(m_art->bulletDelay), shot, delay(std::max(round - m_art->bulletDelay, 0.f))})));
}

void BattleRole::creatArrow() {
    // The shooting repeats by its own clock, so the target may have fallen since the last step.
    if (!isAlive() || !m_target || !m_target->isAlive() || !getParent()) return;
    if (auto* shot = ArrowInBattle::create(this, m_target, m_art->bulletFile, m_art->bulletHeight, m_art->bulletSpeed))
        getParent()->addChild(shot, getLocalZ());
}

void BattleRole::showHitWord() {
    constexpr std::array pictures = {"boom.png", "hooaa.png", "pow.png", "wooa.png"};
    if (!getParent()) return;
    auto lot = size_t(lotBelow(pictures.size() + 1));
    // The lot after the last picture shows a number instead: the damage of one second, at a blow
    // per step.
    Node* word = lot < pictures.size() ? static_cast<Node*>(CCLoadSprite::createSprite(pictures[lot]))
                                       : Label::create(fmt::format("{:.0f}", m_attack * stepsInSecond), "battleFont.fnt", 36);
    word->setPosition(getPosition() + Vec2{0, m_sprite->getContentSize().height + 30});
    getParent()->addChild(word, depthAt(0));
    word->runAction(sequence({scaleTo(0.2f, 1.2f), delay(1), fadeOut(0.2f), removeSelf()}));
}

void BattleRole::underAttack(double damage) {
    if (!isAlive() || m_isSurvivor) return;
    m_hp -= damage;
    // Less than one point counts as dead. Zero is set before the section changes, so `isAlive` is
    // already false while the figure falls.
    if (m_hp >= 1) return;
    m_hp = 0;
    PlaySection(Death);
}

void BattleRole::PlaySection(ANIMATION_NAME section, float pause, float frameDelay) {
    // Asking again for the section that plays doesn't restart it, which lets `step` ask each time.
    // The dead accept nothing but Death.
    if (m_section == section || (section != Death && !isAlive())) return;
    m_section = section;
    stopAllActions();
    m_sprite->stopAllActions();
    auto& animation = m_animations[size_t(section)];
    if (animation && frameDelay != 0) animation->secondsPerFrame = frameDelay;
    if (section == Death) die();
    else if (animation)
        m_sprite->runAction(repeatForever(pause > 0 ? sequence({animate(animation), delay(pause)}) : animate(animation)));
}

void BattleRole::playIDLE() {
    PlaySection(Idle);
    setLocalZ(depthAt(getPositionY()));
}

void BattleRole::die() {
    // Frees the place at the enemy, so that others of this type see a smaller crowd there.
    if (m_target) --m_target->m_attackersByType[m_record->armyId];
    auto& animation = m_animations[size_t(Death)];
    if (!animation) return remove();
    m_sprite->runAction(sequence({animate(animation), fadeOut(anyBetween(2, 5)), call([this] { remove(); })}));

    float backwards = anyBetween(150, 300) * (m_sprite->isFlipX() ? 1 : -1), height = anyBetween(150, 300);
    // Runs beside the fall and the fading. Only the sprite is thrown back, away from where it
    // looks; the node stays put.
    m_sprite->runAction(jumpBy(anyBetween(0.5f, 1), {backwards, 0}, height, 1));
}

void BattleRole::remove() {
    // The parent may hold the last reference, and without this one the figure could be destroyed
    // in the middle of its own call.
    CCSafeObject<Node> kept = this;
    removeFromParent();
}
