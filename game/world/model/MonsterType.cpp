/*
 * Sorts a monster by the number in its id, and tells from its table row and the player's progress
 * whether it can be attacked and what beating it opens. Ordinary monsters are held against one set
 * of levels, the others against a second.
 */
#include "game/world/model/MonsterType.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

namespace {

constexpr int firstCounted = 9700, lastWithCountedRallies = 9709;
constexpr int firstOfAlliance = 91001, lastOfAlliance = 91099;

}  // namespace

const engine::Dictionary* MonsterType::item() const { return rowFor(m_id); }

// 9699 is Ordinary, 9700 is Counted and 91050 is OfAlliance, while 91100 is Counted again.
MonsterType::Kind MonsterType::kind() const {
    auto number = engine::integerOf(m_id);
    if (number < firstCounted) return Ordinary;
    return number >= firstOfAlliance && number <= lastOfAlliance ? OfAlliance : Counted;
}

bool MonsterType::countsRallies() const {
    auto number = engine::integerOf(m_id);
    // From 9710 on a monster can be Counted without its rallies being so.
    return number >= firstCounted && number <= lastWithCountedRallies;
}

std::string MonsterType::name() const { return CCCommonUtils::getNameById(m_id); }

std::string MonsterType::anyDescription() const {
    // The column holds keys of texts, separated by commas.
    auto keys = CCCommonUtils::splitString(item()->text("description"), ",");
    return keys.empty() ? "" : textFor(keys[size_t(state().getRand(0, int(keys.size())))]);
}

bool MonsterType::opensNextLevel() const {
    int highest = kind() == Ordinary ? state().monsterMaxLevel : state().monsterMaxLevel2;
    return kind() != OfAlliance && level() < highest;
}

int MonsterType::levelInReach() const { return (kind() == Ordinary ? world().monsterLevel : world().bossLevel) + 1; }

bool MonsterType::tellIfLordIsTooLow(const std::string& feature) const {
    int required = levelNeededFor(feature);
    // A lord at exactly the required level passes and sees no warning.
    if (player().level >= required) return false;
    CCCommonUtils::flyWarning(textFor(Text::tooLowForMonster, CC_CMDITOA(required), name()));
    return true;
}
