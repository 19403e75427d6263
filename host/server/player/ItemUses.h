#pragma once

#include "engine/base/Values.h"

#include <functional>

class PracticeServer;
class Reply;

/// The player uses items that he has. They are taken from him afterwards, if they did something.
struct ItemUse {
    const engine::Dictionary& row;  // the item's, in the data table
    int count;
    const engine::Dictionary& request;
    engine::Dictionary& effect;  // "itemEffectObj" of the reply
    Reply& reply;
};

/// Which items: those of a "type", those of them with a "type2", or one by its id. The narrowest that fits an item holds.
struct ItemKind {
    int type = 0;
    int type2 = -1;
    int id = 0;

    auto operator<=>(const ItemKind&) const = default;
};

/// Says what "item.use" does with a kind of item. `apply` returns false, and may give a refusal of its own, when it does nothing.
void defineItemUse(PracticeServer& server, ItemKind kind, std::function<bool(PracticeServer&, ItemUse&)> apply);
bool applyItem(PracticeServer& server, ItemUse& use);

/// Takes what the player uses of an item, which counts as a deed. Refuses and returns false when he has too little of it; null is
/// an item that he does not have.
bool useUp(PracticeServer& server, engine::Dictionary* item, Reply& reply, int count = 1);
