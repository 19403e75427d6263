// How full views slide in and out.

#include "engine/scene/Actions.h"
#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

constexpr Vec2 wayAside{-100, 0};  // of a full view over which another slides
constexpr float secondsAside = 0.3f;

}  // namespace

void PopupViewController::slideCurrentAside() {
    View view = getCurrentPopupView();
    if (!view || !view->getInFlag()) return;
    slide(view, secondsAside, wayAside, [this, view] { putAside(view); });
}

void PopupViewController::slideBack(PopupBaseView* current, PopupBaseView* returning) {
    returning->setUseAnimation(false);
    scenes().getCurrentLayerByLevel(SceneController::FullViewLevel)->addChild(returning);
    returning->setReturnPlayAnim();

    current->setLocalZ(1);
    slide(current, 0.2f, {current->getContentSize().width, 0}, [=, this, kept = View(returning)] {
        m_open.erase(current->getViewID());
        m_history.erase(kept->getViewID());
        kept->setViewID(++m_lastId);
        m_open[m_lastId] = kept;
        takeNewest();
        current->removeFromLayer();
    });
}

/// Moves a view that is about to leave the screen, and puts it back in its place when it does.
void PopupViewController::slide(PopupBaseView* view, float seconds, Vec2 way, std::function<void()> arrive) {
    Vec2 place = view->getPosition();
    Ref<Action> motion = view->runAction(actions::sineOut(actions::moveTo(seconds, place + way)));
    m_arrive = [=, view = View(view)] {
        view->stopAction(motion);
        view->setPosition(place);
        arrive();
    };
    Scheduler::shared().scheduleOnce(this, &PopupViewController::finishSlide, seconds);
}

void PopupViewController::finishSlide(float) {
    if (auto arrive = std::exchange(m_arrive, nullptr)) arrive();
}

// Nothing in the game calls these.

void PopupViewController::addGoBackViewFromAndroidWithAnim(bool animated) {
    auto* view = getCurrentPopupView();
    if (!view || !view->getInFlag()) return;
    Vec2 aside = view->getPosition() + wayAside;
    if (animated) view->runAction(actions::sineOut(actions::moveTo(secondsAside, aside)));
    else view->setPosition(aside);
}
