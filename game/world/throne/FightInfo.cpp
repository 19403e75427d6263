/*
 * Turns server entries about wars into lines of text with a colour, and into records of rulers.
 * `ofFight` words one battle from the player's point of view, `ofPalace` words how a palace stands
 * now, and the `Ruler` constructor reads one king or guardian. Units differ by source: battle and
 * ruler times arrive in milliseconds and are cut to seconds, while `timesOfWar` goes the other
 * way, to the map clock's milliseconds.
 */
#include "game/world/throne/FightInfo.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/Wars.h"
#include "game/world/model/Palaces.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// Values of an entry's `type`. Entries with another value are handled by the last branches of
// `ofFight`.
enum FightType { Taken = 0, Held = 1 };

// A side counts as the player's by its leader's name or by its alliance, so battles of allies are
// coloured like the player's own.
bool isPlayersSide(const Dictionary* side) {
    return side->text("name") == player().name || isOwnAlliance(side->text("allianceId"));
}

std::string nameOf(const Dictionary* side) { return nameWithAlliance(side->text("abbr"), side->text("name")); }

}  // namespace

std::optional<FightInfo> FightInfo::ofFight(const Dictionary& fight, const std::string& buildingName) {
    auto *attackers = fight.dictionary("att"), *defenders = fight.dictionary("def");
    auto attacker = nameOf(attackers), defender = nameOf(defenders);
    bool isRally = attackers->flag("team");
    // The attackers are checked first, so their colour wins if both sides count as the player's. A
    // fight between strangers is blue.
    auto colourOf = [&](Colour ofAttackers, Colour ofDefenders) {
        return isPlayersSide(attackers) ? ofAttackers : isPlayersSide(defenders) ? ofDefenders : Blue;
    };

    FightInfo line{.time = fight.integer64("time") / 1000};
    if (fight.integer("type") == Taken) {
        // An empty defender name means that nobody held the seat, which matters more here than
        // whether the attack was a rally.
        line.text = textFor(defenders->text("name").empty() ? Text::lordOccupiedSeat
                            : isRally                       ? Text::rallyTookSeatFrom
                                                            : Text::lordTookSeatFrom,
                            attacker, buildingName, defender);
        line.colour = colourOf(Green, Red);
    } else if (fight.integer("type") == Held) {
        line.text = textFor(isRally ? Text::seatHeldAgainstRally : Text::seatHeldAgainstLord, defender, attacker, buildingName);
        line.colour = colourOf(Red, Green);
    } else if (isPlayersSide(attackers) || player().isGameMaster()) {
        // Reached for types other than taken and held. The colour keeps its default, green.
        line.text = textFor(Text::seatReceivedTroops, attacker, buildingName);
    } else {
        return std::nullopt;
    }
    return line;
}

// Words the palace by its state and by whether it has a holder. The time stays 0, which makes
// `FightInfoCell` leave out the time's row.
FightInfo FightInfo::ofPalace(const Dictionary& palace, int number) {
    using enum WorldActivityState;
    auto state = WorldActivities::getZodiacActivityState(timesOfWar(palace));
    auto [x, y] = world().getPointByIndex(tileOfPalace(number));
    auto name = palace.text("zodiacName"), place = "(" + placeText({x, y}) + ")";
    auto holder = nameWithAlliance(palace.text("allianceName"), palace.text("name"));
    bool isPeace = state == Open || state == Extended;
    return {.text = holder.empty() ? textFor(state == Open       ? Text::palaceHasNoGuardian
                                             : state == Extended ? Text::palaceWaitsForGuardian
                                                                 : Text::palaceIsNotOccupied,
                                             name, place)
                                   : textFor(isPeace ? Text::palaceIsGuardedBy : Text::palaceIsOccupiedBy, name, holder, place),
            .colour = state == Fighting   ? Red
                      : state == Extended ? Blue
                                          : Green};
}

Ruler::Ruler(const Dictionary& entry)
    : since(entry.integer64("kTime") / 1000), name(nameWithAlliance(entry.text("kAbbr"), entry.text("kName"))) {
    readAll(&entry, {{"kPeriodId", period}, {"kUid", uid}, {"kPic", pic}, {"kPicVer", picVer}});
    // A picture of "0" is treated as none, so later checks need to test just for an empty string.
    if (pic == "0") pic.clear();
}

// The values fill `WarTimes` by position, so their order must follow its fields. For example, an
// `st` of 1700000000 seconds becomes 1700000000000 milliseconds.
WarTimes timesOfWar(const Dictionary& reply) {
    return {reply.number("opt") * 1000, reply.number("st") * 1000, reply.number("et") * 1000,
            reply.number("appointEndTime") * 1000};
}
