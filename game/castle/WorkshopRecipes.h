#pragma once

#include <array>
#include <vector>

/// Something that a workshop can make.
struct _MAKE_LEVEL_INFO {
    int itemId = 0;
    int buildingType = 0;
    int unlockLevel = 0;  // of the building
    int makingTime = 0;   // seconds for one
    int itemKind = 0;
    std::array<int, 20> cost{};  // by type of resource
};

/// What the rooms of the castle can make: alchemist, trading post and forge. `CrazyParam` offers it with all else of the city.
class WorkshopRecipes {
public:
    static std::vector<_MAKE_LEVEL_INFO> getItemVecByBuildID(int buildingType);
    /// Fills the caller's list once; one that holds something is left alone.
    static void readMakeTable(std::vector<_MAKE_LEVEL_INFO>& items, int buildingType);
    /// The wood that a material of the forge is sold for; 0 for what the forge does not make.
    static int woodForSaleOf(int itemId);
    /// What the player's building will be able to make after the next step that opens something.
    static std::vector<_MAKE_LEVEL_INFO> getAllNextLVCanLockItems(int buildingType, int buildingKey);
};
