#pragma once

#include "game/base/CCSafeObject.h"
#include "game/legacy/city/OldCityPart.h"

#include <map>
#include <optional>

class BattleSoldier2;

/// The army at home, drawn up in squares before the old city's gate.
class SoldierSquares : public OldCityPart {
public:
    struct Square {
        int index, kind, soldiers;
        bool operator==(const Square&) const = default;
    };

    explicit SoldierSquares(ImperialScene& scene);
    ~SoldierSquares() override;

    /// Lines up what `ArmyController::getSoldierSqerNum` returns.
    static std::vector<Square> arrange(const std::vector<int>& army);
    void refreshSoldiers();
    /// Where new soldiers of a kind march to; nothing when the field is full.
    std::optional<engine::Vec2> standingPoint(int kind) const;

private:
    void addSoldierToMap(const Square& square, engine::Vec2 point);

    std::map<int, int> m_lastSquareOfKind;
    std::vector<CCSafeObject<BattleSoldier2>> m_soldiers;
};
