// While the player lets rooms change places, the castle shows a button that ends this in place of the usual ones. No player gets
// here: nothing calls `showMoveLayer`, which begins it.

#include "engine/widgets/Widget.h"
#include "game/castle/CastleLayer.h"
#include "game/castle/MainLayer.h"
#include "game/castle/rooms/RoomButtons.h"
#include "game/ui/layout/Layouts.h"

using namespace engine;

void MainLayer::addMoveScene() {
    m_moveScene = CCCommonUtils::createNode("MoveScene.csb");
    if (!m_moveScene) return;
    m_moveScene->setVisible(false);
    addChild(m_moveScene, m_buttons->getLocalZ());
    auto* back = m_moveScene->find<Control>("btn_back");
    if (!expect(back, "MoveScene.csb has a button btn_back")) return;
    back->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) {
        m_castle->saveRoomInfo();
        backFromMoveLayer();
    });
}

void MainLayer::showMoveLayer() {
    m_mode = MoveRooms;
    if (m_moveScene) m_moveScene->setVisible(true);
    hideMainUI();
}

void MainLayer::backFromMoveLayer() {
    m_castle->stopMoveRoom();
    m_mode = Normal;
    if (m_moveScene) m_moveScene->setVisible(false);
    showMainUI();
}

void MainLayer::showMainUI() { m_buttons->setVisible(true); }
void MainLayer::hideMainUI() { m_buttons->setVisible(false); }
