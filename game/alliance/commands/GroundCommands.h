#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"
#include "game/ui/popups/Whereabouts.h"

/// Asks for a free place for the player's city, and shows it on the world map if he waits for it.
class AlPointFindCommand : public DialogCommand, public Query {
public:
    enum Place : int { NearLeader = 0, OnTerritory = 1 };

    explicit AlPointFindCommand(Place place) : DialogCommand("al.point.find"), m_place(place) { putParam("op", int(place)); }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    Place m_place;
    Whereabouts m_whereabouts;
};

/// Raises the alliance's level from its funds. `News::allianceGrew` tells that it has risen.
class AllianceLevelUpCommand : public BannerCommand {
public:
    AllianceLevelUpCommand() : BannerCommand("al.level.up") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for all buildings on the alliance's ground. Its record takes their numbers and the names of its fortresses, and
/// `News::territoryCame` brings the rest.
class AllianceTerritoryShowCommand : public BannerCommand, public Query {
public:
    AllianceTerritoryShowCommand() : BannerCommand("territory.check") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Asks for the alliance's building on a tile.
class AllianceTerritoryDetailCommand : public BannerCommand, public Query {
public:
    explicit AllianceTerritoryDetailCommand(int point) : BannerCommand("territory.detail") { putParam("point", point); }
};

// Nothing in the game uses this class.
/// Asks whether a member has resources in the alliance's warehouse.
class AllianceTerritoryCheckIfStorageCommand : public DialogCommand, public Query {
public:
    AllianceTerritoryCheckIfStorageCommand() : DialogCommand("check.if.storage") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Sends a member's march home from a building.
class AllianceTerritoryQianfanCommand : public DialogCommand {
public:
    explicit AllianceTerritoryQianfanCommand(const std::string& marchUuid) : DialogCommand("world.march.member.retreat") {
        putParam("uuid", marchUuid);
    }
};
