/*
 * Keeps the table of what marches do, and the checks and ways home that errands share. Errands are
 * entered by kind of march or by kind of target, and looked up in that order. The checks answer
 * through the reply, so a caller stops as soon as one returns false. A march that may not fight
 * gets its report before it is turned back.
 */
#include "host/answers/marches/Errand.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/NameTexts.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/world/Settlements.h"

using namespace engine;

namespace Refusal {
constexpr auto Shielded = "march_shielded";
constexpr auto EnoughForToday = "march_enough_for_today";
}  // namespace Refusal

namespace {

struct Errands {
    std::map<MarchMethodType, Errand> byKind;
    std::map<WorldCityType, Errand> byTarget;
};

// Only cities and villages can be shielded; for other things the holder's shield does not count.
bool isShielded(PracticeServer& server, const Dictionary& tile) {
    bool isSettlement = typeOf(tile) == WorldCityType::PlayerCity || typeOf(tile) == WorldCityType::Village;
    return isSettlement && shieldEndOf(server, tile.text("oid")) > 0;
}

std::string placeOfTarget(const March& march) { return placeText(Realm(march.server).place(march.targetIndex()).point()); }

/// Tells a lord whom his shield has kept away.
void tellOfShield(const March& march) {
    auto* tile = march.target();
    if (!tile || !isShielded(march.server, *tile)) return;
    auto attacker = nameWithAlliance(march->text("asn"), march->text("o"));
    auto contents = textFor("mail_shield_held_text", attacker, placeOfTarget(march));
    sendMailTo(march.server, tile->text("oid"), noticeOf(textFor("mail_shield_held"), contents));
}

}  // namespace

void defineErrand(PracticeServer& server, MarchMethodType kind, const Errand& errand) {
    server.part<Errands>().byKind[kind] = errand;
}

void defineErrand(PracticeServer& server, std::initializer_list<WorldCityType> targets, const Errand& errand) {
    for (auto target : targets) server.part<Errands>().byTarget[target] = errand;
}

// A rally has its own errand until "begun" is set. From then on the target decides, as it does for
// kinds without an entry.
const Errand& errandOf(const March& march) {
    auto& byKind = march.server.part<Errands>().byKind;
    bool isRallyUnderWay = march.kind() == MethodRallyStart && march->has("begun");
    auto found = byKind.find(march.kind());
    return found == byKind.end() || isRallyUnderWay ? errandAt(march.server, march.targetType()) : found->second;
}

// A target without an entry gets an empty errand, whose functions are all null, so test them
// before a call.
const Errand& errandAt(PracticeServer& server, WorldCityType target) { return server.part<Errands>().byTarget[target]; }

bool isFriend(PracticeServer& server, const Lord& lord, const std::string& otherUid) {
    auto other = lordOf(server, otherUid);
    // Without the test for an empty id, two lords who have no alliance would pass as allies.
    return other && (other->uid == lord.uid || (!lord.allianceId.empty() && other->allianceId == lord.allianceId));
}

bool isProtected(PracticeServer& server, const Dictionary& tile) {
    auto holder = tile.text("oid");
    if (holder.empty()) return false;
    // The player's own things are not protected by his being a player; another player of the
    // device is, even without a shield.
    return isShielded(server, tile) || (holder != server.uid() && playerRecordOf(server, holder));
}

void turnBackUnfought(March& march) {
    // This sends nothing if the holder is protected by his absence alone, since it tests for the
    // shield itself.
    tellOfShield(march);
    turnBackUnfought(march, "mail_no_fight_text");
}

void turnBackUnfought(March& march, const char* reason) {
    auto text = textFor(reason, placeOfTarget(march));
    // In a rally each member gets the report, not just the leader.
    for (auto& member : march.party()) member->set("report", noticeOf(textFor("mail_no_fight"), text));
    march.turnBack(March::lost);
}

void turnBackInVain(March& march) { turnBackUnfought(march, "mail_nothing_to_do_text"); }

bool declareWar(March& march, const Dictionary& tile, Reply& reply) {
    // Friends are tested first, so a shielded ally is refused as a wrong target. A thing without a
    // holder passes and leaves "foe" unset.
    if (isFriend(march.server, march.owner(), tile.text("oid"))) reply.refuse(Refusal::WrongTarget);
    else if (isProtected(march.server, tile)) reply.refuse(Refusal::Shielded);
    else if (!tile.text("oid").empty()) march->set("foe", tile.text("oid"));
    return !reply.isRefusal();
}

// Only compares "attruins", say, with "attruinsmax": at 5 of 5 it refuses. The caller has to count
// the attack himself.
bool mayAttackToday(PracticeServer& server, const std::string& counter, Reply& reply) {
    auto& attacks = server.kept("attacks");
    if (attacks.integer(counter) >= attacks.integer(counter + "max")) reply.refuse(Refusal::EnoughForToday);
    return !reply.isRefusal();
}
