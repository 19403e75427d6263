#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// An office of the kingdom and who holds it.
class OfficeInfo : public engine::Object {
public:
    static constexpr int king = 216000;
    static constexpr int lastOfHonour = 216008;  // the offices above serve as punishments
    /// Takes the id of an office as the server names a lord's.
    static bool isKing(const std::string& officer) { return officer == std::to_string(king); }

    static OfficeInfo* create() { return engine::make<OfficeInfo>(); }

    /// Fills the office from its row of the data table, which may carry its holder's times.
    void parse(const engine::Dictionary* data);
    /// Takes an entry of the list of officers; an empty one leaves the office vacant.
    void setHolder(const engine::Dictionary* holder);

    // Nothing in the game calls these.
    std::string getPlayerIcon() const;

    int id = 0;
    std::string name;
    std::vector<std::string> tips;
    std::vector<std::string> params;  // "param": the values that belong to the tips
    std::string icon;

    std::string uid;         // the holder's; empty when the office is free
    std::string playerName;  // "name" of the office list
    std::string pic;
    std::string allianceName;  // "alliancename"
    std::string abbr;
    int picVer = 0;
    std::string kingdomName;  // this and the next three in the king's record only
    bool chNameFlag = false;  // the king has changed the kingdom's name already
    bool chBannerFlag = false;
    double time = 0;         // from when the king may favour another resource, map's clock
    double appointTime = 0;  // game clock
    bool isServant = false;
};
