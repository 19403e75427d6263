#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/FrameAnimation.h"
#include "engine/draw/Sprite.h"
#include "game/battle/RoleConfig.h"

#include <map>
#include <optional>
#include <span>

/// One figure of the replay, which stands for some soldiers of a type. Step by step it picks an enemy, walks up to him and
/// strikes, until one of them falls. Survivors take no damage: that is how the show ends as the report says.
class BattleRole : public engine::Node {
public:
    using Figures = std::span<const CCSafeObject<BattleRole>>;

    /// Null for a type that has no figure.
    static BattleRole* createRole(int armyId, bool isAttacker, float soldiersPerFigure, int rowIndex, int columnIndex,
                                  bool survivor, bool useArtB) {
        return engine::makeInitialised<BattleRole>(armyId, isAttacker, soldiersPerFigure, rowIndex, columnIndex, survivor,
                                                   useArtB);
    }
    /// A figure only to look at. It looks as in `picture`, and doesn't wear the colours of a side.
    static BattleRole* createModel(int armyId, engine::SpriteFrame* picture);
    bool init(int armyId, bool isAttacker, float soldiersPerFigure, int rowIndex, int columnIndex, bool survivor, bool useArtB);

    /// Seeks an enemy, walks up to him or strikes, for one step of the battle. `enemies` are the phalanx that its own is after.
    void step(Figures enemies);
    void underAttack(double damage);

    /// Plays a section of the animation, unless that is playing. `pause` follows each round; `frameDelay`, unless 0, changes its
    /// speed.
    void PlaySection(ANIMATION_NAME section, float pause = 0, float frameDelay = 0);
    void playIDLE();
    void setFace(bool looksLeft) { m_sprite->setFlipX(looksLeft); }
    /// Sets where the figure walks as soon as it has no target.
    void setEmBattlePositon(engine::Vec2 point) { m_regroupPoint = point; }
    void makeSurvivor() { m_isSurvivor = true; }

    bool isSurvivor() const { return m_isSurvivor; }
    bool isAlive() const { return m_hp > 0; }
    double hp() const { return m_hp; }
    int rowIndex() const { return m_cell.row; }
    int columnIndex() const { return m_cell.column; }
    float getWidth() const { return m_sprite->getContentSize().width; }

    // Nothing in the game calls these.
    BattleRole* target() const { return m_target; }

private:
    /// A place in a phalanx.
    struct Cell {
        int row = 0, column = 0;
        bool operator==(const Cell&) const = default;
    };

    void dress();
    void findTarget(Figures enemies);
    BattleRole* nearestFreeEnemy(Figures enemies, Cell from) const;
    void takeTarget(BattleRole* enemy);
    void turnFace(const BattleRole& enemy);
    /// Whether the enemy counts as within reach, which uses up a step of `m_rangeGrace`.
    bool bInATKDistance(const BattleRole& enemy);
    void move(const BattleRole& enemy);
    float headingToFlank(engine::Vec2 enemy) const;
    void regroup();
    void attack(BattleRole& enemy);
    void startShooting();
    void creatArrow();
    void showHitWord();
    void die();
    void remove();

    const SOLDIERSTATUS* m_record = nullptr;
    const FigureArt* m_art = nullptr;
    CCSafeObject<engine::Sprite> m_sprite;
    std::array<CCSafeObject<engine::FrameAnimation>, 4> m_animations;  // by section; null where it has none
    std::optional<ANIMATION_NAME> m_section;

    double m_hp = 0, m_attack = 0;
    float m_speed = 0, m_range = 0;
    bool m_isAttacker = false, m_isSurvivor = false;
    Cell m_cell;

    engine::Weak<BattleRole> m_target;
    std::optional<Cell> m_targetCell;  // the last target's: the next is sought around it
    int m_targetSlot = 0;              // its number among those of its type that go for the target
    bool m_targetOnRight = false;
    int m_rangeGrace = 0;  // steps for which the target counts as within reach, wherever it is
    std::map<int, int> m_attackersByType;
    std::optional<engine::Vec2> m_regroupPoint;
};
