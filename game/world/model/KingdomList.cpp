/*
 * Reads the server's list of kingdoms and gives each a cell and a picture on a grid.
 * parseServerList() handles the entries in the order they come: readKingdom() turns one into a
 * record, and a spiral places it and moves on. The first kingdom thus lies near the middle and
 * later ones in rings around it.
 */
#include "game/world/model/KingdomList.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/world/commands/GetAllServerListCommand.h"

using namespace engine;

namespace {

/// Walks the cells of a grid outwards from its middle.
class Spiral {
public:
    // For 9 cells the middle is 4, so the spiral starts at (3, 4).
    explicit Spiral(size_t cells) : m_middle(middleFor(cells)), m_x(m_middle - 1), m_y(m_middle) {}

    void place(ServerListInfo& kingdom) const {
        constexpr int pictures = 6;
        kingdom.gridX = m_x;
        kingdom.gridY = m_y;
        // The second addition and remainder keep negative sums in range, so the result is 1 to 6.
        // With a middle of 4, cell (3, 4) gives 5 and (3, 3) gives 1.
        kingdom.variant = ((2 * (m_middle - m_y) + (m_middle - m_x) + 3) % pictures + pictures) % pictures + 1;
        logDebug("index:{}, {}", m_x, m_y);
    }

    void step() {
        // Sides run up to 1, 1, 2, 2, 3, 3 steps and so on. From (3, 4) the way goes to (3, 3),
        // (2, 3), (2, 4), (2, 5), (3, 5) and (4, 5).
        constexpr struct { int x, y, extraLength; } sides[] = {{0, -1, 1}, {-1, 0, -1}, {0, 1, 0}, {1, 0, 0}};
        m_x += sides[m_side].x;
        m_y += sides[m_side].y;
        if (++m_steps < m_length + sides[m_side].extraLength) return;
        m_side = (m_side + 1) % 4;
        m_steps = 0;
        // The length grows after the first side of each round, so that the other three already use
        // the new one.
        if (m_side == 1) m_length += 2;
    }

private:
    static int middleFor(size_t cells) {
        int side = int(std::ceil(std::sqrt(4 * std::ceil(double(cells) / 9)))) + 4;
        return (side + 1) / 2 * 3 / 2;
    }

    int m_middle, m_x, m_y;
    int m_side = 0, m_steps = 1, m_length = 0;
};

ServerListInfo readKingdom(const Dictionary* data) {
    ServerListInfo kingdom;
    readAll(data, {{"id", kingdom.id}, {"isStart", kingdom.isStart}, {"kingName", kingdom.kingName}, {"abbr", kingdom.abbr}});
    kingdom.name = data->has("name") ? data->text("name") : "Kingdom#" + std::to_string(kingdom.id);
    kingdom.banner = data->text("banner").empty() ? "UN" : data->text("banner");
    // The presence of the key counts here, not its value.
    kingdom.hot = data->has("hot");

    auto* palaces = data->array("guardianInfoArr");
    // The smaller count is the limit, so a longer list from the server can't run past the arrays.
    for (size_t i = 0; i < std::min(palaces->size(), ServerListInfo::palaceCount); ++i) {
        readAll(palaces->dictionary(i), {{"isStart", kingdom.guardianStarted[i]},
                                         {"banner", kingdom.guardianBanners[i]},
                                         {"kingName", kingdom.guardianKingNames[i]},
                                         {"kingAllianceAbbr", kingdom.guardianAllianceAbbrs[i]}});
    }
    return kingdom;
}

}  // namespace

std::string ServerListInfo::picture() const { return fmt::format("server_{}.png", variant); }

void KingdomList::getServerList() { (new GetAllServerListCommand)->sendAndRelease(); }

void KingdomList::parseServerList(const Dictionary* params) {
    // An answer without a list leaves the known kingdoms as they are.
    if (!params->has("list")) return;
    kingdoms.clear();
    auto* list = params->array("list");
    Spiral spiral(list->size());
    for (auto* entry : recordsOf(list)) {
        auto& kingdom = kingdoms.emplace_back(readKingdom(entry));
        if (kingdom.id == player().selfServerId) player().serverName = kingdom.name;
        // Placing comes before stepping, so that the first kingdom gets the starting cell.
        spiral.place(kingdom);
        spiral.step();
    }
}

const ServerListInfo* KingdomList::findKingdom(int id) const {
    auto found = std::ranges::find(kingdoms, id, &ServerListInfo::id);
    // The pointer leads into `kingdoms`, so it mustn't be kept beyond the next parseServerList(),
    // which clears them.
    return found == kingdoms.end() ? nullptr : &*found;
}
