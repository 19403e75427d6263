#pragma once

#include "game/base/CCSafeObject.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/legacy/specials/SpeBuild.h"

#include <map>

class WallBuild;

/// What stands in the old city beside its buildings: the wall, the wasteland of the big tiles, the flag, the activity board.
class OldCitySpecials : public OldCityPart {
public:
    struct Slot {
        int id;
        const char* member;  // of the layout
    };
    /// The slots, in the order in which they are offered a tap.
    static constexpr Slot slots[] = {
        {SpeBuild::Flag, "m_flagNode"},
        {SpeBuild::ActivityBoard, "m_hdNode"},
        {SpeBuild::GoldMine, "m_goldMineNode"},
        {SpeBuild::Tavern, "m_goldBoxNode"},
        {SpeBuild::ChristmasTree, "m_chrTreeNode"},
        {SpeBuild::Ship, "m_shipNode"},
        {SpeBuild::Merchant, "m_merchanteNode"},
        {SpeBuild::Cargo, "m_cargoNode"},
        {SpeBuild::Brotherhood, "m_xiongdiNode"},
        {SpeBuild::SignInTent, "m_newRDNode"},
        {SpeBuild::Lottery, "m_lotteryNode"},
        {SpeBuild::ComingSoon, "m_willOpenNode"},
        {SpeBuild::DragonHall, "m_dragonNode"},
    };

    explicit OldCitySpecials(ImperialScene& scene);
    ~OldCitySpecials() override;

    /// Places the wasteland and the flag.
    void initBigTile();
    /// Builds the wall, also anew when its look has changed.
    void buildWall();
    void clearAll();
    void onRemoveSpeBuild() { remove(m_unlockTileId); }

    /// The special building of a big tile or a slot; null while none stands there.
    SpeBuild* find(int id) const;
    /// The special buildings of the big tiles, then those of the slots.
    std::vector<SpeBuild*> inOrderOfTaps() const;
    WallBuild* wall() const { return m_wall; }

private:
    void put(int id, engine::Node* place, engine::SpriteBatch* batch);
    void remove(int id);
    void removeWall();
    void refreashTile();
    void unLockTile(int id);
    void updateShipState(const std::string& state);
    void createActiveBd();

    std::map<int, CCSafeObject<SpeBuild>> m_speBuildsById;
    CCSafeObject<WallBuild> m_wall;
    int m_unlockTileId = 0;
};
