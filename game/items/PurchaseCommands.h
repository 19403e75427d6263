#pragma once

#include "game/models/items/ToolInfo.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// What all purchases of items share. Each calls its own `done` once the goods are there.
class ToolPurchaseCommand : public DialogCommand {
protected:
    ToolPurchaseCommand(std::string_view name, const std::string& itemId, int num, engine::Callback* done,
                        CheckType type = CheckType::AlwaysSend);

    virtual void takeGoods(engine::Dictionary* params) = 0;
    int num() const { return m_num; }

private:
    void handleSuccess(engine::Dictionary* params) final;
    void handleRefusal(engine::Dictionary* params) final;
    void handleFailure() final;

    std::string m_itemId;
    int m_num;
    CCSafeObject<engine::Callback> m_done;
};

/// Buys items, "item.buy", or equipment for crystals, "crystal.buy". While one purchase of an item is under way, a second one is
/// dropped.
class ToolBuyCommand : public ToolPurchaseCommand {
public:
    ToolBuyCommand(std::string_view name, int itemId, int num, const struct PurchaseTerms& terms);

private:
    void takeGoods(engine::Dictionary* params) override;

    bool m_quiet;
};

// Nothing in the game uses this class.
/// Asks for the day's offers.
class ToolHotGetCommand : public CommandBase, public Query {
public:
    ToolHotGetCommand() : CommandBase("hot.item.get") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Buys one of the day's offers, at the price that the player has read.
class ToolHotBuyCommand : public ToolPurchaseCommand {
public:
    ToolHotBuyCommand(const std::string& itemId, int num, int price, engine::Callback* done = nullptr);

private:
    void takeGoods(engine::Dictionary* params) override;
};

/// Asks what the travelling merchant has.
class ToolMerchantGetCommand : public CommandBase, public Query {
public:
    ToolMerchantGetCommand() : CommandBase("hot.item.v2.get") {}

protected:
    explicit ToolMerchantGetCommand(std::string_view name) : CommandBase(name) {}
    void handleSuccess(engine::Dictionary* params) override;
};

/// Has the travelling merchant lay out other goods.
class ToolMerchantRefreshCommand : public ToolMerchantGetCommand {
public:
    ToolMerchantRefreshCommand() : ToolMerchantGetCommand("hot.item.refresh") { setRefusalNotice(RefusalNotice::Dialog); }
};

/// Buys `good.num` times what the travelling merchant has at a position, counted from 1.
class ToolMerchantBuyCommand : public ToolPurchaseCommand {
public:
    ToolMerchantBuyCommand(const MerchantToolInfo& good, int position, engine::Callback* done = nullptr);

private:
    void takeGoods(engine::Dictionary* params) override;

    MerchantToolInfo m_good;
    int m_position;
};

/// Tells the player what he has bought.
void tellOfPurchase(const std::string& icon, const std::string& goods);
