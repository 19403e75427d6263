/*
 * Builds the levels that SceneController fills, registers itself as their root and decides what
 * the back key does. A press goes from the key listener to keyBackClicked, which deals with the
 * popup on top or, when there is none, with the scene.
 */
#include "game/app/SceneContainer.h"

#include "engine/input/EventDispatcher.h"
#include "game/app/AskToQuit.h"
#include "game/app/SceneController.h"
#include "game/chat/window/ChatView.h"
#include "game/common/Display.h"
#include "game/legacy/DragonScene.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/models/GlobalData.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Puts the picture back that the keyboard has lifted; false when it is in its place.
bool lowerScene(Node& scene) {
    if (scene.getPositionY() == 0) return false;
    scene.setPositionY(0);
    return true;
}

}  // namespace

SceneContainer::SceneContainer() {
    // The tag is the level's number, by which SceneController::getLevelNode finds the node; so the
    // nodes are made before the root is handed over.
    for (int level = 0; level < SceneController::LevelCount; ++level) {
        auto* node = Node::create();
        node->setTag(level);
        node->setAnchorPoint({0, 0});
        node->setContentSize(getContentSize());
        addChild(node);
    }
    scenes().setRootScene(this);
    EventDispatcher::shared().addKeyListener(this, [this](Key key) {
        if (key == Key::Back) keyBackClicked();
        return key == Key::Back;
    });
    CCCommonUtils::setDownloadFlag(true);
}

void SceneContainer::keyBackClicked() {
    int scene = currentScene();
    if (scene == SceneController::Loading) return;
    // Holds on to the popup, which may be taken down while it is still in use here.
    CCSafeObject<PopupBaseView> popup = popups().getCurrentPopupView();
    if (!popup) {
        if (scene == SceneController::City) askToQuit();
        if (scene == SceneController::World && WorldMapView::instance()) WorldMapView::instance()->clearPopupView();
        if (scene == SceneController::Dragon && DragonScene::instance()) DragonScene::instance()->leaveDragonScene();
        return;
    }
    if (auto* dialog = dynamic_cast<YesNoDialog*>(popup.get())) return dialog->keypressedBtnCancel();
    if (dynamic_cast<ChatView*>(popup.get()) || dynamic_cast<MailDialogView*>(popup.get())) {
        // When the whole picture is lifted, this press only lowers it and the view stays open; a
        // lifted full view is lowered and then closed by the same press.
        if (lowerScene(*this)) return;
        lowerScene(*scenes().getCurrentLayerByLevel(SceneController::FullViewLevel));
    }
    // With two or more open only the top one goes; the last one is left through leaveView, with a
    // sound.
    if (popups().getCurrViewCount() > 1) return popups().removePopupView(popup);
    playSoundEffect("currency");
    leaveView(popup);
}
