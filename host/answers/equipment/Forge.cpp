/*
 * Forges equipment from materials, and joins like materials or pieces into one of the next colour.
 * Forging takes time: begin takes the price and the materials and notes both in the queue's work
 * record, from which finish later draws the colour of the new piece, or refund gives things back
 * on a cancel. Combining is done at once. Rare results go through broadcast to a list in the
 * world, which the player can read and to which he can stop adding his own.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/answers/equipment/Pieces.h"
#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <set>

using namespace engine;
using CCCommonUtils::splitString;

// The colours of a kind of equipment, and those of a material, have ids in a row. A recipe is the kind of the best colour.

namespace {

constexpr int bestColour = ForgingOdds::colours - 1;
constexpr int neededForNextColour = 4, neededForNextArtifact = 3;

enum ForgeNews { Forged = 0, Crafted = 1 };

/// Tells everybody of what is rare, unless its maker keeps it to himself.
void broadcast(PracticeServer& server, ForgeNews news, int itemId) {
    constexpr int rare = 3;
    constexpr size_t linesKept = 12;
    // Colours below 3 stay untold. The choice "scrollEquip" only stops the player's own news;
    // listBroadcasts does not look at it.
    if (rowFor(itemId)->integer("color") < rare || !choicesOf(server).flag("scrollEquip")) return;
    auto line = fmt::format("{}|{}|{}", userOf(server).text("name"), int(news), itemId);
    addNewest(listAt(server.world("broadcast"), "lines"), boxed(line), linesKept);
    server.push("push.ep.bc", recordOf({{"msg", line}}));
}

/// The best that the player has of what a recipe needs, an entry a unit; nothing when something is missing.
std::vector<int> chooseMaterials(const ServerCity& city, const EquipmentInfo& recipe) {
    std::vector<int> chosen;
    for (auto [family, needed] : recipe.materialCounts) {
        // Goes from the best colour down: with 3 needed, 1 of the best and 5 of the next in hand,
        // it takes 1 and then 2. Once nothing more is needed, the lower colours add 0.
        for (int id = family + bestColour; id >= family; --id) {
            int taken = city.item(id) ? std::min(city.item(id)->integer("count"), needed) : 0;
            chosen.insert(chosen.end(), size_t(taken), id);
            needed -= taken;
        }
        // One family that falls short empties the whole choice, so begin never spends part of a
        // recipe.
        if (needed > 0) return {};
    }
    return chosen;
}

/// Begins to forge. The forge's first number makes that faster, its second cheaper.
void begin(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto recipe = equipmentKind(request.integer("itemId"));
    auto* forge = city.bestBuilding(BuildingType::Forge);
    if (recipe.color != bestColour || recipe.materials.empty()) return reply.refuse(Refusal::BadRequest);
    if (!forge) return reply.refuse(Refusal::BuildingMissing);
    auto& queue = city.openQueue(QueueType::Forging);
    if (city.isBusy(queue)) return reply.refuse(Refusal::QueueBusy);
    auto materials = chooseMaterials(city, recipe);
    if (materials.empty()) return reply.refuse(Refusal::NoItems);
    auto* price = ServerCity::priceOf(recipe.cost);
    // The discount is rounded down: a price of 155 with "para2" 10 changes by -1550 / 100 = -15,
    // to 140.
    for (auto& resource : price->keys()) addTo(*price, resource, -price->integer64(resource) * forge->integer("para2") / 100);
    if (!city.canPay(*price)) return reply.refuse(Refusal::NoResources);

    // Everything that can refuse is above; from here on things are spent.
    city.take(*price);
    for (int id : materials) reply.push("push.item.del", copyOf(*city.spendItem(id)));
    // This is what finish and refund have to go by: the discounted price, and one id for each unit
    // spent.
    auto* work = recordOf({{"itemId", recipe.id}, {"cost", joined(materials, "|")}, {"price", price}});
    // This raises the speed rather than cutting the time by a percentage: 3600 with "para1" 20
    // becomes 360000 / 120 = 3000.
    city.start(queue, work, recipe.time * 100 / (100 + forge->integer("para1")));
    reply.set("dec", copyOf(*city.item(materials.front())));
    reply.set("queue", copyOf(queue));
    reply.set("resource", city.resources());
}

// Counts the materials by colour and turns that into a chance for each colour of the result; the
// index drawn is the colour itself.
int drawColour(PracticeServer& server, const std::vector<int>& materials) {
    ForgingOdds::Counts counts{};
    for (int id : materials) ++counts.at(size_t(rowFor(id)->integer("color")));
    ForgingOdds::Shares fixed{}, rankWeights{};
    ForgingOdds::read(server.settings().dictionary("equip")->text("k2"), fixed);
    ForgingOdds::read(server.settings().dictionary("equip")->text("k9"), rankWeights);
    auto chances = ForgingOdds::of(counts, fixed, rankWeights);
    return int(drawOneOf(server, {chances.begin(), chances.end()}));
}

void finish(PracticeServer& server, const Dictionary& work, Reply& reply) {
    // The recipe has the id of the best colour, so taking bestColour off gives the first id of the
    // row, and the drawn colour counts up from there.
    int itemId = work.integer("itemId") - bestColour + drawColour(server, numbersIn<int>(work.text("cost"), "|"));
    update(*reply.params, *copyOf(addPiece(server, itemId), {"uuid", "itemId"}));
    tellDeed(server, {Deed::EquipmentForged, itemId});
    broadcast(server, Forged, itemId);
}

// All materials come back, but only half of the price. An id that stands twice in "cost" is given
// back twice, one unit each time.
void refund(PracticeServer& server, const Dictionary& work, Reply& reply) {
    ServerCity city(server);
    city.refundHalf(*work.dictionary("price"));
    for (int id : numbersIn<int>(work.text("cost"), "|")) listAt(*reply.params, "goods").add(copyOf(city.addItem(id, 1)));
}

// The next id may belong to another thing altogether, so its colour must be one higher and its
// description the same.
bool hasNextColour(int itemId) {
    auto *item = rowFor(itemId), *next = rowFor(int64_t(itemId) + 1);
    return item->has("color") && next->integer("color") == item->integer("color") + 1 &&
           next->text("description") == item->text("description");
}

void combineMaterials(PracticeServer& server, int itemId, Reply& reply) {
    ServerCity city(server);
    if (!groupFor("goods")->has(itemId) || !hasNextColour(itemId)) return reply.refuse(Refusal::BadRequest);
    int needed = rowFor(itemId)->integer("type") == ToolType::Artifact ? neededForNextArtifact : neededForNextColour;
    // Takes 3 or 4 units in one go; null means too few, and then nothing is made.
    auto* material = city.spendItem(itemId, needed);
    if (!material) return reply.refuse(Refusal::NoItems);
    reply.set("dec", copyOf(*material));
    reply.set("add", copyOf(city.addItem(itemId + 1, 1)));
    tellDeed(server, {Deed::ItemMade, itemId + 1});
    broadcast(server, Crafted, itemId + 1);
}

void combinePieces(PracticeServer& server, const std::string& uuids, Reply& reply) {
    // A set, so that a uuid sent twice counts once and four entries mean four different pieces. An
    // unknown or worn piece comes in as null, and is refused before anything is removed.
    std::set<Dictionary*> pieces;
    for (auto& uuid : splitString(uuids, ",")) pieces.insert(pieceInBag(server, uuid));
    if (pieces.size() != neededForNextColour || pieces.contains(nullptr)) return reply.refuse(Refusal::NoItems);
    int itemId = (*pieces.begin())->integer("itemId");
    bool areAlike = std::ranges::all_of(pieces, [=](auto* piece) { return piece->integer("itemId") == itemId; });
    if (!areAlike || !hasNextColour(itemId)) return reply.refuse(Refusal::BadRequest);
    for (auto* piece : pieces) piecesOf(server).remove(piece);
    reply.set("equipAdd", listOf({copyOf(addPiece(server, itemId + 1))}));
    broadcast(server, Forged, itemId + 1);
}

void combine(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (request.has("material")) combineMaterials(server, request.integer("material"), reply);
    else combinePieces(server, request.text("equips"), reply);
}

void listBroadcasts(PracticeServer& server, const Dictionary&, Reply& reply) {
    reply.set("broadcast", server.world("broadcast").array("lines")->clone());
}

void switchBroadcasts(PracticeServer& server, const Dictionary& request, Reply& reply) {
    choicesOf(server).set("scrollEquip", int(request.flag("setting")));
    reply.set("scrollEquip", int(request.flag("setting")));
}

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Forging}, {.finish = finish, .cancel = refund, .endsWhileAway = true});
    server.on("equipment.create", begin);
    server.on("material.create", combine);
    server.on("ep.bc.info", listBroadcasts);
    server.on("equip.scroll", switchBroadcasts);
});

}  // namespace
