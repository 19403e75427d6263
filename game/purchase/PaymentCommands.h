#pragma once

#include "game/net/RepeatedCommand.h"

struct CachedOrder;

/// Has the server verify what a store says was paid. Several may be under way, but one for each order: it takes the reply that
/// repeats its order. Its sender hears "status" and "orderId". A status that means nothing is a failure.
class VerificationCommand : public RepeatedCommand {
public:
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    VerificationCommand(std::string_view name, const std::string& orderId, std::string packId,
                        std::string_view orderKey = "orderId");

    /// Names the pack, and for a gift its receiver.
    void putPack(const std::string& toUid = {});
    bool isAnswer(const engine::Dictionary* params) const override;
    virtual bool applyVerdict(const engine::Dictionary* params);
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_orderId, m_packId;
    bool m_isAnswered = false;
};

/// For Google Play, whose purchases are delivered by "push.pay". The reply tells only what can't be delivered.
class PaymentCommand : public VerificationCommand {
public:
    /// `itemId` names the pack as Google Play does.
    PaymentCommand(const CachedOrder& order, const std::string& itemId);

protected:
    bool applyVerdict(const engine::Dictionary* params) override;
};

/// For the stores whose sender adds what proves the purchase there.
class PaymentAndroidCommand : public VerificationCommand {
public:
    explicit PaymentAndroidCommand(const CachedOrder& order);
};

/// For the App Store, where the player can buy a gift for another lord.
class PaymentIOSCommand : public VerificationCommand {
public:
    PaymentIOSCommand(const CachedOrder& order, const std::string& packId, const std::string& toUid);
};

class PaymentTstoreCommand : public VerificationCommand {
public:
    explicit PaymentTstoreCommand(const CachedOrder& order);
};

/// For Amazon, where the player can buy a gift for another lord.
class PaymentAmazonCommand : public VerificationCommand {
public:
    PaymentAmazonCommand(const CachedOrder& order, const std::string& packId, const std::string& toUid);
};

/// Tells the server that the player has set out to buy a pack.
class PayRecordCommand : public CommandBase {
public:
    PayRecordCommand(const std::string& exchangeId, const std::string& channel);
    ~PayRecordCommand() override { isSendRecord = false; }

    /// Whether such a record is under way: until it is answered, has failed or is dropped.
    static inline bool isSendRecord = false;
};

// Nothing in the game uses this class.
/// Tells the server's statistics of something.
class DataRecordCommand : public CommandBase {
public:
    DataRecordCommand() : CommandBase("stat.log") {}
};
