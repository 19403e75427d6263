/*
 * Builds the item catalogue from the data tables when the controller is made, then keeps the
 * player's counts in those same records. The lists by page, shelf and type hold only ids, so a
 * count changed in `m_toolInfos` shows in all of them at once. Counts come in two ways: log-in
 * data and pushes state how many there are, while `changeCount` applies a difference. Lookups
 * through `findTool` skip what the catalogue does not know; `getToolInfoById` makes a record
 * instead.
 */
#include "game/items/ToolController.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/equipment/News.h"
#include "game/items/ItemNews.h"
#include "game/items/News.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/YesNoDialog.h"

#include <algorithm>
#include <set>

using namespace engine;

namespace {

/// Materials come and go in large numbers: none of them is news.
bool isMaterial(int id) { return (id >= 202011 && id <= 202996) || (id >= 201090 && id <= 201125); }

/// The pieces before and after the first semicolon; all is in the first when there is none.
std::pair<std::string, std::string> halves(const std::string& text) {
    // Without a semicolon `end` is npos, and `substr(0, npos)` is the whole text. "a;b;c" gives
    // "a" and "b;c".
    auto end = text.find(';');
    return {text.substr(0, end), end == std::string::npos ? std::string() : text.substr(end + 1)};
}

/// The look that a status gives the city. Both lists of the table begin with the picture that is added to the city, if it has
/// one.
ToolCustomSkin skinOf(const Dictionary* status) {
    auto art = status->text("effectart"), checksum = status->text("androidmd5");
    if (status->text("addPic").empty()) return {checksum, art, {}, {}};
    // The added picture stands first in the table but last in `ToolCustomSkin`: "tree;castle"
    // gives "tree" as the added art and "castle" as the main one. With a single art here, the main
    // pair stays empty.
    auto [addedArt, mainArt] = halves(art);
    auto [addedChecksum, mainChecksum] = halves(checksum);
    return {mainChecksum, mainArt, addedChecksum, addedArt};
}

bool isCitySkin(const Dictionary* status) {
    if (!status->has("md5") || status->integer("type2") != StatusKind::CitySkin || !status->has("effectart") ||
        status->text("androidmd5").empty())
        return false;
    // Two pictures need two checksums, or `skinOf` would leave the main one with nothing to be
    // checked by. A single picture does with one.
    bool hasTwoArts = !status->text("addPic").empty() && status->text("effectart").find(';') != std::string::npos;
    return !hasTwoArts || status->text("androidmd5").find(';') != std::string::npos;
}

}  // namespace

ToolController* ToolController::getInstance() { return PlayerObjects::get<ToolController>(); }

ToolController::ToolController() {
    readColors();
    readStatuses();
    readGoods();
    everySecond(this, &ToolController::checkStat);
}

void ToolController::readColors() {
    // Rows are parted by "|" and the three numbers by ",". Each is cut to a byte, so the table
    // must keep to 0 to 255: 256 would become 0.
    for (auto& [red, green, blue] : rowsIn<int, int, int>(rowFor("color_tool")->text("color"), "|,"))
        m_toolColors.push_back({uint8_t(red), uint8_t(green), uint8_t(blue)});
}

void ToolController::readStatuses() {
    for (auto& [key, entry] : *groupFor("status")) {
        auto* status = dynamic_cast<Dictionary*>(entry.get());
        if (!status) continue;
        int id = intOf(key);
        if (isCitySkin(status)) m_customSkins[id] = skinOf(status);
        // Statuses without a look are filed too.
        m_statusGroups[familyOf(*status)].push_back(id);
    }
}

// The division drops the last two digits: groups 1200 to 1299 are all family 12.
int ToolController::familyOf(const Dictionary& status) { return status.integer("group") / 100; }

void ToolController::readGoods() {
    for (auto& [key, entry] : *groupFor("goods")) {
        auto* item = dynamic_cast<Dictionary*>(entry.get());
        if (!item) continue;
        int id = intOf(key);
        // The record must be in the map before `file` runs, which sorts by its fields.
        m_toolInfos[id] = ToolInfo(item);
        file(id);
    }
    // Joined only after all goods are filed, since these are copies. An item stands on one page at
    // most, so `getTotalCountInBag` counts it once.
    for (auto* page : {&m_page1Tools, &m_page2Tools, &m_page3Tools, &m_page4Tools})
        m_allPageTools.insert(m_allPageTools.end(), page->begin(), page->end());
    m_type7Tools = m_typeTools[7];
    m_type9Tools = m_typeTools[ToolType::Equipment];
    m_type20Tools = m_typeTools[ToolType::Artifact];
}

/// Puts an item into the lists that it belongs to.
void ToolController::file(int id) {
    // Reads the map directly: `toolOf` would ask for the instance while its constructor is still
    // running.
    auto& item = m_toolInfos[id];
    auto insert = [&](Ids& list, int ToolInfo::*order) {
        // Goes before the first item of a strictly greater order, so equals keep the order of
        // their arrival: into 1, 3, 5 a second 3 goes just before 5. This relies on the list being
        // sorted already, which holds as each item enters this way.
        auto behind = std::ranges::find_if(list, [&](int other) { return m_toolInfos[other].*order > item.*order; });
        list.insert(behind, id);
    };

    insert(m_typeTools[item.type], &ToolInfo::orderNum);
    if (item.priceAll > 0) insert(m_allianceShopTools, &ToolInfo::allianceOrder);
    if (item.pagehot > 0) insert(m_hotTools, &ToolInfo::pagehot);
    // Only appended; `initToolData` sorts this list, as its comparison goes through `toolOf`.
    if (item.make1 > 0) m_makeTools.push_back(id);

    Ids* bag[] = {&m_page1Tools, &m_page2Tools, &m_page3Tools, &m_page4Tools};
    // An item of another page is in no bag list and is not counted in the bag.
    if (item.page >= 1 && item.page <= 4) insert(*bag[item.page - 1], &ToolInfo::orderNum);
    Ids* store[] = {&m_pages1Tools, &m_pages2Tools, &m_pages3Tools};
    insert(item.pages >= 1 && item.pages <= 3 ? *store[item.pages - 1] : m_pagesOtherTools, &ToolInfo::storeOrder);
}

ToolInfo* ToolController::findTool(int id) {
    auto* found = findIn(m_toolInfos, id);
    bool isKnown = found && found->itemId != 0;  // asking for an unknown id has left an empty record
    return isKnown ? found : nullptr;
}

void ToolController::initToolData(const Dictionary* data) {
    std::set<int> listed;
    for (auto* item : recordsOf(data->array("items"))) {
        auto* known = findTool(item->integer("itemId"));
        if (!known) continue;
        known->SetInfoFromServer(item, true);
        listed.insert(known->itemId);
    }
    // The log-in list is complete: an item that the player held but that is not in it is gone, so
    // 5 of it become 0.
    for (auto& [id, item] : m_toolInfos)
        if (item.getCNT() > 0 && !listed.contains(id)) item.setCNT(0);
    std::ranges::stable_sort(m_makeTools, sortMakeTool);
}

bool sortMakeTool(int a, int b) { return toolOf(a).make1 > toolOf(b).make1; }

void ToolController::addTool(int itemId, int count, const std::string& uuid) {
    auto& item = getToolInfoById(itemId);
    // The count is passed through `AdvancePayment::itemsLeft` first, so what is kept can differ
    // from what was told.
    item.setCNT(AdvancePayment::itemsLeft(itemId, count));
    if (!uuid.empty()) item.uuid = uuid;
    postItemChange(boxed(itemId));
}

void ToolController::addTool(const Dictionary* item) {
    addTool(item->integer("itemId"), item->integer("count"), item->text("uuid"));
}

void ToolController::changeCount(int itemId, int64_t change) {
    auto* item = findTool(itemId);
    if (!item) return;
    // With 5 items, a push may say 4 before the reply to the use arrives; taking one more off
    // would leave 3.
    if (transport().isCounted(std::to_string(itemId)))
        return transport().doubtState();  // the count may have been told for another reason
    // Summed in 64 bits and then held between 0 and INT_MAX: 2 items less 3 leaves 0, not -1.
    item->setCNT(int(std::clamp<int64_t>(item->getCNT() + change, 0, INT_MAX)));
}

void ToolController::pushAddTool(const Dictionary* item) {
    // Remembered even when the catalogue lacks the item, in which case `pushDelTool` changes
    // nothing and posts no news.
    m_lastPushToolId = item->integer("itemId");
    pushDelTool(item);
}

void ToolController::pushDelTool(const Dictionary* item) {
    auto* known = findTool(item->integer("itemId"));
    if (!known) return;
    known->SetInfoFromServer(item);
    postItemChange();
}

void ToolController::addToNewGoodsList(int itemId) {
    if (isMaterial(itemId) || std::ranges::find(m_newGoods, itemId) != m_newGoods.end()) return;
    m_newGoods.push_back(itemId);
    post(News::newMaterialCame);
    post(News::newGoodsCounted);
}

void ToolController::removeFromNewGoodsList(int itemId) {
    if (std::erase(m_newGoods, itemId) > 0) post(News::newGoodsCounted);
}

bool ToolController::isNewVersionGoods(std::string_view version) const {
    if (version.empty()) return false;
    auto& app = state().version;
    // Versions are compared only when they have as many parts: "1.2" against "1.2.3" counts as
    // newer. An equal version passes. Since a dialog opens on true, this is for a moment when the
    // player acts, not for drawing a list.
    bool isComparable = std::ranges::count(version, '.') == std::ranges::count(app, '.');
    if (isComparable && CCCommonUtils::compareVersions(version, app) <= 0) return false;
    YesNoDialog::showYesDialog(textFor(Text::itemNeedsNewVersion));
    return true;
}

int ToolController::getTotalCountInBag() {
    // Counts kinds, not pieces: 30 of one item and 1 of another make 2.
    return int(std::ranges::count_if(tools().m_allPageTools, [](int id) { return toolOf(id).getCNT() >= 1; }));
}

int ToolController::getSPDItem(int kind) const {
    // The map is sorted by id, so the fitting item with the lowest id wins.
    auto found = std::ranges::find_if(
        m_toolInfos, [=](auto& entry) { return SpeedUp::fits(entry.second, kind) && entry.second.getCNT() > 0; });
    return found == m_toolInfos.end() ? -1 : found->first;
}

int ToolController::getMateCntByType(int firstId) const {
    constexpr int qualities = 10;
    int64_t count = 0;
    for (int id = firstId; id < firstId + qualities; ++id) {
        auto* material = findIn(m_toolInfos, id);
        // The first gap ends the family: from 500 on, with 503 missing, only 500 to 502 are
        // summed.
        if (!material) break;
        count += material->getCNT();
    }
    return int(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}
