#pragma once

#include "engine/base/Values.h"

#include <array>
#include <string>
#include <vector>

/// A kingdom in the list of all.
struct ServerListInfo {
    static constexpr size_t palaceCount = 12;

    int id = 0;
    std::string name;
    bool hot = false;      // marked as new
    bool isStart = false;  // the war for its throne is on
    std::string banner, kingName, abbr;
    int gridX = 0, gridY = 0;  // its cell in the list
    int variant = 1;           // its picture, 1 to 6

    std::string picture() const;

    // Of its palaces: whether the war for each is on, and who holds it
    std::array<bool, palaceCount> guardianStarted{};
    std::array<std::string, palaceCount> guardianBanners, guardianKingNames, guardianAllianceAbbrs;
};

/// All kingdoms of the game, laid out in a spiral.
class KingdomList {
public:
    /// Asks the server for the list.
    static void getServerList();
    void parseServerList(const engine::Dictionary* params);
    /// Null for a kingdom that is not in the list. Don't keep it: each reply fills the list anew.
    const ServerListInfo* findKingdom(int id) const;

    std::vector<ServerListInfo> kingdoms;
};
