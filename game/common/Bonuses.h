#pragma once

/// Numbers that name what a bonus changes.
namespace Effect {
enum : int {
    WoodOutput = 50,
    StoneOutput = 51,
    IronOutput = 52,
    FoodOutput = 53,
    EmbassyOutput = 54,
    BuildingSpeed = 68,
    StoreCapacity = 132,
    AllianceMembers = 500,
    VillageCapacity = 1166,
};
}

namespace CCCommonUtils {

/// What everything that grants a bonus adds up to: research, buildings, equipment, offices and, when asked, generals.
float getEffectValueByNum(int effect, bool withGenerals = true);

}  // namespace CCCommonUtils
