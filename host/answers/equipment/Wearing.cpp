/*
 * Puts equipment on and off, adds up what worn pieces give, breaks pieces up for silver, and sells
 * and buys crystals. Everything works on the player's list of pieces, where the flag "on" parts
 * what is worn from the bag; only pieces in the bag can be put on, broken up or sold. Crystals are
 * the pieces whose site is longSite, and growCrystal gives them their hidden properties when they
 * are granted. wornBonus is asked for one effect at a time, and remembers what each kind adds.
 */
#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/texts/items/Equipment.h"
#include "host/answers/equipment/Pieces.h"
#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Paying.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <fmt/format.h>

using namespace engine;

namespace Refusal {
constexpr auto LevelTooLow = Text::wearingNeedsHigherLevel;
}

namespace {

EquipmentInfo kindOf(const Dictionary& piece) { return equipmentKind(piece.integer("itemId")); }

/// Puts a piece on or takes it off, and returns the power that the player gains by it.
int64_t wear(Dictionary& piece, bool isOn) {
    piece.set("on", int(isOn));
    return kindOf(piece).power * (isOn ? 1 : -1);
}

void putOn(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* piece = pieceInBag(server, request.text("uuid"));
    if (!piece) return reply.refuse(Refusal::NotFound);
    auto kind = kindOf(*piece);
    if (kind.level > userOf(server).integer("level")) return reply.refuse(Refusal::LevelTooLow);
    // Looked for before the new piece is on; afterwards the search could find the new piece
    // itself, which has the same site.
    auto* replaced = findRecord(piecesOf(server),
                                [&](auto& other) { return other.flag("on") && kindOf(other).site == kind.site; });
    // Told as one change: a piece of power 500 in place of one of 300 adds 500 - 300 = 200.
    addPower(server, Power::Equipment, wear(*piece, true) + (replaced ? wear(*replaced, false) : 0));
}

void takeOff(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* piece = findRecord(piecesOf(server), "uuid", request.text("uuid"));
    if (!piece || !piece->flag("on")) return reply.refuse(Refusal::NotFound);
    addPower(server, Power::Equipment, wear(*piece, false));
}

/// What a piece adds, by effect. Pieces are told apart by their kind, and crystals also by what they have grown.
struct EffectsOfPieces : std::map<std::pair<int, std::string>, std::map<int, float>> {};

double wornBonus(PracticeServer& server, int effect) {
    auto& effectsOfPieces = server.part<EffectsOfPieces>();
    double sum = 0;
    for (auto& piece : recordsIn(piecesOf(server))) {
        if (!piece->flag("on")) continue;
        auto grown = piece->text("extraProperty");
        // The effects are worked out once for each kind and grown text. That text is part of the
        // key because two crystals of one kind can add different things.
        auto [effects, isNew] = effectsOfPieces.try_emplace({piece->integer("itemId"), grown});
        if (isNew) {
            auto own = kindOf(*piece);
            own.setLongProperty(grown);
            own.addEffectsTo(effects->second);
        }
        // An effect that the piece lacks is entered as 0 and adds nothing.
        sum += effects->second[effect];
    }
    return sum;
}

/// Takes a crystal or another piece from the bag, and returns its kind; an empty one when there is no such piece.
EquipmentInfo takeFromBag(PracticeServer& server, const Dictionary& request, bool isCrystal) {
    auto* piece = pieceInBag(server, request.text("uuid"));
    auto kind = piece ? kindOf(*piece) : EquipmentInfo();
    // Without a piece the kind is empty and its id 0. A crystal sent to breakUp, or another piece
    // sent to sellCrystal, is turned down here too and stays in the bag.
    if (kind.id == 0 || (kind.site == EquipmentInfo::longSite) != isCrystal) return {};
    piecesOf(server).remove(piece);
    return kind;
}

void breakUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto kind = takeFromBag(server, request, false);
    if (kind.id == 0) return reply.refuse(Refusal::NotFound);
    city.give(Resource::Silver, kind.breakDown);
    reply.set("resource", city.resources());
}

void sellCrystal(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto kind = takeFromBag(server, request, true);
    if (kind.id == 0) return reply.refuse(Refusal::NotFound);
    reply.set("crystal", addTo(userOf(server), "crystal", integerOf(kind.cost)));
}

/// The properties of a crystal that its owner only finds out afterwards: one from colour 2 on, two from colour 4 on.
std::string hiddenProperties(PracticeServer& server, int colour) {
    // A lot of 0.5 with colour 4 gives 1 + int(2.0) = 3.
    auto strength = [&] { return 1 + int(drawLot(server) * colour); };
    std::string properties;
    if (colour >= 2) properties += fmt::format("1010,{},equipment_attack", strength());
    // Can start with the separator, since a colour of 4 or more has already written the first
    // property.
    if (colour >= 4) properties += fmt::format("|1030,{},equipment_defence", strength());
    return properties;
}

void growCrystal(PracticeServer& server, Dictionary& granted) {
    auto* told = granted.dictionary("value");
    auto kind = kindOf(*told);
    if (kind.site != EquipmentInfo::longSite) return;
    told->set("extraProperty", hiddenProperties(server, kind.color));
    // The record in the bag must get the properties too, since wornBonus reads them from there.
    update(*pieceInBag(server, told->text("uuid")), *told);
}

/// Lets the player buy a crystal. The store's item names its kind in its "para".
void buyCrystal(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* item = rowFor(request.text("itemId"));
    auto kind = equipmentKind(item->integer("para"));
    if (kind.site != EquipmentInfo::longSite || request.integer("num") != 1) return reply.refuse(Refusal::BadRequest);
    // Payment comes after the other checks, so a bad request costs nothing; pay returns null when
    // it has gone through.
    if (auto* refusal = pay(server, Resource::Crystal, item->integer64("price_crystal"))) return reply.refuse(refusal);
    auto& piece = addPiece(server, kind.id);
    tellDeed(server, {Deed::ItemBought, item->integer("id")});
    reply.set("dragonShard", copyOf(piece));
    reply.set("remainCrystal", crystalsOf(server));
}

const Answers answers([](PracticeServer& server) {
    addBonusSource(server, wornBonus);
    afterReward(server, RewardType::Equipment, growCrystal);
    server.on("equip.putOn", putOn);
    server.on("equip.takeOff", takeOff);
    server.on("equipment.break", breakUp);
    server.on("dragonshard.sell", sellCrystal);
    server.on("crystal.buy", buyCrystal);
});

}  // namespace
