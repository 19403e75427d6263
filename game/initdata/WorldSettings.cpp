/*
 * Distributes the server's settings for accounts, villages, monsters, map, marches, alliances and
 * city over the members that the game reads later. applyWorldSettings is the way in and runs one
 * helper per subject. Targets lie in the shared state and also in the controllers of world,
 * troops, city and events. Groups read through readGroup, or tested with as, may be missing, and
 * their members then keep their values. Where such a leftover would be wrong, a default is set
 * just before the reading.
 */
#include "game/base/text/Rows.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/OutputBoost.h"
#include "game/events/ActivityController.h"
#include "game/initdata/SettingGroups.h"
#include "game/models/State.h"
#include "game/troops/TroopsController.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// Members are bound to keys by name, so the order of the pairs has no effect. The keys "k3" and
// "k6" of the first group are not taken over.
void applyVillageRules(GlobalData& state, const Dictionary* settings) {
    readAll(settings->dictionary("village_properDegree"), {{"k1", state.villageProperDegreeK1},
                                                           {"k2", state.villageProperDegreeK2},
                                                           {"k4", state.villageProperDegreeK4},
                                                           {"k5", state.villageProperDegreeK5},
                                                           {"k7", state.villageProperDegreeK7},
                                                           {"k10", state.villageProperDegreeK10},
                                                           {"k8", state.villageProperDegreeK8},
                                                           {"k9", state.villageProperDegreeK9},
                                                           {"k11", state.villageProperDegreeK11},
                                                           {"k12", state.villageProperDegreeK12}});
    readAll(settings->dictionary("village_count"), {{"k1", state.villageOpenLevel1},
                                                    {"k2", state.villageOpenLevel2},
                                                    {"k3", state.villageOpenLevel3},
                                                    {"k4", state.villageOpenLevel4}});
    readAll(settings->dictionary("building_about"), {{"k1", state.militiaTimes}});
}

void applyMonsterRules(GlobalData& state, const Dictionary* settings) {
    readAll(settings->dictionary("monsterLvObj"),
            {{"ordinaryMaxLv", state.monsterMaxLevel}, {"gblMaxLv", state.monsterMaxLevel2}});
    // The defaults step in only when both levels are 0 after the reading. With 25 and 0 nothing
    // changes, and the second level stays 0.
    if (state.monsterMaxLevel == 0 && state.monsterMaxLevel2 == 0) {
        state.monsterMaxLevel = 30;
        state.monsterMaxLevel2 = 8;
    }
    auto& rules = state.worldConfig;
    readPresent(settings, {{"monster_count", rules.monsterCount},
                           {"monster_decr", rules.monsterDecr},
                           {"boss_decr", rules.bossDecr},
                           {"boss_max_member", rules.bossMaxMember}});
    // Two numbers parted by a semicolon, set together or not at all: "5;60" gives an amount of 5
    // and an interval of 60. Further fields are allowed and ignored; a text that doesn't fit
    // leaves both members alone.
    if (auto interval = fieldsIn<int, int>(settings->text("monster_interval"), ";", rows::OrMore))
        std::tie(rules.monsterIntervalAmount, rules.monsterInterval) = *interval;
}

void applyMapRules(GlobalData& state, const Dictionary* data, const Dictionary* settings) {
    world().isCrossOpen = settings->flag("cross_open");
    // Merges by key: resources that the group doesn't name keep their earlier entry.
    readEntries(settings->dictionary("wl_res_tile"), world().tileResources);
    readAll(settings->dictionary("alliance_territory"),
            {{"k11", world().territory.towerRange}, {"k13", world().territory.bannerRange}});
    // These two are reset first because readGroup touches nothing when its group is missing.
    // Without the reset, values from earlier settings would live on.
    state.allianceTerritory1K13 = 1;
    world().territory.bannerLayout = 0;
    // "k9" is right for the last, whatever its name says.
    readGroup(settings, "alliance_territory1", {{"k3", world().territory.bannerLayout}, {"k9", state.allianceTerritory1K13}});
    // These come from the data themselves and not from the settings, which is why this helper
    // alone takes both dictionaries.
    readAll(data, {{"territory_positive_effect", state.territoryPositiveEffect},
                   {"territory_negative_effect", state.territoryNegativeEffect},
                   {"storage", state.territoryStorage},
                   {"storageTotal", state.territoryStorageTotal}});

    auto& rules = state.worldConfig;
    readPresent(settings, {{"ckf_world_row", state.ckfWorldRow}, {"resKey", rules.resKey}});
    // Both lists are filled alike, so they are reached through pointers to spare a second copy of
    // the code. A group that is there replaces its list by "k1" to "k4"; a missing one leaves it
    // alone.
    for (auto [name, list] : {std::pair("worldmap_time", &rules.worldmapTime), std::pair("worldmap_map", &rules.worldmapMap)}) {
        auto* group = settings->as<Dictionary>(name);
        if (group) *list = {group->integer("k1"), group->integer("k2"), group->integer("k3"), group->integer("k4")};
    }
    readGroup(settings, "worldmap_pve", {{"k1", rules.pve[0]}, {"k2", rules.pve[1]}});
    auto* counts = settings->dictionary("worldmap_pvenum");
    // The number behind the first letter of the key is the index: "k12" with the value 3 sets
    // pveNum[12] to 3. The minimum guards against an empty key, for which substr(1) would throw.
    for (auto& [key, count] : *counts)
        rules.pveNum[intOf(std::string_view(key).substr(std::min<size_t>(key.size(), 1)))] = counts->integer(key);
}

void applyMarchRules(GlobalData& state, const Dictionary* settings) {
    auto& rules = state.worldConfig;
    // Each of the three lists is filled from keys that begin with "k", and keeps its content when
    // its group is missing.
    if (auto* speeds = settings->as<Dictionary>("world_marchtime")) readNumbered(speeds, "k", rules.marchTime);
    if (auto* fire = settings->as<Dictionary>("world_fire2")) readNumbered(fire, "k", rules.fire2);
    if (auto* fire = settings->as<Dictionary>("world_fire1")) readNumbered(fire, "k", rules.fire1);
    state.cityDefInterval = settings->integer("cityDefInterval");

    // One general per march is the default that holds when the "march" group is missing. The same
    // group's "k2" is read in applyCityRules.
    troops().m_maxGenerals = 1;
    readGroup(settings, "march", {{"k1", troops().m_maxGenerals}});
    readGroup(settings, "resources_weight",
              {{"k1", state.resourcesWeightK1},
               {"k2", state.resourcesWeightK2},
               {"k3", state.resourcesWeightK3},
               {"k4", state.resourcesWeightK4},
               {"k5", state.resourcesWeightK5},
               {"k6", state.resourcesWeightK6},
               {"k7", state.resourcesWeightK7}});
}

void applyAllianceRules(GlobalData& state, const Dictionary* settings) {
    // "k4" is not taken over, so the numbers of the members have a gap there too.
    readGroup(settings, "alliance_cost",
              {{"k1", state.allianceCostK1},
               {"k2", state.allianceCostK2},
               {"k3", state.allianceCostK3},
               {"k5", state.allianceCostK5},
               {"k6", state.allianceCostK6},
               {"k7", state.allianceCostK7},
               {"k8", state.allianceCostK8}});
    readGroup(settings, "alliance_science",
              {{"k1", state.allianceScienceK1},
               {"k2", state.allianceScienceK2},
               {"k3", state.allianceScienceK3},
               {"k4", state.allianceScienceK4},
               {"k5", state.allianceScienceK5},
               {"k6", state.allianceScienceK6},
               {"k7", state.allianceScienceK7},
               {"k8", state.allianceScienceK8},
               {"k9", state.allianceScienceK9},
               {"k10", state.allianceScienceK10},
               {"k11", state.allianceScienceK11},
               {"k12", state.allianceScienceK12}});
    readGroup(settings, "alliance_gift", {{"k2", state.allianceGiftK2}, {"k3", state.allianceGiftK3}});
    readGroup(settings, "world_rally",
              {{"k1", state.worldRallyK1},
               {"k2", state.worldRallyK2},
               {"k3", state.worldRallyK3},
               {"k4", state.worldRallyK4},
               {"k5", state.worldRallyK5},
               {"k6", state.worldRallyK6},
               {"k7", state.worldRallyK7},
               {"k8", state.worldRallyK8}});
    readAll(settings->dictionary("world_alliancewar"), {{"k1", state.worldAllianceWarK1}, {"k2", state.worldAllianceWarK2}});
    readAll(settings->dictionary("invite_cost"), {{"k1", state.inviteCost}});
}

void applyAccountRules(GlobalData& state, const Dictionary* settings) {
    if (auto* account = settings->as<Dictionary>("account")) {
        // Overwrites only the members whose keys are present, so the others keep their values.
        readPresent(account, {{"k1", state.accountK1},
                              {"k2", state.accountK2},
                              {"k3", state.accountK3},
                              {"k4", state.accountK4},
                              {"k5", state.accountK5},
                              {"k6", state.accountK6}});
        // Unlike the six above, this one is assigned whenever the group is there, whether or not
        // it has a "k7".
        state.accountK7 = account->integer("k7");
    }
    readAll(settings->dictionary("game_set"), {{"k1", state.gameSetK1},
                                               {"k3", state.gameSetText1},
                                               {"k4", state.gameSetK4},
                                               {"k2", state.gameSetK2},
                                               {"k5", state.gameSetK5}});
    readAll(settings->dictionary("facebook_gift"), {{"k7", state.facebookGiftK7}});
    readGroup(settings, "goldmine_fb",
              {{"k1", state.goldmineFbK1}, {"k2", state.goldmineFbK2}, {"k3", state.goldmineFbK3}, {"k4", state.goldmineFbK4}});
    readAll(settings->dictionary("mail"), {{"k1", state.mailMaxK1}, {"k2", state.mailMaxK2}, {"k3", state.mailMaxK3}});
    // Receives null when the settings have no "pop_rate", so initViewConfig has to cope with that.
    events().initViewConfig(settings->as<Dictionary>("pop_rate"));
}

void applyCityRules(GlobalData& state, const Dictionary* settings) {
    auto& rules = city().settings;
    readAll(settings->dictionary("building_base"), {{"k1", rules.collectIconPercent},
                                                    {"k3", rules.ironLevel},
                                                    {"k4", rules.stoneLevel},
                                                    {"k5", rules.marchSize},
                                                    {"k8", rules.rentSeconds},
                                                    {"k9", rules.rentGold}});
    // "k6" belongs to the same group as the rules above but lives in the shared OutputBoost, so it
    // is fetched on its own.
    OutputBoost::shared()->seconds = settings->dictionary("building_base")->integer("k6");
    readAll(settings->dictionary("march"), {{"k2", rules.marchSizePerLordLevel}});
    auto* levels = settings->dictionary("lv_restrict");
    int number = 0;
    // The place in this list decides the key: "collection" reads "k1", "carbon" reads "k2", and
    // "gebulin" reads "k10". A name put in anywhere but at the end would shift the levels of those
    // behind it.
    for (auto* feature :
         {"collection", "carbon", "fish", "wabao", "rains", "allianceMonster", "resource", "talent", "allianceBoss", "gebulin"})
        state.functionOpenLevels[feature] = levels->integer("k" + std::to_string(++number));

    // One value fills two members, in the shared state and in the city's settings, which have to
    // agree. Change both together.
    readAll(settings, {{"freeSpdT", state.freeSpdT}, {"freeSpdT", rules.freeSpeedUpSeconds}});
    // Has to follow the line above, so that the check works with the new free time.
    city().checkFreeTime(false);
}

}  // namespace

// Settings may arrive with groups left out, so a member without a default can still hold what an
// earlier call gave it. Only the map rules need the data beside the settings.
void applyWorldSettings(const Dictionary* data, const Dictionary* settings) {
    applyAccountRules(state(), settings);
    applyVillageRules(state(), settings);
    applyMonsterRules(state(), settings);
    applyMapRules(state(), data, settings);
    applyMarchRules(state(), settings);
    applyAllianceRules(state(), settings);
    applyCityRules(state(), settings);
}
