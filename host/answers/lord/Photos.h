#pragma once

/// A player's "picVer" numbers his photos. It is moved on by so much when he shows one of the game's portraits instead, and by
/// twice as much until a photo has been looked at.
namespace PhotoVersion {
inline constexpr int setAside = 1'000'000, underReview = 2 * setAside;

inline int numberOf(int version) { return version % setAside; }
inline bool isInForce(int version) { return version > 0 && version < setAside; }
}  // namespace PhotoVersion
