/*
 * Picks pictures for a war from the kind of its target, and flashes a plate before an action goes
 * on. The functions keep no state: what they return depends on the war or tile handed in and on
 * the game's state. They give only file names, so a caller needs the sheets of `WarSheets` loaded
 * to show them.
 */
#include "game/alliance/war/WarLooks.h"

#include "engine/scene/Actions.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Castles.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"
#include "game/world/model/MonsterType.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/Village.h"

using namespace engine;
using enum WorldCityType;

namespace WarLooks {
namespace {

std::string palacePicture(int tileIndex) { return state().getZodiacSprByPos(tileIndex, "pic_build") + ".png"; }

}  // namespace

std::string flagOf(const AllianceTeamInfo& war) { return War::isOwn(war) ? "icon_jijie_qizhi_blue.png" : "icon_jijie_qizhi.png"; }

// Whatever has no case of its own is drawn as a city of the target's level. For a palace,
// `targetId` serves as the tile index.
std::string targetPicture(const AllianceTeamInfo& war) {
    switch (War::targetOf(war)) {
        case WildMonster:
        case ActivityBoss: return MonsterType(war.monsterId).picture();
        case Village: return CCCommonUtils::getVillageIconByLevel(0);
        case AllianceBanner: return "allianceBanner.png";
        case AllianceFortress: return "world_baolei.png";
        case Throne: return "temple_main.png";
        case ZodiacBuilding: return palacePicture(war.targetId);
        default: return CCCommonUtils::getCityIconByLevel(war.targetCityLevel);
    }
}

// Goes by the text in `territoryType`, not by `targetOf`; an unknown text gives an empty name, as
// none does.
std::string getTerritorypicStr(const AllianceTeamInfo& war) {
    if (war.territoryType == "tower") return "territory_building_lv0.png";
    if (war.territoryType == "flag") return "territory_tower0.png";
    if (war.territoryType == "zodiac") return palacePicture(war.targetId);
    return war.territoryType == "throne" ? "temple_main.png" : "";
}

std::string getPosStr(int tileIndex) { return placeText(tileIndex); }

void flashThen(Node* plate, std::function<void()> next) {
    using namespace actions;
    // A second tap during the flash also drops the first tap's pending `next`, so it doesn't run
    // twice. Undisturbed, `next` runs after 0.25 + 0.2 + 0.05 = 0.5 seconds.
    plate->stopAllActions();
    plate->runAction(sequence({fadeTo(0.25f, 110), fadeTo(0.2f, 2), delay(0.05f), call(std::move(next))}));
}

}  // namespace WarLooks
