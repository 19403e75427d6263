#pragma once

#include "engine/scene/Node.h"

class GoldExchangeItem;

/// Advertises a pack of gold.
class GoldExchangeAdvertisingCommCell : public engine::Node {
public:
    static GoldExchangeAdvertisingCommCell* create(GoldExchangeItem* pack);
    /// Where its price button stands.
    engine::Rect getCostBtnRect() const;
};

/// The same for a holiday.
class GoldExchangeHallweenCell : public engine::Node {
public:
    static GoldExchangeHallweenCell* create(GoldExchangeItem* pack);
};
