#pragma once

// Places, marches and tiles lie in the player's own kingdom unless another is named.

/// Where the player's city stands.
int ownKingdom();
/// The kingdom that the player comes from, also while his city stands in one for fights.
int nativeKingdom();
/// The kingdom that the world map shows; the player's own while he is elsewhere.
int shownKingdom();

// Kingdoms below 5000 are for every day, those above it exist only for fights. 5000 itself is neither.
bool isOrdinaryKingdom(int kingdom);
bool isFightKingdom(int kingdom);
