#pragma once

#include <functional>
#include <string>
#include <string_view>

/// What the player wants of an item that he has to buy first. The order outlives the screen where he has given it: its functions
/// keep what they need, by value or in a `Ref`.
struct ItemPurpose {
    /// Uses the item, and says whether it came to that.
    std::function<bool()> use;
    /// Whether something stands in the way, which the player is told then.
    std::function<bool()> tellIfHindered = [] { return false; };
    /// Whether there is still a use for it. The question whether to buy it closes when there is none any more.
    std::function<bool()> isWanted = [] { return true; };
    /// What the player would lose by the use, as a question to him; empty for nothing.
    std::string warning = {};
};

/// The way in which most items are used.
ItemPurpose plainUse(int itemId, int count = 1);

/// Buys an item and uses it. What stands in the way is told first, and what he would lose is asked together with the price, so
/// that nothing but the use itself follows the payment. Without a question the player has read the price on the button.
void buyAndUse(int itemId, const ItemPurpose& purpose, std::string_view questionKey = {});

/// Buys so many of an item and uses them; the player has agreed to the price.
void buyForUse(int itemId, int count, const ItemPurpose& purpose);
