#pragma once

class AdvancePayment;

/// Takes items out of the bag for an order that is about to go out with this payment. The player reads that he has used them when
/// the server has agreed. False when he has too few.
bool spendItems(AdvancePayment& payment, int itemId, int count = 1);

/// Tells the player that he has used one for an order.
void tellOfSpentItem(int itemId);
