#pragma once

#include "game/battle/BattleRole.h"

/// One type of soldier's share in a phalanx.
struct CollectPhanlx {
    int armyId = 0;
    int64_t count = 0, alive = 0;  // at the beginning, and at the end
};

/// A block of figures: a quarter of the soldiers that one side has in a slot of the formation. However many they are, it has
/// about `max_num` figures at most, each of which then stands for more. It draws nothing: its figures stand on the field.
class PhalanxInBattle : public engine::Node {
public:
    using Phalanxes = std::span<const CCSafeObject<PhalanxInBattle>>;
    static constexpr int perSlot = 4;

    /// A phalanx of the troops that `RoleConfig` holds. Null when the side has none in this slot.
    static PhalanxInBattle* createPhalanx(int position, bool isAttacker, Node* field, bool useArtB);
    bool init(const std::vector<CollectPhanlx>& shares, bool isAttacker, Node* field, bool useArtB);

    /// Lines the figures up behind the middle of its front.
    void changePosition(engine::Vec2 point);
    /// Chooses whom to fight, and moves all its figures on by one step of the battle.
    void step(Phalanxes phalanxes);
    /// The nearest enemy in a slot, or in any for 0; those who stand opposite come first.
    PhalanxInBattle* findTarget(Phalanxes phalanxes, int position) const;
    void clearDeadSoldiers();
    /// Takes those away who will not see the end of the battle.
    void keepSurvivors();
    /// Tells the figures that are left where to line up again.
    void embattleAfterBattle();
    void PlayBySection(ANIMATION_NAME section);

    BattleRole::Figures soldiers() const { return m_soldiers; }
    bool isAttacker() const { return m_isAttacker; }
    /// Where its middle figure stands.
    engine::Vec2 getPhPos() const;
    float getWidth() const { return m_width; }
    double getCurHP() const;

    // Nothing in the game calls these.
    int position() const { return m_position; }

private:
    void takePreferences(const SOLDIERSTATUS& record);
    engine::Vec2 placeOf(const BattleRole& figure, engine::Vec2 front) const;

    bool m_isAttacker = false;
    int m_position = 0;  // its slot
    std::vector<CCSafeObject<BattleRole>> m_soldiers;
    int m_rows = 0;
    float m_width = 0;
    std::vector<int> m_preferredPositions;
    engine::Weak<PhalanxInBattle> m_targetPhalanx;
};
