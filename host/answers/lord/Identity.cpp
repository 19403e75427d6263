/*
 * Answers the requests by which a player changes his name, portrait, signature, description and a
 * few switches. A handler that can refuse does so through the reply and returns early, before it
 * writes anything; where a change costs something, the plain checks come first and `payWith` last,
 * so a refused request costs nothing. The handlers keep no state of their own: they write to the
 * player's user record, to his choices or, for a fallen city, to the record of another lord.
 * `answers` at the end ties each handler to the name of its request.
 */
#include "engine/base/Unicode.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/base/text/Utf8Utils.h"
#include "game/common/PlayerPictures.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/ItemId.h"
#include "game/texts/lord/Cards.h"
#include "host/server/Characters.h"
#include "host/server/people/Lords.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

// What a player chooses about himself: name, portrait, signature and switches.

namespace Refusal {
constexpr auto NameMissing = "name_missing";
constexpr auto NameTaken = "name_taken";
constexpr auto NameTooLong = Text::nameIsTooLong;
constexpr auto SignatureTooLong = Text::signatureIsTooLong;
constexpr auto DescriptionTooLong = "description_too_long";
}  // namespace Refusal

namespace {

// Both limits are inclusive: a signature of 32 passes and one of 33 is refused.
constexpr int longestSignature = 32, longestDescription = 199;

int lengthOf(const std::string& text) { return Utf8Utils::strlen(text); }

// Compares names exactly, so two that differ only in case count as different. Callers trim the
// name first; otherwise a space at the end would get past this.
bool isTaken(PracticeServer& server, const std::string& name) {
    return std::ranges::count(allLords(server), name, &Lord::name) > 0;
}

/// Spends the item that a change of name or portrait needs, or its price where the player may have agreed to that. False when the
/// answer is a refusal.
bool payWith(PracticeServer& server, int itemId, bool mayCostGold, Reply& reply) {
    ServerCity city(server);
    // The item goes first, and gold is touched only when no item could be spent and `mayCostGold`
    // allows it. The order of the operands matters: swapped, a player who owns the item would pay
    // gold as well.
    bool isPaid = city.spendItem(itemId) || (mayCostGold && city.takeGold(rowFor(itemId)->integer64("price")));
    // The gold is reported even when an item has paid, and is then simply unchanged. A refusal
    // without `mayCostGold` says that the price has changed, because the player had counted on
    // paying with an item.
    if (isPaid) reply.set("gold", city.gold());
    else reply.refuse(mayCostGold ? Refusal::NoGold : Refusal::PriceChanged);
    return isPaid;
}

// Never refuses: it only reports the length and whether the name is taken, -1 for taken and 0 for
// free. It trims and counts just as `changeName` does, so that both judge the same text.
void checkName(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto name = trimmed(request.text("nickName"));
    reply.params = recordOf({{"length", lettersIn(name)}, {"exist", isTaken(server, name) ? -1 : 0}});
}

void changeName(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto name = trimmed(request.text("nickName"));
    if (lettersIn(name) < fewestLettersInName) return reply.refuse(Refusal::NameMissing);
    if (lettersIn(name) > mostLettersInLordName) return reply.refuse(Refusal::NameTooLong);
    if (isTaken(server, name)) return reply.refuse(Refusal::NameTaken);
    // Only the presence of "goodsUid" counts; the item itself is found by `ItemId::Rename`. A
    // player who meant to use an item isn't charged gold when it turns out to be gone, but
    // refused.
    bool paysWithItem = !request.text("goodsUid").empty();
    if (!payWith(server, ItemId::Rename, !paysWithItem, reply)) return;
    update(userOf(server), *recordOf({{"name", name}, {"nickName", name}}));
    Characters(server).publish();
    // Comes after the payment and the update, so refused attempts aren't counted.
    addTo(userOf(server), "chNameCount", 1);
}

/// Changes the portrait. A picture that the player has uploaded is set aside; his old portrait comes back for nothing.
void changePortrait(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // The row lists the game's portraits, separated by commas. Anything that isn't in this list is
    // refused before payment.
    auto portraits = CCCommonUtils::splitString(rowFor("head_pic")->text("pic"), ",");
    if (std::ranges::count(portraits, request.text("pic")) == 0) return reply.refuse(Refusal::BadRequest);
    auto& user = userOf(server);
    // Has to be read before "picVer" is moved on below, which ends the photo's being in force.
    bool showsPhoto = photoStateOf(user.integer("picVer")) == PhotoState::InForce;
    // While a photo is shown, "pic" still holds the portrait from before it. Asking for that one
    // again is free; any other portrait has to be paid for.
    bool isFree = showsPhoto && request.text("pic") == user.text("pic");
    if (!isFree && !payWith(server, ItemId::Portrait, true, reply)) return;
    user.set("pic", request.text("pic"));
    // Adding a whole `photoVersions` keeps the remainder from which the number of the next photo
    // is worked out. Adding 0 leaves the version alone, but the reply still carries it.
    reply.set("picVer", addTo(user, "picVer", showsPhoto ? photoVersions : 0));
}

// Answers in the same form as `checkName`. "exist" is always 0, because two players may have the
// same signature.
void checkSignature(const Dictionary& request, Reply& reply) {
    reply.params = recordOf({{"length", lengthOf(request.text("autograph"))}, {"exist", 0}});
}

/// Signs the player's own city, or one that has fallen to him.
void sign(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto words = trimmed(request.text("autograph")), uid = request.text("uid");
    if (uid == server.uid()) {
        if (lengthOf(words) > longestSignature) return reply.refuse(Refusal::SignatureTooLong);
        return userOf(server).set("autograph", words);
    }
    // The player's "fallInfo" is what permits him to sign a foreign city: a uid that isn't listed
    // there is refused.
    auto* fall = findRecord(*userOf(server).array("fallInfo"), "uid", uid);
    if (!fall) return reply.refuse(Refusal::NotAllowed);
    // A lord with a player record is signed in its "user" part; for one without, the words go into
    // the changes kept for his uid.
    auto* owner = playerRecordOf(server, uid);
    (owner ? recordAt(*owner, "user") : changesOf(server, uid)).set("autograph", words);
    reply.set("isfall", fall->integer("isFall"));
}

/// Ends the fall of the player's city. The two clocks may be a moment apart.
void endFall(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& user = userOf(server);
    if (request.text("uid") != server.uid()) return reply.refuse(Refusal::NotAllowed);
    // Allows five seconds of difference: a fall that ends three seconds from now may already be
    // closed, one that ends in ten may not.
    if (user.integer64("fallUpdatetime") > ServerTime::now() + 5 * ServerTime::second) return reply.refuse(Refusal::NotYet);
    // The three keys describe one fall and go together, so that no half of it stays behind.
    for (auto* key : {"isFall", "fallUid", "fallUpdatetime"}) user.remove(key);
}

void showEquipment(PracticeServer& server, const Dictionary& request, Reply&) {
    choicesOf(server).set("showEquip", request.integer("show"));
}

// The value comes in as "set" but goes back as "show".
void setColourBlind(PracticeServer& server, const Dictionary& request, Reply& reply) {
    choicesOf(server).set("colorblind", request.integer("set"));
    reply.set("show", request.integer("set"));
}

// A lord without a player record gets an empty description, not a refusal.
void describeCelebrity(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* player = playerRecordOf(server, request.text("uid"));
    reply.set("description", player ? player->dictionary("user")->text("description") : "");
}

void saveDescription(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (gradeOf(server) != PlayerGrade::Celebrity) return reply.refuse(Refusal::NotAllowed);
    if (lengthOf(request.text("description")) > longestDescription) return reply.refuse(Refusal::DescriptionTooLong);
    userOf(server).set("description", request.text("description"));
}

const Answers answers([](PracticeServer& server) {
    server.on("user.check.nickName", checkName);
    server.on("user.modify.nickName", changeName);
    server.on("pic.change", changePortrait);
    server.on("user.check.autograph", checkSignature);
    server.on("user.modify.autograph", sign);
    server.on("user.fall.timeout", endFall);
    server.on("equip.show", showEquipment);
    server.on("colorblind.set", setColourBlind);
    server.on("celebrity.desc.get", describeCelebrity);
    server.on("celebrity.desc.save", saveDescription);
});

}  // namespace
