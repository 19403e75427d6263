/*
 * Keeps the table of kinds and the player's pieces, and answers questions about them. A piece is a
 * uuid with an item id, in either the bag's map or the worn one; a crystal also has a record of
 * its own in a third map. Server data enters through retInitData, addEquip and addPiece, which all
 * store by way of own. Look-ups go through getKind and getPiece, which give an empty record with
 * id 0 instead of failing, so callers test the id. The bonus totals are a separate sum that
 * MakeEffectValue must redo when worn pieces change.
 */
#include "game/equipment/EquipmentController.h"

#include "engine/draw/Sprite.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/chat/ChatLine.h"
#include "game/equipment/EquipmentSharing.h"
#include "game/equipment/News.h"
#include "game/models/State.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/effects/ParticleController.h"

#include <algorithm>

using namespace engine;
using CCCommonUtils::splitString;

namespace {

using Pieces = EquipmentController::Pieces;
using Uuids = EquipmentController::Uuids;

const EquipmentInfo& kindOf(int itemId) { return equipment().getKind(itemId); }
const EquipmentInfo& pieceOf(const std::string& uuid) { return equipment().getPiece(uuid); }

/// Whether any piece of a known kind fits.
bool has(const Pieces& pieces, auto fits) {
    return std::ranges::any_of(pieces, [&](auto& piece) {
        auto& kind = kindOf(piece.second);
        // An item id that the table lacks gives the empty record; without the test on id, its
        // blank fields would be compared like a real kind's.
        return kind.id != 0 && fits(kind);
    });
}

/// The pieces of known kinds that fit, in the order of their uuids.
Uuids select(const Pieces& pieces, auto fits) {
    Uuids found;
    for (auto& [uuid, itemId] : pieces)
        if (auto& kind = kindOf(itemId); kind.id != 0 && fits(kind)) found.push_back(uuid);
    return found;
}

auto atSite(int site) {
    // Captures the site by value, because the lambda outlives this call.
    return [=](const EquipmentInfo& kind) { return kind.site == site; };
}

float strengthOf(const std::string& uuid) {
    float strength = 0;
    // Adds up the values whatever their lines stand for: 1.5, 2 and 0.5 make 4.
    for (auto& [line, value] : pieceOf(uuid).numByLevel) strength += value;
    return strength;
}

// Compared from left to right: a wearable piece of level 5 outranks an unwearable one of level 30,
// and colour decides only between equal levels.
auto valueOf(const EquipmentInfo& piece) { return std::tuple(piece.isWearable(), piece.level, piece.color); }

}  // namespace

EquipmentController* EquipmentController::getInstance() { return PlayerObjects::get<EquipmentController>(); }

EquipmentController::EquipmentController() {
    for (auto& [id, row] : *groupFor("equipment")) m_equipTable.try_emplace(intOf(id), CCCommonUtils::castDict(row));
    for (auto& [id, kind] : m_equipTable)
        if (kind.color == ForgingOdds::colours - 1) m_forgeRecipeIds.push_back(id);
    logDebug("init equipment xml");
}

const EquipmentInfo& EquipmentController::getKind(int itemId) const {
    // Static because a reference to it is returned and must outlive the call.
    static const EquipmentInfo none;
    auto found = m_equipTable.find(itemId);
    return found == m_equipTable.end() ? none : found->second;
}

const EquipmentInfo& EquipmentController::getPiece(const std::string& uuid) const {
    // Crystals come first: their uuids are in the bag or worn map too, but there they lead only to
    // the kind, without the properties they have grown.
    if (auto crystal = m_crystalEquipMap.find(uuid); crystal != m_crystalEquipMap.end()) return crystal->second;
    for (auto* pieces : {&m_bagEquipMap, &m_wornEquipMap})
        if (auto piece = pieces->find(uuid); piece != pieces->end()) return getKind(piece->second);
    return getKind(0);
}

void EquipmentController::retInitConf(const Dictionary* settings) {
    ForgingOdds::read(settings->text("k2"), m_colourOddsMap);
    ForgingOdds::read(settings->text("k9"), m_rankWeightMap);
    // Written level by level, so levels that a later call does not name keep their count.
    for (auto& [level, count] : rowsIn<int, int>(settings->text("k10"), "|;")) m_levelCountMap[level] = count;
}

void EquipmentController::retInitData(const Dictionary* data) {
    m_wornEquipMap.clear();
    m_bagEquipMap.clear();
    m_crystalEquipMap.clear();
    for (auto* piece : recordsOf(data->array("equip"))) own(piece, piece->integer("on") == 1 ? m_wornEquipMap : m_bagEquipMap);
    // Needs the worn map filled, and precedes the news so that listeners read fresh totals.
    MakeEffectValue();
    post(News::belongingsChanged);
}

void EquipmentController::addEquip(const Array* pieces) {
    int rareColour = EquipmentSharing().lowestColour;
    bool hasListeners = player().isInAlliance();
    for (auto* piece : recordsOf(pieces)) {
        auto& kind = getKind(piece->integer("itemId"));
        // addPiece must stay first in this condition: it is what stores the piece, and a test
        // before it that failed would lose the reward.
        if (addPiece(piece) && hasListeners && kind.id != 0 && kind.color >= rareColour)
            tellAllianceOf(kind, ChatLine::ofGame(ChatPost::Equipment2, Text::chatNewEquipment, textFor(kind.name)));
    }
}

bool EquipmentController::addPiece(const Dictionary* piece) {
    if (!piece->has("uuid") || !piece->has("itemId")) return false;
    // A piece that is already worn stays where it is, so it is never in both maps. One already in
    // the bag is overwritten, not doubled.
    if (!m_wornEquipMap.contains(piece->text("uuid"))) own(piece, m_bagEquipMap);
    post(News::belongingsChanged);
    return true;
}

void EquipmentController::own(const Dictionary* piece, Pieces& place) {
    auto uuid = piece->text("uuid");
    auto& kind = getKind(place[uuid] = piece->integer("itemId"));
    // The kind is copied first and the copy gets the properties, so the shared record in the table
    // stays as it was.
    if (kind.site == EquipmentInfo::longSite) (m_crystalEquipMap[uuid] = kind).setLongProperty(piece->text("extraProperty"));
}

void EquipmentController::giveAway(const std::string& uuid) {
    // Takes pieces from the bag only; for a worn one it stops here and leaves its crystal record
    // in place.
    if (m_bagEquipMap.erase(uuid) == 0) return;
    m_crystalEquipMap.erase(uuid);
    post(News::belongingsChanged);
}

void EquipmentController::MakeEffectValue() {
    // addEffectsTo adds to what is there, so without clearing, a second call would count worn
    // pieces twice.
    m_effectValueMap.clear();
    for (auto& [uuid, itemId] : m_wornEquipMap) getPiece(uuid).addEffectsTo(m_effectValueMap);
}

bool EquipmentController::IsExsitEquipBySite(int site) const { return has(m_bagEquipMap, atSite(site)); }

bool EquipmentController::canBeWornNow(const EquipmentInfo& kind) { return kind.isWearable() && kind.level <= player().level; }

bool EquipmentController::IsExsitRealEquipBySite(int site) const {
    return has(m_bagEquipMap, [=](auto& kind) { return kind.site == site && canBeWornNow(kind); });
}

bool EquipmentController::IsHaveEquipByLv(int levelA, int levelB) const {
    return has(m_bagEquipMap, [=](auto& kind) { return kind.level == levelA || kind.level == levelB; });
}

Uuids EquipmentController::FindEquipmentsByType(int site) const {
    auto pieces = select(m_bagEquipMap, atSite(site));
    // Stable, so pieces of equal value stay in the order of their uuids and the list does not
    // shuffle between calls.
    std::ranges::stable_sort(pieces, compareTakeMember);
    return pieces;
}

Uuids EquipmentController::sparePiecesOf(int itemId) const {
    auto pieces = select(m_bagEquipMap, [=](auto& kind) { return kind.id == itemId; });
    // Sorts upwards by strengthOf. Ordinary pieces of a kind share one record, so they tie and
    // stay in the order of their uuids.
    std::ranges::stable_sort(pieces, {}, strengthOf);
    return pieces;
}

int EquipmentController::getMyMaxPowerEquip(int site) const {
    int worn = getPiece(FindOnEquipBySite(site)).id, best = worn;
    for (auto& uuid : select(m_bagEquipMap, atSite(site))) {
        auto& piece = getPiece(uuid);
        // Only a strictly stronger kind replaces the best so far. With power 50 worn and 50 and 80
        // in the bag, the 80 above the player's level, the result is 0.
        if (piece.level <= player().level && comparePowerMember(piece.id, best)) best = piece.id;
    }
    return best == worn ? 0 : best;
}

std::string EquipmentController::FindOnEquipBySite(int site) const {
    auto worn = select(m_wornEquipMap, atSite(site));
    return worn.empty() ? std::string() : worn.front();
}

bool EquipmentController::comparePowerMember(int idA, int idB) { return kindOf(idA).power > kindOf(idB).power; }

bool EquipmentController::compareSelMember(int idA, int idB) {
    auto &a = kindOf(idA), &b = kindOf(idB);
    // At equal levels the higher site goes first.
    return std::tie(a.level, a.site) > std::tie(b.level, b.site);
}

bool EquipmentController::compareTakeMember(const std::string& uuidA, const std::string& uuidB) {
    // Swaps the arguments instead of negating the result, so that two equal pieces give false both
    // ways, as sorting requires.
    return compareEquipMember(uuidB, uuidA);
}

bool EquipmentController::compareEquipMember(const std::string& uuidA, const std::string& uuidB) {
    return valueOf(pieceOf(uuidA)) < valueOf(pieceOf(uuidB));
}

std::string EquipmentController::GetColorStr(int color) {
    constexpr int firstKey = 119043, lastColour = 6;
    // The text keys are consecutive: colour 2 reads 119045. The range check keeps other colours
    // from fetching an unrelated text.
    return color >= 0 && color <= lastColour ? textFor(std::to_string(firstKey + color)) : std::string();
}

void EquipmentController::addParticleByEqId(Sprite* icon, int equipmentId) const {
    constexpr int iconDepth = 100;
    static const std::map<std::string, int> depths = {{"lingzhu_042", -1}, {"lingzhu_043", 101}, {"lingzhu_044", 102}};
    // The glows become siblings of the icon, at its position, so it must already have a parent.
    // Call this once for an icon, as earlier glows are not removed.
    if (!icon || !icon->getParent()) return;
    icon->setLocalZ(iconDepth);
    for (auto& name : splitString(getKind(equipmentId).particleStr, "|")) {
        // Names without a depth here are skipped, which also keeps at() below from throwing. Depth
        // -1 lies behind the icon at 100; 101 and 102 lie in front.
        auto* glow = depths.contains(name) ? ParticleController::createParticle(name, icon->getPosition()) : nullptr;
        if (!glow) continue;
        glow->settings.duration = ParticleSettings::forever;
        icon->getParent()->addChild(glow, depths.at(name));
    }
}
