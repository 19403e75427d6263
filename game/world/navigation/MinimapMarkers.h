#pragma once

#include "engine/base/Values.h"
#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/sheets/Sheets.h"

#include <map>
#include <set>

/// Where the player's alliance and the great ones of his kingdom are. Places are indexes of tiles.
struct MinimapInfo {
    struct SeniorAlliance {
        int level = 0;
        std::string abbr;
    };

    MinimapInfo() = default;
    /// From the reply to "world.al.leader.pt".
    explicit MinimapInfo(const engine::Dictionary* params);

    int leaderPoint = -1;
    std::set<int> members, territories;
    std::map<int, SeniorAlliance> seniorAlliances;
};

/// All that the minimap marks in one kingdom. Places count from the kingdom's middle; a marker's tag is its tile.
class MinimapMarkers : public engine::Node {
public:
    static constexpr float kingdomWidth = 1920;

    static engine::Vec2 placeOf(engine::Vec2 tile);
    /// The tile at a place, which may lie outside of the map.
    static engine::Vec2 tileAt(engine::Vec2 place);

    /// Draws all anew. What `info` tells is only shown in the player's own kingdom.
    void show(int kingdom, const MinimapInfo& info);
    /// The tile of the front-most marker at a place; 0 for none.
    int markedTileAt(engine::Vec2 place) const;

    // Which markers are shown; changes count from the next `show` on.
    bool showsMembers = true;
    bool showsNames = true;
    bool showsOwnCity = true;

private:
    struct Ruler {
        std::string abbr, name;
        bool isAtWar = false;
    };

    /// Adds any marker, not only cities.
    engine::Node* addCity(int index, std::string_view picture, float scale, int z);
    void addRelic(int kingdom);  // the throne
    void addZodiac(int kingdom);
    void addSeat(engine::Node* marker, const std::string& title, const Ruler& ruler, float rulerHeight, float warScale);
    void addAllies(const MinimapInfo& info);
    void addSeniorAlliances(const MinimapInfo& info);
    bool isCrowded(engine::Vec2 place, const Node* own) const;
    void addRallyFlag();

    Sheets m_sheets{Sheet::common(208)};
    std::vector<CCSafeObject<engine::Node>> m_markers;
};
