#pragma once

#include "game/alliance/territory/details/TerritoryBuilding.h"
#include "game/texts/castle/City.h"
#include "game/texts/world/TileMenus.h"
#include "game/world/tiles/menus/TileMenu.h"

/// Base of the menus of an alliance's buildings. The title tells how whole the building is, from moment to moment.
class AllianceBuildingTile : public TileMenu {
public:
    explicit AllianceBuildingTile(const WorldCityInfo& tile) : TileMenu(tile), m_building(tile) {}
    bool init();

protected:
    using enum AllianceBuildingRef::State;
    static constexpr engine::Color3 growing{0, 190, 13}, halted{220, 176, 0}, whole{255, 110, 95}, plain{255, 255, 255};

    /// The record of the main tile.
    WorldCityInfo& place() const { return m_building.tile(); }
    AllianceBuildingRef building() const { return m_building.work(); }
    int index() const { return m_building.index(); }
    bool isOfOwnAlliance() const { return m_building.isOfOwnAlliance(); }
    void showValue(int64_t value, engine::Color3 colour);

    static constexpr Choice details{TileButtonState::Details, Text::allianceBuildingDetails},
        tips{TileButtonState::TerritoryEffects, Text::territoryBuildingEffects};
    static constexpr Choice build{TileButtonState::Build, Text::buildHere};
    /// Offers to call the player's march home, while he has one there.
    Choice recallOwn() const;

    virtual std::vector<Choice> choices() const = 0;
    virtual std::string icon() const { return "territory_def.png"; }
    virtual void showLiveValue();
    /// Reads what only one kind of building has in a detail. `m_building` has taken its "territory".
    virtual void readMore(const engine::Dictionary& detail) {}
    /// Does what all kinds do alike: sends soldiers, recalls them, explains.
    bool onClickButton(TileButtonState action) override;
    bool needsDetail(TileButtonState action) const override;

    TerritoryBuilding m_building;

private:
    void onTileDrawn() override { takeNameFromMap(); }
    void updateView();
    void onNews(int kind);
    void update(float) override;
    void onDetailCallback(const engine::Dictionary* detail) override;
    void garrison();

    int m_capacity = 0, m_garrisoned = 0;
};

/// A fortress or a banner: what holds ground, and is fought for.
class StrongholdTile : public AllianceBuildingTile {
public:
    using AllianceBuildingTile::AllianceBuildingTile;

protected:
    static constexpr Choice attack{TileButtonState::Attack, Text::tileAttack}, rally{TileButtonState::Rally, Text::tileRally};
    static constexpr Choice scout{TileButtonState::Scout, Text::tileScout};

    /// The buttons for the player's own alliance, with a last one of the kind's own.
    std::vector<Choice> choicesOfOwn(Choice last) const;
    /// Whether those who tear it down are the player's allies, or he himself.
    bool isRazedByOwnSide() const;

    void showLiveValue() override;
    bool onClickButton(TileButtonState action) override;
};
