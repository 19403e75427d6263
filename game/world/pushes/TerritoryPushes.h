#pragma once

#include "game/push/PushBase.h"

// The buildings of alliances are put up, worked on and taken down.

/// The state of a fortress, and of the march that works there.
class TerritoryInformationPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The state of a super mine, and of the march that works there.
class TerritoryResourcePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The state of an arrow tower, and of the march that works there.
class TerritoryTowerPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The state of a warehouse, and of the march that works there.
class TerritoryWarehousePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The state of a banner, and of the march that works there.
class TerritoryBannerPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A fortress has been placed.
class WorldAllianceAreaPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A fortress is gone.
class WorldAllianceAreaCancelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A super mine has been placed.
class WolrdSuperMinePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A super mine is gone.
class WolrdSuperMineCancelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// An arrow tower has been placed.
class WolrdTowerBuildPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// An arrow tower is gone.
class WolrdTowerBuildCancelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A warehouse has been placed.
class WolrdWareHousePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A warehouse is gone.
class WolrdWareHouseCancelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A banner has been placed.
class WolrdBannerBuildPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A banner is gone.
class WolrdBannerBuildCancelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// One alliance has torn down another's banner.
class WolrdBannerBuildCrachPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has brought goods to the warehouse.
class WorldWareHouseStorePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has fetched goods from the warehouse.
class WorldWareHouseRetrievePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A warehouse has given its goods back. The game has nothing to do about it.
class WorldWareHouseTakeBackPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary*) {}
};

// Nothing in the game uses this class.
/// A warehouse has given its goods back, told under another name.
class TerritoryWarehouseTakebackPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary*) {}
};

// Nothing in the game uses this class.
/// What the player has in the warehouse.
class TerritoryWarehouseStoragePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
