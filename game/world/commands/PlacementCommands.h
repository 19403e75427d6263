#pragma once

#include "game/world/commands/TileCommand.h"

/// Puts something on a tile, or takes it off. The player is told why that is refused; the map changes with a push.
class PlacementCommand : public TileCommand {
protected:
    PlacementCommand(std::string_view name, int point) : TileCommand(name, point) { setRefusalNotice(RefusalNotice::Banner); }
    /// For a building that the alliance knows by a uid.
    PlacementCommand(std::string_view name, int point, const std::string& uid) : PlacementCommand(name, point) {
        putParam("uid", uid);
    }

    bool isAnswer(const engine::Dictionary*) const override { return true; }
};

/// Uses an item on a tile. It is taken off when the server agrees.
class WorldAddItemCommand : public PlacementCommand {
public:
    WorldAddItemCommand(int point, const std::string& itemUuid);

protected:
    bool isAnswer(const engine::Dictionary* params) const override { return fitsPoint(params, "pointId"); }
    void handleSuccess(engine::Dictionary* params) override;
};

/// Summons the alliance's boss.
class WorldAllianceBossCreateCommand : public PlacementCommand {
public:
    WorldAllianceBossCreateCommand(int point, const std::string& itemUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Places a fortress, and tells the alliance.
class WorldAllianceAreaCreateCommand : public PlacementCommand {
public:
    WorldAllianceAreaCreateCommand(int point, const std::string& uid) : PlacementCommand("territory.create", point, uid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Withdraws a fortress.
class WorldAllianceAreaCancelCommand : public PlacementCommand {
public:
    WorldAllianceAreaCancelCommand(int point, const std::string& uid) : PlacementCommand("territory.cancel", point, uid) {}

protected:
    bool isAnswer(const engine::Dictionary* params) const override;
};

/// Places an arrow tower.
class WorldTowerCreateCommand : public PlacementCommand {
public:
    WorldTowerCreateCommand(int point, const std::string& uid) : PlacementCommand("territory.turret.create", point, uid) {}
};

/// Withdraws an arrow tower.
class WorldTowerCancelCommand : public PlacementCommand {
public:
    WorldTowerCancelCommand(int point, const std::string& uid) : PlacementCommand("territory.turret.cancel", point, uid) {}
};

/// Places a super mine.
class WorldTerritoryResCreateCommand : public PlacementCommand {
public:
    WorldTerritoryResCreateCommand(int point, int resType);
};

/// Withdraws a super mine.
class WorldTerritoryResCancelCommand : public PlacementCommand {
public:
    WorldTerritoryResCancelCommand(int point, const std::string& uid, int resType);
};

/// Places the warehouse.
class WorldTerritoryWarehouseCreateCommand : public PlacementCommand {
public:
    explicit WorldTerritoryWarehouseCreateCommand(int point) : PlacementCommand("territory.warehouse.create", point) {}
};

/// Withdraws the warehouse.
class WorldTerritoryWarehouseCancelCommand : public PlacementCommand {
public:
    WorldTerritoryWarehouseCancelCommand(int point, const std::string& uid)
        : PlacementCommand("territory.warehouse.cancel", point, uid) {}
};

/// Places a banner with a country's flag, and tells the alliance.
class WorldTerritoryBannerCreateCommand : public PlacementCommand {
public:
    WorldTerritoryBannerCreateCommand(int point, const std::string& flag, int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Withdraws a banner.
class WorldTerritoryBannerCancelCommand : public PlacementCommand {
public:
    WorldTerritoryBannerCancelCommand(int point, const std::string& uid)
        : PlacementCommand("territory.flag.cancel", point, uid) {}
};
