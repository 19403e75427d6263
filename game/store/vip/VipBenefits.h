#pragma once

#include <string>

class ListRows;

// What the screens of the VIP state share.

/// Something that a VIP level brings.
struct VipBenefit {
    std::string key;  // its column in a level's row
    std::string name, picture;
};

/// Adds a row that tells how much of a benefit a level brings; none when it brings nothing of it.
void addVipBenefit(ListRows& rows, int level, const VipBenefit& benefit);

/// The level that the player's points have reached, whether or not his VIP state is active.
int ownVipLevel();

/// Opens the items that activate the VIP state.
void offerVipTime();
