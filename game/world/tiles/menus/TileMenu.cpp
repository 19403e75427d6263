#include "game/world/tiles/menus/TileMenu.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

void TileMenu::showButtons(std::vector<Choice> choices) {
    std::erase_if(choices,
                  [home = isAtHome()](auto& choice) { return !choice.isOffered || !(home || worksAbroad(choice.action)); });
    if (choices == m_choices) return;
    m_choices = std::move(choices);
    resetBtnCont();
    for (auto& choice : m_choices) {
        setNewButtonNSC(textFor(choice.labelKey), choice.action, [this, action = choice.action] {
            CCSafeObject<TileMenu> alive = this;
            if (!isClosing() && onClickButton(action)) closeThis();
        });
    }
    finishButtons();
}

void TileMenu::takeNameFromMap() {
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
    holder->addChild(Label::create(CC_ITOA(level), "Helvetica", 22));
}

void TileMenu::onExit() {
    m_wheel = nullptr;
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
    for (auto& piece : map->tileItems().nodesOf(index))
        if (layers.contains(piece->getParent()) || badges.contains(piece->getTag())) found.push_back(piece.get());
    return found;
}

bool TileMenu::isAtHome() const { return WorldController::isInSelfServer(tile().serverId); }

void TileMenu::requestDetail() {
    m_isWaiting = true;
    m_askedAt = world().getTime();
    auto* command = new WorldDetailCommand(tile().getMainIndex(), tile().serverId);
    sendAndHear(command, this, [this](NetResult* result) {
        m_isWaiting = false;
        m_wheel = nullptr;
        auto step = std::exchange(m_awaitingStep, nullptr);
        if (!world().isViewOpen || isClosing()) return;
        auto* detail = result->isSuccess() ? result->getParams() : nullptr;
        if (detail) m_holderUid = detail->text("uid");
        m_hasDetail |= detail != nullptr;
        onDetailCallback(detail);
        if (step && detail && !isClosing() && afterDetail(step)) closeThis();
    });
}

bool TileMenu::afterDetail(std::function<void()> step) {
    if (m_hasDetail) {
        step();
        return true;
    }
    m_awaitingStep = std::move(step);
    m_wheel = Waiting::showWheel(nullptr);
    if (!m_isWaiting) requestDetail();
    return false;
}

bool TileMenu::showHolder() {
    return afterDetail([this] { RoleInfoView::createInfoByUid(m_holderUid); });
}

void TileMenu::requestDetailAgain() {
    constexpr double leastPause = 3000;
    if (!m_isWaiting && world().getTime() - m_askedAt >= leastPause) requestDetail();
}
