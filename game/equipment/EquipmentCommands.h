#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

#include <vector>

/// Does something with one piece: "equip.putOn", "equip.takeOff", "equipment.break" or "dragonshard.sell".
class EquipmentCommand : public BannerCommand {
public:
    EquipmentCommand(const std::string& uuid, std::string_view name);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_uuid;
};

/// Has the forge begin a piece. The server takes the best materials that the player has.
class EquipmentCreateCommand : public BannerCommand {
public:
    explicit EquipmentCreateCommand(const std::string& itemId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Collects what a forge, a workshop or a sweep has brought. While one such request is under way for a queue, others are dropped.
class HavestEquipCommand : public CommandBase {
public:
    /// What no tap has asked for is refused in silence.
    explicit HavestEquipCommand(const std::string& queueUuid, RefusalNotice notice = RefusalNotice::Banner);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Has a workshop of the castle make items; with `gold` 1 at once.
class MaterialMadeCommand : public BannerCommand {
public:
    MaterialMadeCommand(const std::string& itemId, int itemNum, int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_itemId;
};

/// Makes one of the next colour from four materials, three artifacts or four pieces of equipment.
class MaterialCreateCommand : public BannerCommand {
public:
    static constexpr int needed = 4;  // of materials or pieces
    enum Mode { Materials = 0, Equipment = 1 };

    MaterialCreateCommand(const std::string& itemId, int mode);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::vector<std::string> m_pieces;  // handed in
};

/// Asks what others have forged lately.
class getScrollEquipInfoCommand : public BannerCommand, public Query {
public:
    getScrollEquipInfoCommand() : BannerCommand("ep.bc.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Says whether others may hear what the player forges.
class setScrollEquipSwitchCommand : public BannerCommand {
public:
    explicit setScrollEquipSwitchCommand(int setting) : BannerCommand("equip.scroll") { putParam("setting", setting); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
