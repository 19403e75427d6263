/*
 * Runs the downloaded entry script for the game's screens and keeps what passes between the two.
 * Script calls end in `callWith`, which starts the engine at need, runs the entry file and then
 * the wanted function. Containers are stored before the call, for scripts to reach through the
 * getters. Commands leave by `sendCMD`, and `backCMD` files their answers by name. A finished
 * download arrives in `onInstalled`, which drops the engine and lets `changeUI` announce the
 * change later.
 */
#include "game/scripts/LuaController.h"

#include "engine/draw/TextureCache.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "engine/system/ScriptEngine.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/events/ActivityController.h"
#include "game/hud/notices/RollingNotices.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/net/ServerText.h"
#include "game/scripts/LuaCommand.h"
#include "game/scripts/ScriptFunctions.h"
#include "game/scripts/ScriptPackage.h"
#include "game/store/News.h"

using namespace engine;

namespace {

enum ScriptedActivity : int { Announcement = 4, Exchange = 6 };
constexpr float redrawDelay = 2;

Ref<LuaController>& instance() {
    static Ref<LuaController> controller;
    return controller;
}

}  // namespace

// Builds the controller on demand, so a call after `purgeData` would start a new one with no
// replies, gifts or engine.
LuaController* LuaController::getInstance() {
    if (!instance()) instance() = make<LuaController>();
    return instance();
}

void LuaController::purgeData() { instance() = nullptr; }

LuaController::LuaController()
    : m_package(make<ScriptPackage>([this] { onInstalled(); })), m_notices(make<RollingNotices>(*this)) {}

// Stands here because destroying `m_lua` needs the whole of `ScriptEngine`, which the header only
// declares.
LuaController::~LuaController() = default;

void LuaController::readLoginReply(const Dictionary* params) {
    m_package->readLoginReply(params);
    // Must follow the package's reading of the reply, since `canTranslate` judges by the package's
    // state and version.
    setTranslateMark();
}

bool LuaController::checkLuaValid(std::string_view layoutId, std::string_view md5, std::string_view packType) {
    return m_package->hasOfferLayout(std::string(layoutId), std::string(md5), packType);
}

bool LuaController::showNoramlIcon(std::string_view layoutId) const { return ScriptPackage::hasOfferIcon(std::string(layoutId)); }

Rect LuaController::createExchangeAdvCell(Node* container, std::string_view pack) {
    constexpr float lift = 3;
    // Stored even when null, so that scripts no longer find the container of an earlier cell.
    m_advCellContainer = container;
    if (!container) return {};
    if (m_package->startVersion() == "1.0.1") {  // its script tells no place
        call("createGoldExchangeAdvCell", ScriptPackage::getLuaPath(), pack);
        return {};
    }
    auto* place = call("createGoldExchangeAdvCell1", ScriptPackage::getLuaPath(), pack);
    // A failed call gives an empty list, and so an empty place. Results of 10, 20, 100 and 40
    // become a place at 10, 23 that is 100 wide and 40 high.
    if (place->size() < 4) return {};
    return {float(place->number(0)), float(place->number(1)) + lift, float(place->number(2)), float(place->number(3))};
}

void LuaController::createExchangeIcon(Node* container, std::string_view pack) {
    m_iconContainer = container;
    if (container) call("createGoldExchangeIcon", ScriptPackage::getLuaPath(), pack);
}

void LuaController::showExchangeSale(Node* container, const GoldExchangeItem* pack) {
    m_saleViewContainer = container;
    // "new_recharge" and "month" are drawn by no script.
    if (!container || !pack || pack->popup_image == "new_recharge" || pack->popup_image == "month") return;
    call("showGoldExchangeView", ScriptPackage::getLuaPath(), pack->toString());
}

// Activities of other types are turned away before the package is asked, so they start no
// download.
bool LuaController::checkActLuaValid(const ActivityEventObj* event) {
    return event && (event->type == Announcement || event->type == Exchange) && m_package->hasActivityLayout(event->id);
}

Node* LuaController::activityNode(const std::string& function, const ActivityEventObj* event) {
    return event ? call(function, ScriptPackage::getLuaPath(), textsOf(*event->toDic()))->as<Node>(0) : nullptr;
}

// An empty key is answered at once, which spares a run of the entry file.
std::string LuaController::scriptText(const std::string& function, std::string_view key) {
    return key.empty() ? "" : call(function, key)->text(0);
}

void LuaController::sendCMD(std::string_view name, Dictionary* params) { (new LuaCommand(name, params))->sendAndRelease(); }

// A later answer to the same command replaces the earlier one; a null reply leaves it in place.
void LuaController::backCMD(std::string_view name, Dictionary* reply) {
    if (reply) m_cmdReplies->set(name, reply);
}

// The ids travel as one text, such as "12|15". With no such activity running, nothing is sent.
void LuaController::getActExcData() {
    auto ids = events().eventsWithOffers();
    if (ids.empty()) return;
    auto* params = Dictionary::create();
    params->set("ids", joined(ids, "|"));
    sendCMD("act.exchange", params);
}

void LuaController::addChatNotice(Dictionary* notice) { m_notices->addChatNotice(notice); }

void LuaController::addSystemUpdate(double until, bool rollsAtOnce, std::string_view text, FlyHintType type,
                                    std::string_view icon) {
    m_notices->addSystemUpdate({until, rollsAtOnce, std::string(text), type, std::string(icon)});
}

void LuaController::changeChatNotice() { m_notices->changeChatNotice(); }

void LuaController::clearChatNotice() { m_notices->clearChatNotice(); }

void LuaController::forgetPlayer() {
    m_notices->clearAll();
    m_cmdReplies->clear();
}

Node* LuaController::getChatNoticeContainer(int channel) { return m_notices->getChatNoticeContainer(channel); }

Dictionary* LuaController::textsOf(const Dictionary& record) {
    auto* texts = Dictionary::create();
    for (auto& [key, value] : record)
        if (!key.empty() && isText(value)) texts->set(key, value.get());
    return texts;
}

// Does its work on the first call, and again on the first one after `onInstalled` has dropped the
// engine.
void LuaController::initLua() {
    if (m_lua) return;
    m_lua = std::make_unique<ScriptEngine>();
    m_lua->addSearchPath(ScriptPackage::getLuaPath());
    addScriptFunctions(*m_lua);
}

// The entry file runs before every call, so whatever it sets at its top level is set afresh. The
// function is called only if the file was read and ran; otherwise the caller gets an empty list,
// not null. The "@" tells Lua that the chunk's name is a file, which its error messages then show.
Array* LuaController::callWith(const std::string& function, const Array& arguments) {
    initLua();
    auto path = ScriptPackage::getLuaFile();
    auto entry = readFile(path);
    if (!entry) logError("no script {}", path);
    auto* results = entry && m_lua->run(*entry, "@" + path) ? m_lua->callWith(function, arguments) : Array::create();
    m_lua->run("collectgarbage()", "tidy");  // lets go of the nodes that the script has handled
    return results;
}

/// Modules, layouts and pictures are remembered once they are read, and may be the old ones now.
void LuaController::onInstalled() {
    // The next call then builds a fresh engine, which has loaded no modules. Screens hear of the
    // change only after `redrawDelay` seconds, when the remembered layouts and unused pictures are
    // long dropped.
    m_lua = nullptr;
    forgetLayouts();
    TextureCache::shared().removeUnused();
    Scheduler::shared().scheduleOnce(this, &LuaController::changeUI, redrawDelay);
}

void LuaController::changeUI(float) {
    post(News::shownPackChanged);
    // The new package may be the first that can translate, so the chat service is told here as
    // well as after login.
    setTranslateMark();
}

// Nothing in the game calls these.

void LuaController::updateExchangeAdvCell(Node* cell, std::string_view pack) {
    m_advCell = cell;
    if (cell) call("updateGoldExchangeAdvCell", pack);
}

void LuaController::closeChatNotice() { m_notices->closeChatNotice(); }
