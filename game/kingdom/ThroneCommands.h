#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"
#include "game/world/Kingdoms.h"

// How the wars stand in a kingdom: for its throne, and for its palaces, which the names call zodiacs. The replies are posted as
// `News::throneRoundCame` for one building, as `News::throneRoundsCame` for all, and a throne's as both.

class ThroneStateCommand : public BannerCommand, public Query {
protected:
    ThroneStateCommand(std::string_view name, int kingdom);
};

class CrossWorldActivityGetCommand : public ThroneStateCommand {
public:
    explicit CrossWorldActivityGetCommand(int pointId, int kingdom = shownKingdom())
        : ThroneStateCommand("kingdom.throne.info", kingdom) {
        putParam("pointId", pointId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class ZodiacActivityGetCommand : public ThroneStateCommand {
public:
    explicit ZodiacActivityGetCommand(int pointId) : ThroneStateCommand("zodiac.info", shownKingdom()) {
        putParam("pointId", pointId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class ZodiacActivityAllGetCommand : public ThroneStateCommand {
public:
    explicit ZodiacActivityAllGetCommand(int kingdom = shownKingdom()) : ThroneStateCommand("get.zodiac.overview", kingdom) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// The battles that were fought there: those from `first` to `last` in their list

class FightBulletinCommand : public BannerCommand, public Query {
protected:
    FightBulletinCommand(std::string_view name, int pointId, int first, int last);
};

class GetFightInfoCommand : public FightBulletinCommand {
public:
    GetFightInfoCommand(int pointId, int first, int last)
        : FightBulletinCommand("kingdom.fight.bulletin", pointId, first, last) {}
};

class GetZodiacFightInfoCommand : public FightBulletinCommand {
public:
    GetZodiacFightInfoCommand(int pointId, int first, int last)
        : FightBulletinCommand("zodiac.fight.bulletin", pointId, first, last) {}
};

// Those who ruled there

class RulersCommand : public DialogCommand, public Query {
protected:
    RulersCommand(std::string_view name, int page, int serverId, int pointId);
};

class GetFightOfKingRecord : public RulersCommand {
public:
    GetFightOfKingRecord(int page, int serverId, int pointId)
        : RulersCommand("Get.FightOfKing.Record", page, serverId, pointId) {}
};

class GetFightOfZodiacRecord : public RulersCommand {
public:
    GetFightOfZodiacRecord(int page, int serverId, int pointId)
        : RulersCommand("zodiac.protecter.history", page, serverId, pointId) {}
};
