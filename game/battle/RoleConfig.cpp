/*
 * Builds and keeps what a battle replay draws on: the figure records of soldier types, the
 * measures of the field, and an entry for each troop that took part. A figure record is made from
 * its config rows when it is first asked for and then stays for good. Troops belong to one battle,
 * so purgeData has to clear them before initBattleConfig accepts others. The destructor and
 * purgeData both let go of the noted sheets through releaseSheets.
 */
#include "game/battle/RoleConfig.h"

#include "engine/draw/SpriteFrame.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/NumberLists.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"

using namespace engine;

namespace {

// Serves both a soldier's own row and its monster row. The four sections must stay in the order of
// ANIMATION_NAME, since FigureArt::section uses the enum value as the index: Attack is 2 and picks
// the third.
FigureArt artOf(const Dictionary& row) {
    auto section = [&](const char* begin, const char* end, const char* delay) {
        return FigureArt::Section{row.integer(begin), row.integer(end), float(row.number(delay))};
    };
    return {.fileName = row.text("filename"),
            .sections = {section("ilde_frame_begin", "ilde_frame_end", "ilde_delay"),
                         section("walk_frame_begin", "walk_frame_end", "walk_delay"),
                         section("attack_frame_begin", "attack_frame_end", "attack_delay"),
                         section("die_frame_begin", "die_frame_end", "die_delay")},
            .bulletSpeed = float(row.number("bullet_speed")),
            .bulletHeight = float(row.number("bullet_height")),
            .bulletDelay = float(row.number("bullet_delay")),
            .bulletFile = row.text("bullet_file") + ".png"};
}

/// Whether a type has figures: soldiers do, forts do not.
bool hasFigure(const Dictionary& type) { return type.has("filename") && type.integer("position") <= RoleConfig::lastPosition; }

// Health is doubled, and move is halved as an integer before it becomes a float: health 150 gives
// 300 hp, move 7 gives a speed of 3. A monster_id other than 0 must have a row, for the result of
// rowFor is dereferenced unchecked.
SOLDIERSTATUS designerOf(const Dictionary& row) {
    int monsterId = row.integer("monster_id");
    return {.armyId = row.integer("id"),
            .scale = float(row.number("scale")),
            .iconScale = float(row.number("icon_scale")),
            .position = row.integer("position"),
            .hp = 2.0 * row.integer("health"),
            .attack = row.integer("attack"),
            .speed = float(row.integer("move") / 2),
            .range = float(row.integer("range")),
            .artA = artOf(row),
            .monsterId = monsterId,
            .artB = monsterId != 0 ? artOf(*rowFor(monsterId)) : FigureArt{}};
}

}  // namespace

RoleConfig* RoleConfig::shareConfig() { return PlayerObjects::get<RoleConfig>(); }

RoleConfig::~RoleConfig() { releaseSheets(); }

// Calls getDesigner only for its side effect of filling m_designers; types without a figure add
// nothing.
void RoleConfig::initSoldierConfig() {
    for (auto& [id, type] : state().armyList) getDesigner(type.armyIdNum);
}

void RoleConfig::pushBackSoldierDesigner(const SOLDIERSTATUS& record) { m_designers.emplace(record.armyId, record); }

// The pointer stays valid while further types are learnt, because a std::map doesn't move its
// elements on insertion. A type without a figure isn't stored, so its row is looked up again on
// each call.
const SOLDIERSTATUS* RoleConfig::getDesigner(int armyId) {
    auto known = m_designers.find(armyId);
    if (known != m_designers.end()) return &known->second;
    auto& type = *rowFor(armyId);
    return hasFigure(type) ? &m_designers.emplace(armyId, designerOf(type)).first->second : nullptr;
}

void RoleConfig::initPhalanxConfig() {
    auto& field = m_phalanxPosConfig;
    // A positive start_cap is the mark that the measures are loaded. After a failed read it is
    // still 0, and the next call tries again.
    if (field.start_cap > 0) return;
    auto* file = dynamic_cast<Dictionary*>(parseJson(Files::shared().read("battleConfig/phalanx.json").value_or("")));
    if (!file) return logError("crazy CastleLayer initRoom parse error: battleConfig/phalanx.json");
    file->readIfPresent("AREA_WIDTH", field.AREA_WIDTH);
    file->readIfPresent("AREA_HEIGHT", field.AREA_HEIGHT);
    file->readIfPresent("start_cap", field.start_cap);
    file->readIfPresent("max_row", field.max_row);
    file->readIfPresent("max_num", field.max_num);
    file->readIfPresent("col_cap", field.col_cap);
    file->readIfPresent("row_cap", field.row_cap);
    file->readIfPresent("height_pha_cap", field.height_pha_cap);
    file->readIfPresent("width_pha_cap", field.width_pha_cap);
    file->readIfPresent("min_col", field.min_col);
    auto columns = numbersIn<int>(file->text("col_number"), "/");
    // Copies up to the shorter of the two lengths: three numbers leave the last five entries as
    // they were, and ten lose their last two.
    for (size_t at = 0; at < std::min(columns.size(), field.col_number.size()); ++at) field.col_number[at] = columns[at];
}

void RoleConfig::initBattleConfig(const std::vector<ALLsoliderSend>& troops) {
    if (!m_battleConfigs.empty()) return;
    // Troops without soldiers are skipped, so an index counts only those that are kept. A total of
    // 100 with 30 fallen is stored with 70 alive.
    for (auto& troop : troops)
        if (troop.total > 0) m_battleConfigs.push_back({troop.armyId, troop.total, troop.total - troop.fall, troop.isAttacker});
}

const BATTLECONFIG* RoleConfig::getPhalanxConfigByIndex(int index) const {
    // The cast turns a negative index into a huge one, so a single comparison refuses both ends.
    return size_t(index) < m_battleConfigs.size() ? &m_battleConfigs[size_t(index)] : nullptr;
}

void RoleConfig::releaseSheets() {
    // The exchange empties the list first, so a second call has no sheet left to remove.
    for (auto& sheet : std::exchange(m_fileList, {})) FrameCache::shared().removeSheet(sheet);
    TextureCache::shared().removeUnused();
}

void RoleConfig::purgeData() {
    m_battleConfigs.clear();
    releaseSheets();
}

MailInfo* RoleConfig::findReport(const std::string& uid) const {
    // An empty uid must not match a shared report that has no uid itself. sharedReport is
    // dereferenced here, so it must not be set to null.
    if (!uid.empty() && sharedReport->uid == uid) return sharedReport;
    if (auto* stored = MailStore::findMail(uid)) return stored;
    return replayedReport && replayedReport->uid == uid ? replayedReport.get() : nullptr;
}
