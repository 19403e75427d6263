#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/chat/ChatController.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/initdata/SettingGroups.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

namespace {

/// Reads "k1" to "k6" of a group into the entries 0 to 5.
void readSix(const Dictionary* group, std::map<int, int>& entries) {
    for (int i = 0; i < 6; ++i) entries[i] = group->integer("k" + std::to_string(i + 1));
}

void applyGeneralRules(GeneralConfig& generals, const Dictionary* data, const Dictionary* settings) {
    readAll(settings->dictionary("hero"), {{"k1", generals.soulExchange1},
                                           {"k2", generals.soulExchange2},
                                           {"k3", generals.soulExchange3},
                                           {"k4", generals.heroK4},
                                           {"k5", generals.heroK5}});
    readGroup(settings, "hero_ruzod", {{"k9", generals.heroRuzodK9}, {"k8", generals.heroRuzodK8}});
    readAll(
        settings->dictionary("hero_up"),
        {{"k1", generals.heroUpAttack}, {"k2", generals.heroUpDefense}, {"k3", generals.heroUpK3}, {"k4", generals.heroUpK4}});
    readAll(settings->dictionary("hero_max"), {{"k1", generals.heroMax}});
    readAll(settings->dictionary("flush_hero"),
            {{"k3", generals.flushHeroK3}, {"k1", generals.flushHeroK1}, {"k2", generals.flushHeroK2}});
    readNumbered(settings->dictionary("hero_soulstone"), "k", generals.soulStones);

    auto* formations = settings->dictionary("fight_number");
    for (auto& [key, entry] : *formations) {
        if (auto formation = fieldsIn<int, int>(formations->text(key), "|", rows::OrMore))
            generals.formationOpenLevels[std::get<0>(*formation)] = std::get<1>(*formation);
    }
    auto* places = settings->dictionary("hero_number");
    readAll(places, {{"k1", generals.heroNumberK1}, {"k3", generals.heroNumberK3}, {"k2", generals.generalPositions}});
    int place = 0;
    for (int level : numbersIn<int>(places->text("k4"), "|")) generals.positionOpenLevels[++place] = level;

    readAll(settings->dictionary("ability_cost"),
            {{"k1", generals.abilityCostK1}, {"k2", generals.abilityCostK2}, {"k3", generals.abilityResetCost}});
    readSix(settings->dictionary("hero_ability"), generals.abilityOpenLevels);
    readSix(settings->dictionary("hero_skillpoint"), generals.skillPoints);
    std::map<int, int> levels;
    readNumbered(settings->dictionary("ability_lv"), "k", levels);
    for (auto [count, level] : levels) generals.abilityCount[level] = count;

    readAll(data, {{"recruitedGeneralCount", generals.recruitedGeneralCount}});
    readAll(data->dictionary("flushAttr"), {{"freeTimes", generals.flushAttrFreeTimes},
                                            {"goldTimes", generals.flushAttrGoldTimes},
                                            {"time", generals.flushAttrTime}});
}

void applyPrices(ServerSettings& prices, const Dictionary* settings) {
    auto *times = settings->dictionary("cd_time"), *costs = settings->dictionary("cd_cost");
    prices.cdTimeCurve.clear();
    prices.cdCostCurve.clear();
    for (int i = 1; times->has("k" + std::to_string(i)) && costs->has("k" + std::to_string(i)); ++i) {
        prices.cdTimeCurve.push_back(times->integer("k" + std::to_string(i)));
        prices.cdCostCurve.push_back(costs->integer("k" + std::to_string(i)));
    }
    std::ranges::sort(prices.cdTimeCurve);
    std::ranges::sort(prices.cdCostCurve);
    readNumbered(costs, "k", prices.cdCostFactors);

    readEntries(settings->dictionary("cd_gold"), prices.speedUpPriceCurve);
    readEntries(settings->dictionary("resource_cost"), prices.resPriceCurve4);
    readEntries(settings->dictionary("resource_num1"), prices.resPriceCurve1);
    readEntries(settings->dictionary("resource_num2"), prices.resPriceCurve2);
    readEntries(settings->dictionary("resource_num3"), prices.resPriceCurve3);
}

void applyLimits(GlobalData& state, const Dictionary* settings) {
    state.playerMaxK1 = state.playerMaxK2 = state.playerMaxK3 = state.playerMaxK4 = 99999;
    // "k5" is right for the last, whatever its name says.
    readGroup(settings, "player_max",
              {{"k1", state.playerMaxK1}, {"k2", state.playerMaxK2}, {"k3", state.playerMaxK3}, {"k5", state.playerMaxK4}});
    readPresent(settings, {{"shield_base_2", state.shieldBase2}});
    readPresent(settings->dictionary("shield_base"), {{"k3", state.shieldBase}});
    readAll(settings->dictionary("ranking"), {{"k3", state.lvAboutInfo.rankingOpenLevel}});

    auto* texts = settings->dictionary("alliance_level");
    state.allianceLevelTexts = {texts->text("k1"), texts->text("k2"), texts->text("k3"), texts->text("k4"),
                                texts->text("k5"), texts->text("k6"), texts->text("k7"), texts->text("k9")};

    readNumbered(settings->dictionary("physical"), "k", state.lordInfo.physical);
    readEntries(settings->dictionary("physical_bug"), state.lordInfo.physicalBug);
    readNumbered(settings->dictionary("essence"), "k", state.essence);
    readAll(settings, {{"quickEndBattle", state.quickEndBattle}});
    readAll(settings->dictionary("serverConfig"),
            {{"chat_interval", chat().m_postInterval}, {"feed_maxCount", state.lordInfo.feedMaxCount}});
}

void applyRewards(const Dictionary* data, const Dictionary* settings) {
    events().parseActConfig(settings->dictionary("activityconfig"));
    events().parseActConfig2(settings->dictionary("activityconfig2"));
    port().parseTimeDiv(settings->dictionary("online_reward"));
    port().takeCargo(data->dictionary("cargo"));
}

}  // namespace

void applyPlayerSettings(const Dictionary* data, const Dictionary* settings) {
    applyGeneralRules(state().generalConfig, data, settings);
    equipment().retInitConf(settings->dictionary("equip"));
    applyPrices(state(), settings);
    applyLimits(state(), settings);
    applyRewards(data, settings);
}
