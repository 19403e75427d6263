#pragma once

#include "game/net/CommandBase.h"

/// Asks for a free place for the player's city, and shows it on the world map.
class AlPointFindCommand : public CommandBase {
public:
    enum Place : int { NearLeader = 0, OnTerritory = 1 };

    explicit AlPointFindCommand(int place) : CommandBase("al.point.find"), m_place(place) {
        putParam("op", place);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_place;
};

/// Raises the alliance's level from its funds.
class AllianceLevelUpCommand : public CommandBase {
public:
    AllianceLevelUpCommand() : CommandBase("al.level.up") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for all buildings on the alliance's ground.
class AllianceTerritoryShowCommand : public CommandBase {
public:
    AllianceTerritoryShowCommand() : CommandBase("territory.check") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Asks for the one on a tile.
class AllianceTerritoryDetailCommand : public CommandBase {
public:
    explicit AllianceTerritoryDetailCommand(int point) : CommandBase("territory.detail") {
        putParam("point", point);
        setRefusalNotice(RefusalNotice::Banner);
    }
};

/// Asks whether a member has resources in the alliance's warehouse.
class AllianceTerritoryCheckIfStorageCommand : public CommandBase {
public:
    AllianceTerritoryCheckIfStorageCommand() : CommandBase("check.if.storage") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Sends a member's march home from a building.
class AllianceTerritoryQianfanCommand : public CommandBase {
public:
    explicit AllianceTerritoryQianfanCommand(const std::string& marchUuid) : CommandBase("world.march.member.retreat") {
        putParam("uuid", marchUuid);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};
