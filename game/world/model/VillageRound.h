#pragma once

/// Fetches what lies in the barns of all the player's villages.
class VillageRound {
public:
    static constexpr int smallestLoad = 20;  // of a cart

    /// Sends a cart to each village, one a second.
    void collectAllVillages();
    /// Collects from the next village, one a second.
    void methodAllVillageRes(float = 0);

private:
    int m_villageCounter = 0;
    bool m_wasFree = false;  // the last village that was looked at: no cart was on the way from it
};
