/*
 * Answers what the views ask about a sighted march: who sends it, what it is for, when it arrives
 * and how it is drawn. find() fetches it from the watchtower's displayList, and the other
 * functions work on the march they are given. Texts depend on the march's type, its target and
 * whether the own alliance sends it; the wording lets a list and a details view differ. Monsters
 * go their own way for names and pictures, as theirs come from the data table.
 */
#include "game/buildings/watchtower/MarchSighting.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/common/MonsterLook.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/castle/Watchtower.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"
#include "game/world/model/MarchInfo.h"

using namespace engine;

namespace MarchSighting {

namespace {

using enum WorldCityType;

/// How the time until a march arrives is told, by its kind and its target. The first that fits counts.
struct Countdown {
    int kind;
    WorldCityType target;
    const char* key;
    // If true, the row fits only marches sent by the player's own alliance.
    bool isForOwnAlliance = false;
    // The one wording that the row is for; left empty, it serves them all.
    std::optional<Wording> onlyIn = {};
};

// Searched from the top, so a row with a condition must stand above the one without it for the
// same kind and target. An ally's attack march to a village finds reachesVillageIn and a
// stranger's goes on to attacksVillageIn; the other way round, both would end at attacksVillageIn.
constexpr Countdown countdowns[] = {
    {EnemyInfo::Attack, PlayerCity, Text::attacksCityIn},
    {EnemyInfo::Attack, OccupiedTile, Text::attacksCampIn},
    {EnemyInfo::Attack, ResourcePoint, Text::attacksGatherersIn},
    {EnemyInfo::Attack, ZodiacBuilding, Text::reachesPalaceIn, true, Wording::Details},
    {EnemyInfo::Attack, AllianceFortress, Text::reachesFortressIn, true},
    {EnemyInfo::Attack, AllianceTower, Text::reachesTowerIn, true},
    {EnemyInfo::Attack, AllianceBanner, Text::reachesBannerIn, true},
    {EnemyInfo::Attack, Village, Text::reachesVillageIn, true},
    {EnemyInfo::Attack, Village, Text::attacksVillageIn},
    {MethodReinforce, PlayerCity, Text::reinforcementsReachCityIn},
    {MethodReinforce, OccupiedTile, Text::reinforcementsReachCampIn},
    {MethodReinforce, ResourcePoint, Text::reinforcementsReachGatherersIn},
    {MethodReinforce, ZodiacBuilding, Text::reinforcementsReachPalaceIn},
    {MethodReinforce, Village, Text::reachesVillageIn, true},
    {EnemyInfo::Scout, PlayerCity, Text::scoutsCityIn},
    {EnemyInfo::Scout, OccupiedTile, Text::scoutsCampIn},
    {EnemyInfo::Scout, ResourcePoint, Text::scoutsGatherersIn},
    {EnemyInfo::Scout, ZodiacBuilding, Text::scoutsPalaceIn},
    {EnemyInfo::Scout, Village, Text::scoutsVillageIn},
};

const char* kindKeyOf(const EnemyInfo& march, Wording wording) {
    auto target = WorldCityType(march.defType);
    bool isBoundForTerritory = target == AllianceFortress || target == AllianceTower || target == AllianceBanner;
    // Comes before the switch because it overrides the type: an ally's march to the alliance's
    // tower counts as reinforcement even if its type is Attack.
    if (isBoundForTerritory && isOwnAlliance(march.allianceId)) return Text::sightingReinforcement;
    switch (march.type) {
        case EnemyInfo::Attack:
        case EnemyInfo::Monster: return Text::sightingAttack;
        case EnemyInfo::Scout: return Text::sightingScouting;
        case EnemyInfo::Transport: return Text::sightingResources;
        case EnemyInfo::Rally: return wording == Wording::List ? Text::rallyTitle : Text::sightingRally;
        case EnemyInfo::RallyMember: return Text::rallyMarch;
        default: return Text::sightingReinforcement;
    }
}

void addBehind(Node* holder, const std::string& picture, float size, int z) {
    auto* sprite = CCLoadSprite::createSprite(picture);
    CCCommonUtils::setSpriteMaxSize(sprite, size, true);
    holder->addChild(sprite, z);
}

}  // namespace

// The pointer leads into displayList, so it holds only until checkEnemyData() rebuilds that list.
// Look the march up again by its uuid instead of keeping it.
const EnemyInfo* find(const std::string& uuid) {
    auto& marches = watchtower().displayList;
    auto found = std::ranges::find(marches, uuid, &EnemyInfo::uuid);
    return found == marches.end() ? nullptr : &*found;
}

// Never negative: with arrival at 100 and the clock at 130 it gives 0.
int64_t secondsLeft(const EnemyInfo& march) { return std::max<int64_t>(int64_t(march.arrivalTime - gameTime()), 0); }

std::string senderOf(const EnemyInfo& march) {
    return march.type == EnemyInfo::Monster ? CCCommonUtils::getNameById(march.uid) : nameWithAlliance(march.abbr, march.name);
}

std::string kindOf(const EnemyInfo& march, Wording wording) { return textFor(kindKeyOf(march, wording)); }

std::string countdownOf(const EnemyInfo& march, Wording wording) {
    // The table has no rows for rallies; they are told like attacks.
    int kind = march.type == EnemyInfo::Rally ? EnemyInfo::Attack : march.type;
    auto time = CC_SECTOA(secondsLeft(march));
    for (auto& countdown : countdowns) {
        if (countdown.kind != kind || countdown.target != WorldCityType(march.defType)) continue;
        // A row without a wording of its own is compared with the wording asked for, and so
        // passes.
        if (countdown.onlyIn.value_or(wording) != wording || (countdown.isForOwnAlliance && !isOwnAlliance(march.allianceId)))
            continue;
        return textFor(countdown.key, time);
    }
    // Without a fitting row the time stands alone. This happens to an ally's attack march on a
    // ZodiacBuilding in the list, as its row is for the details only.
    return time;
}

Color3 colorOf(const EnemyInfo& march) {
    // A rally member's march is not among these and gets the calm colour, as do transports and
    // reinforcements.
    bool isHostile = isAmong(march.type, {EnemyInfo::Attack, EnemyInfo::Scout, EnemyInfo::Rally, EnemyInfo::Monster});
    return isHostile ? alarmInkColor : Color3{62, 85, 46};
}

void showSender(Node* holder, const EnemyInfo& march, float size) {
    if (march.type == EnemyInfo::Monster) showMonster(holder, rowFor(march.uid)->text("monster"), size);
    else showPortrait(holder, march.uid, march.pic, march.picVer, size);
}

void showMonster(Node* holder, const std::string& figure, float size) {
    MonsterLook look(figure);
    auto head = "icon_" + figure + ".png";  // the riders of a siege have none
    // A figure without a head picture of its own gets the common one. The three layers differ in
    // size so that each shows around the one above: for a size of 95, the head is 76, the ground
    // 87 and the frame 95.
    showIcon(holder, CCLoadSprite::getSF(head) ? head : "march_monster.png", size * 0.8f);
    addBehind(holder, look.ground, size - 8, -1);
    // The lower order puts the frame beneath the ground.
    addBehind(holder, look.frame, size, -2);
}

}  // namespace MarchSighting
