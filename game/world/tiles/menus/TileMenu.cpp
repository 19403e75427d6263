#include "game/world/tiles/menus/TileMenu.h"

#include "game/base/LocalController.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/WorldController.h"

using namespace engine;

void TileMenu::showButtons(std::vector<Choice> choices) {
    std::erase_if(choices, [](auto& choice) { return !choice.isOffered; });
    if (choices == m_choices) return;
    m_choices = std::move(choices);
    resetBtnCont();
    for (auto& choice : m_choices) {
        setNewButtonNSC(textFor(choice.labelKey), choice.action, [this, action = choice.action] {
            CCSafeObject<TileMenu> alive = this;
            auto* world = WorldController::getInstance();
            world->isMarchFromTile = false;
            world->marchMode = -1;
            if (!isClosing() && onClickButton(action)) closeThis();
        });
    }
    finishButtons();
}

bool TileMenu::isAtHome() const { return WorldController::isInSelfServer(tile().serverId); }

void TileMenu::requestDetail() {
    m_isWaiting = true;
    m_askedAt = WorldController::getInstance()->getTime();
    auto* command = new WorldDetailCommand(tile().getMainIndex(), tile().serverId);
    command->setCallback(Callback::create(this, [this](Object* outcome) {
        m_isWaiting = false;
        auto* result = static_cast<NetResult*>(outcome);
        if (WorldController::getInstance()->isViewOpen && !isClosing())
            onDetailCallback(result->isSuccess() ? result->getParams() : nullptr);
    }));
    command->sendAndRelease();
}

void TileMenu::requestDetailAgain() {
    constexpr double leastPause = 3000;
    if (!m_isWaiting && WorldController::getInstance()->getTime() - m_askedAt >= leastPause) requestDetail();
}
