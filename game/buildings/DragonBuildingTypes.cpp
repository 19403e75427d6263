#include "game/buildings/DragonBuildingTypes.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"

std::string DragonBuilding::typesAt(int pos) {
    for (auto& [id, object] : *groupFor("dragon_postition"))
        if (auto* place = CCCommonUtils::castDict(object); place->integer("position") == pos) return place->text("building");
    return {};
}
