#include "game/base/LocalController.h"
#include "host/answers/marches/Battle.h"
#include "host/server/player/Strength.h"

using namespace engine;

namespace {

constexpr std::pair<const char*, int> virtues[] = {{"attack", 1010}, {"defen", 1030}, {"health", 1040}};  // with their effects

/// The kinds of soldiers by their "position" in the table. All traps count as one, and so do walls.
enum Kind { Nobody, Infantry, Cavalry, Archers, SiegeEngines, Defences, kindCount };
constexpr Kind preyOf[kindCount] = {Nobody, Cavalry, Archers, Infantry, Defences, Nobody};  // whom each is strong against
using Mix = std::array<double, kindCount>;

int kindOf(int unit) { return std::clamp<int>(rowFor(unit)->integer("position"), Nobody, Defences); }

/// Which share of a side's strength each kind has, whatever bonuses it enjoys.
Mix mixOf(const std::vector<Band>& side) {
    Mix mix{};
    double all = 0;
    auto add = [&](int kind, double strength) { mix[kind] += strength, all += strength; };
    for (auto& band : side) {
        add(Defences, band.cover);
        for (auto* units : {&band.soldiers, &band.forts})
            for (auto [id, count] : *units)
                for (auto [attribute, effect] : virtues) add(kindOf(id), sumOf({{id, count}}, attribute));
    }
    for (auto& share : mix) share /= std::max(all, 1.0);
    return mix;
}

/// An attribute of all units, where each counts for more against those that its kind is strong against.
double sumAgainst(const Mix& enemies, const Army& units, const char* attribute) {
    constexpr double advantage = 0.25;
    double sum = 0;
    for (auto [id, count] : units) sum += sumOf({{id, count}}, attribute) * (1 + advantage * enemies[preyOf[kindOf(id)]]);
    return sum;
}

}  // namespace

double strengthOf(PracticeServer& server, const Band& band, const std::vector<Band>& enemies) {
    auto mix = mixOf(enemies);
    double strength = band.cover;
    for (auto [attribute, effect] : virtues) {
        double bonus = band.uid == server.uid() ? bonusOf(server, effect) : 0;
        strength += (sumAgainst(mix, band.soldiers, attribute) + sumAgainst(mix, band.forts, attribute)) * (1 + bonus / 100);
    }
    return strength;
}

Dictionary* warBonuses(PracticeServer& server) {
    auto* bonuses = Dictionary::create();
    for (auto [attribute, effect] : virtues) bonuses->set(std::to_string(effect), std::to_string(bonusOf(server, effect)));
    return bonuses;
}
