/*
 * Requests to list, open and clear the alliance's gifts. The last two send a gift's id and keep a
 * copy, with which they update the local list once the server agrees.
 */
#pragma once

#include "game/net/CommandBase.h"
#include "game/net/Query.h"

// Presents for all members, see `AllianceManager::allianceGifts`

class AllianceShowGiftCommand : public CommandBase, public Query {
public:
    AllianceShowGiftCommand() : CommandBase("al.showgift") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class OpenAllianceGiftCommand : public CommandBase {
public:
    explicit OpenAllianceGiftCommand(const std::string& giftId) : CommandBase("al.opengift"), m_giftId(giftId) {
        putParam("giftId", giftId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    // Kept because the success handler finds the gift by it and doesn't read the reply.
    std::string m_giftId;
};

class ClearAllianceGiftCommand : public CommandBase {
public:
    explicit ClearAllianceGiftCommand(const std::string& giftId) : CommandBase("al.cleargift"), m_giftId(giftId) {
        putParam("giftId", giftId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_giftId;
};
