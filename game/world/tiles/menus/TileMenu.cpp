/*
 * Builds a ring menu from a list of choices and carries a tap to the subclass's onClickButton,
 * which decides whether the menu closes. A tap that needs the server's detail is kept in
 * m_awaiting while a wheel turns, and is played again once the answer has been taken in. One
 * request at a time is under way, marked by m_isWaiting. The menu can also hide the place's name
 * on the map, and onExit brings it back.
 */
#include "game/world/tiles/menus/TileMenu.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/RefusalText.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

void TileMenu::showButtons(std::vector<Choice> choices) {
    // Filtering comes before the comparison, because m_choices holds only what was really shown.
    std::erase_if(choices,
                  [home = isAtHome()](auto& choice) { return !choice.isOffered || !(home || worksAbroad(choice.action)); });
    if (choices == m_choices) return;
    // The label keys are views, not copies, so their text must outlive the menu.
    m_choices = std::move(choices);
    resetBtnCont();
    for (auto& choice : m_choices) {
        setNewButtonNSC(textFor(choice.labelKey), choice.action, [this, action = choice.action] { click(action); });
    }
    finishButtons();
}

void TileMenu::click(TileButtonState action) {
    // Keeps the menu alive to the end of this method, as the action may let go of it before
    // closeThis is reached.
    CCSafeObject<TileMenu> alive = this;
    if (isClosing()) return;
    if (needsDetail(action) && !m_hasDetail) awaitDetailFor(action);
    else if (onClickButton(action)) closeThis();
}

void TileMenu::takeNameFromMap() {
    // The hiding is undone in onExit, so a menu that isn't on screen must not begin it.
    if (!isRunning()) return;
    hideNameOnMap();
    auto pieces = nameOnMap();
    auto name = std::ranges::find_if(pieces, [](auto* piece) { return dynamic_cast<Label*>(piece); });
    if (name != pieces.end()) showPlaceName(static_cast<Label*>(*name)->getString());
}

void TileMenu::hideNameOnMap() {
    for (auto* piece : nameOnMap()) piece->setOpacity(0);
}

void TileMenu::showLevel(Node* holder, int level) {
    showIcon(holder, "building_level_overlay.png", 42);
    holder->addChild(Label::create(CC_ITOA(level), 22));
}

void TileMenu::onExit() {
    m_wheel = nullptr;
    // The pieces are looked up anew, so those drawn since the hiding are made visible as well.
    for (auto* piece : nameOnMap()) piece->setOpacity(255);
}

/// The name and what stands around it, such as the level, as they are drawn now. The name is the first text.
std::vector<Node*> TileMenu::nameOnMap() const {
    std::vector<Node*> found;
    auto* map = WorldMapView::instance();
    if (!map) return found;
    int index = tile().getMainIndex();
    std::set<Node*> layers{map->layers().m_underItemNode, map->layers().m_underDecorNode};
    std::set badges{getBatchTag(BatchTagType::LevelBadge, index), getBatchTag(BatchTagType::VerifiedBadge, index)};
    // Badges are known by their tags, whatever layer they hang in; other pieces count only within
    // the two layers.
    for (auto& piece : map->tileItems().nodesOf(index))
        if (layers.contains(piece->getParent()) || badges.contains(piece->getTag())) found.push_back(piece.get());
    return found;
}

bool TileMenu::isAtHome() const { return WorldController::isInSelfServer(tile().serverId); }

void TileMenu::requestDetail() {
    m_isWaiting = true;
    m_askedAt = mapTime();
    auto* command = new WorldDetailCommand(tile().getMainIndex(), tile().serverId);
    sendAndHear(command, this, [this](NetResult* result) { onAnswer(*result); });
}

void TileMenu::onAnswer(const NetResult& result) {
    m_isWaiting = false;
    m_wheel = nullptr;
    // Taken out before anything else, so that a tap is played at most once and a later answer
    // can't repeat it.
    auto action = std::exchange(m_awaiting, {});
    if (!WorldMapView::instance() || isClosing()) return;
    auto* reply = result.getParams();
    bool isRefused = result.getErrorCode() == NetResult::ServerError;
    // Only a player who waits after a tap hears of a refusal; requests made in the background fail
    // silently.
    if (action && isRefused) CCCommonUtils::flyWarning(refusalText(reply->text("errorCode")));
    takeDetail(result.isSuccess() ? reply : nullptr);
    // The detail may have changed what the tile offers.
    if (action && m_hasDetail && getButtonByState(*action)) click(*action);
}

void TileMenu::takeDetail(const Dictionary* detail) {
    if (detail) {
        m_hasDetail = true;
        m_holderUid = detail->text("uid");
    }
    onDetailCallback(detail);
}

void TileMenu::awaitDetailFor(TileButtonState action) {
    m_awaiting = action;
    m_wheel = Waiting::showWheel(nullptr);
    // A request already under way, such as one made on opening, serves this tap too. A second tap
    // while waiting merely replaces the first.
    if (!m_isWaiting) requestDetail();
}

void TileMenu::showHolder() const { RoleInfoView::createInfoByUid(m_holderUid); }

bool TileMenu::requestDetailAgain() {
    constexpr double leastPause = 3000;
    // The pause counts from the last request, not from its answer. After one at 10000, a call at
    // 12000 returns false and one at 13000 asks again.
    if (m_isWaiting || mapTime() - m_askedAt < leastPause) return false;
    requestDetail();
    return true;
}
