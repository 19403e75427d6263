#pragma once

#include "game/world/marches/Soldier.h"

/// The soldiers of a march, who walk in single file behind its place on the map: a figure for each 200, and four at most.
class MarchArmy : public MarchFigure {
public:
    static MarchArmy* create(const MarchInfo& march) { return engine::make<MarchArmy>(march); }
    explicit MarchArmy(const MarchInfo& march);

    void moveTo(engine::Vec2 place) override;
    float fight(const MarchInfo& march) override;
    bool isTappedAt(engine::Vec2 place) const override;

private:
    /// A figure, and the kind of soldiers with whom it falls.
    struct Phalanx {
        int kind;
        engine::Ref<Soldier> figure;
    };

    void initArmy(const MarchInfo& march);
    void comeOutOfGate(Soldier& figure) const;
    void attck(const MarchInfo& march);
    void cityAttack(engine::Vec2 defenders);
    void beAttacked(const MarchInfo& march);

    std::vector<Phalanx> m_phalanxes;
    MarchInfo::Line m_line;
    bool m_isSlowed;
    bool m_isAttacking = false;
};
