#pragma once

#include "game/models/items/PurchaseInfo.h"
#include "game/ui/lists/ListRows.h"

// The gold packs that are on offer. Every reply and purchase may replace their records, so screens keep ids.

/// One thing that comes with a pack. Its type is that of a reward.
struct PackGift {
    int type = 0, id = 0;
    int64_t count = 0;
};

namespace GoldPacks {

using List = std::vector<CCSafeObject<GoldExchangeItem>>;

/// Null for none.
GoldExchangeItem* find(const std::string& id);
/// In the order of their ids.
List where(const std::function<bool(const GoldExchangeItem&)>& isWanted);
List cheapestFirst(List packs);
/// The offer that is most worth a popup, or null. A plain pack counts only if `mayBePlain` lets it.
GoldExchangeItem* bestOffer(const std::function<bool(const GoldExchangeItem&)>& mayBePlain);
/// What a plain pack's row sells: the pack itself, or an offer of the same price that goes before it.
GoldExchangeItem* bestVersionOf(GoldExchangeItem* plain);

/// Asks the server for the packs unless they came today. "exchange.info" then follows.
void fetchIfOld();
/// Starts the purchase, if the pack is still there to be bought.
void buy(const std::string& id);

bool isOnSale(const GoldExchangeItem& pack);
/// Whether a pack is still to be had, and has a picture to be offered with in a popup.
bool isOnOffer(const GoldExchangeItem& pack);
/// What its countdown shows: that of a pack with a cycle begins anew with each.
int64_t secondsLeft(const GoldExchangeItem& pack);
std::string priceOf(const GoldExchangeItem& pack);
std::vector<PackGift> giftsOf(const GoldExchangeItem& pack);
/// What the player's first purchase brings on top, equipment first.
std::vector<PackGift> firstPurchaseGifts();

/// Has a screen tell the player when a purchase has failed.
void tellFailuresOn(engine::Node* screen);

}  // namespace GoldPacks

/// A gift in a list: its picture, name and count.
class RechargeCell : public ListRow {
public:
    RechargeCell() { setLayout("RechargeSaleCell"); }
    void setData(const PackGift& gift, bool namesLevel = false);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_nameLabel, m_numLabel;
};
