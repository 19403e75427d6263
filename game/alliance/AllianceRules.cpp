#include "game/alliance/AllianceRules.h"

#include "game/alliance/economy/AllianceLevelText.h"
#include "game/base/text/NumberLists.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// The places of the rules in `allianceLevelTexts`. All but a fortress's price are lists with an entry for each level.
enum Rule : size_t { BannerPrice = 0, Territory = 1, LevelPrice = 3, BannerGold = 5, BannersAtOnce = 6, FortressPrice = 7 };

const std::string& textOf(Rule rule) { return state().allianceLevelTexts[rule]; }

/// What a list says for the alliance's level. Its last entry holds for all higher ones.
int64_t valueOf(Rule rule) { return numberForLevel<int64_t>(textOf(rule), ";", ownAlliance().allianceLevel); }

}  // namespace

int64_t territoryForNextLevel() { return integerOf(entryForLevel(textOf(Territory), ownAlliance().allianceLevel)); }
std::string priceOfNextLevel() { return entryForLevel(textOf(LevelPrice), ownAlliance().allianceLevel); }
int64_t priceOfFortress() { return integerOf(textOf(FortressPrice)); }
int64_t priceOfBanner() { return valueOf(BannerPrice); }
int64_t goldForBanner() { return valueOf(BannerGold); }
int64_t bannersAtOnce() { return valueOf(BannersAtOnce); }
