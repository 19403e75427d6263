/*
 * Keeps the open views in m_open, those put aside in m_history and those parked during a replay in
 * m_kept, each map sorted by id. Openings hand out rising ids, so the last entry of a map is its
 * newest view; m_currentId repeats the newest id of m_open, or -1, and takeNewest must follow a
 * change there. Opening leads through enterAs, closing through removePopupView for one view and
 * closeAll for everything. While a slide is under way m_arrive is set, and methods that would
 * disturb it either finish it first or refuse.
 */
#include "game/ui/popups/PopupViewController.h"

#include "engine/draw/TextureCache.h"
#include "engine/input/EventDispatcher.h"
#include "engine/input/TextInput.h"
#include "engine/scene/Scheduler.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/UIComponent.h"
#include "game/mail/MailService.h"
#include "game/models/State.h"
#include "game/store/vip/VipDetailView.h"
#include "game/ui/hints/HintQueue.h"
#include "game/ui/News.h"
#include "game/ui/popups/SecondTapGuard.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/WorldMapView.h"

#include <limits>

using namespace engine;

namespace {

constexpr int fromAllBelow = -1;  // what a view keeps touches from

void showTitle(HudTitle title) {
    // Without a HUD there is nowhere to show a title, and the call is dropped.
    if (state().isHudCreated) hud().showPopupView(title);
}

/// Begins the wait anew after which the HUD draws attention to the next quest: the player has done something.
void postponeQuestPrompt() {
    if (state().isInitPushReady && state().isHudCreated) hud().questPromptSeconds = 0;
}

void placeAtTop(PopupBaseView& view) {
    float height = windowSize().height;
    view.setAnchorPoint({0, 1});
    view.setPosition(0, height);
    // The layer's position counts from the view's lower edge. In a window 1136 high, a view 1046
    // high ends 90 above the bottom, so the layer goes to 1046 - 1136 = -90, the window's lower
    // edge.
    view.setModelLayerPosition({0, view.getContentSize().height - height});
}

bool isFullView(const std::pair<const int, CCSafeObject<PopupBaseView>>& entry) { return entry.second->getInFlag(); }

}  // namespace

PopupViewController* PopupViewController::getInstance() {
    // Not deleted again, so the listeners and scheduled calls that hold this object stay valid
    // until the program ends.
    static auto* controller = new PopupViewController;
    return controller;
}

PopupViewController::PopupViewController() {
    // Answering true to onBegan is what brings the later onEnded. The listener does not swallow,
    // so the touch still travels on to the views.
    auto* touches = TouchListener::create();
    touches->onBegan = [](Touch*) { return true; };
    touches->onEnded = [this](Touch* touch) { m_touchPoint = touch->getLocation(); };
    constexpr int beforeAll = std::numeric_limits<int>::min();  // knows the place before anybody opens a view there
    EventDispatcher::shared().addListener(&SecondTapGuard::shared(), beforeAll);
    EventDispatcher::shared().addListener(touches, beforeAll);
}

int PopupViewController::addPopupView(PopupBaseView* view, bool animated, bool centred) {
    if (!view) return -1;
    // The end of a slide may still change which views are open, so it comes before the new view is
    // entered.
    finishSlide();
    ChatServiceVantor::disableChatInputView();
    if (centred) {
        view->setAnchorPoint({0.5f, 0.5f});
        view->setPosition(windowMiddle());
    }
    view->setUseAnimation(animated);
    view->setModelLayerTouchPriority(fromAllBelow);
    view->setInFlag(false);
    int id = enter(view, SceneController::PopupLevel);
    // Comes after enter, so that the actions start on a view in the scene, and after the anchor is
    // set, from which grow picks its goal. A finger lifted at (120.7, 300.2) gives the point (120,
    // 300).
    if (animated) view->addToLayer(int(m_touchPoint.x), int(m_touchPoint.y));
    post(News::viewOpened);
    postponeQuestPrompt();
    return id;
}

int PopupViewController::addPopupInView(PopupBaseView* view, bool atTop) {
    if (!view) return -1;
    finishSlide();
    // Must precede enterFullView: afterwards the newest full view would be the new one itself.
    putCurrentAside();
    showTitle(view->hudTitle());
    int id = enterFullView(view, atTop);
    post(News::viewOpened);
    postponeQuestPrompt();
    return id;
}

int PopupViewController::addPopupInViewWithAnim(PopupBaseView* view, bool atTop) {
    if (!view || isSliding()) return -1;
    slideCurrentAside();
    showTitle(view->hudTitle());
    int id = enterFullView(view, atTop);
    // enterFullView clears this flag, so it is set afterwards. It stays set while the view is open
    // and later tells goBackPopupView to slide back. The point (-1, -1) has no effect here, as the
    // view does not grow.
    view->setOpenAnimation(true);
    view->addToLayer(-1, -1);
    return id;
}

int PopupViewController::enterFullView(PopupBaseView* view, bool atTop) {
    if (isInWorld()) {
        if (auto* map = WorldMapView::instance()) map->updateGUI(true);  // the view needs the HUD, which the map may have hidden
    }
    if (atTop) placeAtTop(*view);
    else view->setAnchorPoint({0, 0});  // nothing in the game asks for that
    view->setModelLayerTouchPriority(fromAllBelow);
    view->setInFlag(true);
    view->setUseAnimation(false);
    view->setOpenAnimation(false);
    return enter(view, SceneController::FullViewLevel);
}

int PopupViewController::enter(PopupBaseView* view, int level) {
    TextInput::shared().attach(nullptr);  // else letters would go on into a box behind the view
    // Raised before use, so the first id is 1 and 0 remains the mark of a view that was not
    // opened.
    int id = ++m_lastId;
    enterAs(id, view, level);
    return id;
}

void PopupViewController::enterAs(int id, PopupBaseView* view, int level) {
    view->setViewID(id);
    // The map entry owns the view. Entry and current id are settled before addChild, so code that
    // runs as the view enters the scene already finds it there.
    m_open[id] = view;
    takeNewest();
    scenes().getCurrentLayerByLevel(level)->addChild(view);
}

void PopupViewController::putCurrentAside() {
    // Searches from the newest down and passes over popups: with full view 3 and popup 5 open, 3
    // is put aside and 5 stays.
    auto newest = std::find_if(m_open.rbegin(), m_open.rend(), isFullView);
    if (newest == m_open.rend()) return;
    View view = newest->second;
    view->setUseAnimation(false);
    putAside(view);
}

void PopupViewController::putAside(PopupBaseView* view) {
    // Holds the view while it belongs to neither the scene nor a map. It keeps its id in the
    // history, and thereby its place in the order.
    View kept = view;
    view->detachFromParent();
    m_open.erase(view->getViewID());
    m_history[view->getViewID()] = kept;
    takeNewest();
}

void PopupViewController::takeNewest() { m_currentId = m_open.empty() ? -1 : m_open.rbegin()->first; }

void PopupViewController::removePopupView(PopupBaseView* view, bool tellsScene, bool toMailList) {
    if (!view || isSliding()) return;
    // Keeps the view alive to the end of the method, though the maps and the scene let go of it on
    // the way.
    View kept = view;
    bool isOpen = getPopupView(view->getViewID()) == view;
    m_kept.erase(view->getViewID());
    if (!isOpen && !m_history.contains(view->getViewID())) return;  // a late reply closes what the player has closed already
    if (isOpen) {
        m_open.erase(view->getViewID());
        if (toMailList) ChatServiceVantor::goBackToNewMailList();
        // On the way to the mail list the view stays for a moment (delayed), so the list can cover
        // it.
        view->removeFromLayer(toMailList);
        takeNewest();
        if (m_currentId == -1 && tellsScene && !toMailList) post(News::sceneChanged);
    }
    m_history.erase(view->getViewID());
    if (!toMailList) post(News::viewClosed);
    if (m_history.empty() && m_open.empty()) {
        post(News::cameraMayReturn);
        post(News::plannedBuildingDropped);
        releaseSheets();
    }
    // Later, because removeUnused cannot free textures still in use, and at this point the closed
    // view is still held above.
    Scheduler::shared().scheduleOnce(this, &PopupViewController::doResourceClear, 0.1f);

    // However a full view closes, the player is not left before an empty scene while others wait behind it.
    if (!isOpen || m_history.empty() || std::ranges::any_of(m_open, isFullView)) return;
    // With full view 2 waiting and full view 4 closed, 2 comes back. Had another full view still
    // been open, or had the closed view itself been waiting, nothing would return.
    bringBackNewest();
}

void PopupViewController::doResourceClear(float) { TextureCache::shared().removeUnused(); }

void PopupViewController::removeLastPopupView() {
    logInfo("PopupViewController::removeLastPopupView()");
    removePopupView(getCurrentPopupView());
}

void PopupViewController::removeLastSystemMailPopupView() {
    logInfo("PopupViewController::removeLastSystemMailPopupView()");
    removePopupView(getCurrentPopupView(), true, true);
}

void PopupViewController::removeAllPopupView() {
    replaceAll([] {});
}

void PopupViewController::replaceAll(const std::function<void()>& openNext) {
    logInfo("PopupViewController::removeAllPopupView()");
    bool wasAnyOpen = closeAll();
    openNext();
    // After openNext, because releaseSheets does nothing once a new view is open: the sheets are
    // then not dropped just to be loaded again.
    if (wasAnyOpen) releaseSheets();
}

void PopupViewController::replacePopups(const std::function<void()>& openNext) {
    if (std::ranges::none_of(m_open, isFullView)) return replaceAll(openNext);
    finishSlide();
    // Walks a copy, since removePopupView erases from m_open. A full view stays open throughout,
    // so closing the popups does not bring back another from the history.
    for (auto& [id, view] : std::map(m_open))
        if (!view->getInFlag()) removePopupView(view);
    openNext();
}

void PopupViewController::coverPopups(const std::function<void()>& openNext) {
    finishSlide();
    auto covered = m_open;
    std::erase_if(covered, isFullView);
    for (auto& [id, view] : covered) putAside(view);
    // Opening a view raises m_lastId, so an unchanged number after openNext means that nothing has
    // opened. The popups then return under their old ids and in their old order.
    int lastId = m_lastId;
    openNext();
    if (m_lastId != lastId) return;
    for (auto& [id, view] : covered) {  // nothing has opened: they come back
        m_history.erase(id);
        bringBack(view, id);
    }
}

bool PopupViewController::closeAll() {
    m_arrive = nullptr;  // what slides is gone before it arrives
    bool wasAnyOpen = std::exchange(m_currentId, -1) != -1;
    // Closing views may open others: those stay.
    for (auto& views : {std::exchange(m_open, {}), std::exchange(m_history, {})})
        for (auto& [id, view] : views) view->removeFromLayer();
    if (!wasAnyOpen) return false;
    post(News::viewClosed);
    // A view opened meanwhile means that the player is not back at the scene, so the scene is not
    // announced.
    if (m_open.empty())
        for (auto news : {News::sceneChanged, News::plannedBuildingDropped, News::cameraMayReturn}) post(news);
    return true;
}

void PopupViewController::keepAll() {
    finishSlide();
    // Walks a copy, since putAside erases from m_open. Open views join those already waiting, and
    // the whole order moves to m_kept with its ids.
    for (auto& [id, view] : std::map(m_open)) putAside(view);
    m_kept = std::exchange(m_history, {});
}

void PopupViewController::bringBackKept() {
    if (m_kept.empty()) return;
    // Views are merged by id, so the old order holds. Just the newest group is shown; the others
    // wait in the history again.
    m_history.merge(std::exchange(m_kept, {}));
    bringBackNewest();
}

void PopupViewController::forgetKept() {
    for (auto& [id, view] : std::exchange(m_kept, {})) view->removeFromLayer();
}

int PopupViewController::goBackPopupView() {
    logInfo("PopupViewController::goBackPopupView");
    if (isSliding()) return -1;
    View current = getCurrentPopupView();
    if (m_history.empty()) {
        if (current && current->hudTitle() == HudTitle::Crystals) showTitle(HudTitle::Plain);
        if (current && current->getIsSystemMail() && mailService().getIsNewMailListEnable()) removeLastSystemMailPopupView();
        else removeLastPopupView();
        return -1;
    }
    View former = m_history.rbegin()->second;
    // The slide needs a current view that slid in and a full view as the next to return. Otherwise
    // removePopupView closes the current view and itself brings back what waits, if no full view
    // is left open.
    if (current && current->getOpenAnimation() && former->getInFlag()) {
        showTitle(former->hudTitle());
        slideBack(current, former);
        return -1;
    }
    removePopupView(current);
    return m_currentId;
}

/// Brings back the last full view that was put aside, with the popups that lay above it.
void PopupViewController::bringBackNewest() {
    std::vector<View> views;
    // Collects from the newest down to the first full view. With 2 (full), 4 (full) and 5 (popup)
    // waiting, it takes 5 and 4 and leaves 2. Reversed, the full view enters first: if nothing is
    // open and the last id was 5, view 4 becomes 6 and popup 5 becomes 7.
    while (!m_history.empty() && (views.empty() || !views.back()->getInFlag())) {
        views.push_back(m_history.rbegin()->second);
        m_history.erase(std::prev(m_history.end()));
    }
    bool isBelowPopup = !m_open.empty();  // the popup remains the newest
    for (auto& view : views | std::views::reverse) bringBack(view, isBelowPopup ? view->getViewID() : ++m_lastId);
}

void PopupViewController::bringBack(PopupBaseView* view, int id) {
    bool isFull = view->getInFlag();
    if (isFull) showTitle(view->hudTitle());
    view->setUseAnimation(false);
    // Must be read before enterAs changes m_currentId. A view that returns as 2 while popup 5 is
    // open gets -1 and lies behind it, where its later addChild would otherwise put it in front of
    // its equals.
    view->setLocalZ(id < m_currentId ? -1 : 0);
    enterAs(id, view, isFull ? SceneController::FullViewLevel : SceneController::PopupLevel);
}

void PopupViewController::leaveView(PopupBaseView* view) {
    View kept = view;
    // First, because the end of a slide can change which view is current, and the choice below
    // depends on that.
    finishSlide();
    if (getCurrentPopupView() == view) goBackPopupView();
    else removePopupView(view);
}

void PopupViewController::leaveWithAllBelow(PopupBaseView* view) {
    auto above = m_open;
    std::erase_if(above, [number = view->getViewID()](auto& entry) { return entry.first <= number; });
    // Taken out of m_open so that closeAll does not reach them. With 3, 5 and 7 open and 5
    // leaving, 3 and 5 close together with the history, and 7 stays.
    for (auto& [id, kept] : above) m_open.erase(id);
    replaceAll([&] {
        // Put back inside the callback, before replaceAll comes to release the sheets; closeAll
        // has set the current id to -1, so it is found anew.
        m_open.merge(above);
        takeNewest();
    });
}

PopupBaseView* PopupViewController::getPopupView(int id) const { return findObjectIn(m_open, id); }

void PopupViewController::releaseSheets() const {
    // Waiting and kept views count as well: the constructor of PopupBaseView has asked for sheets
    // 2 and 3 for them, and they will need these when shown.
    if (!m_open.empty() || !m_history.empty() || !m_kept.empty() || !m_queue.empty()) return;
    for (int sheet = 2; sheet <= 9; ++sheet) CCLoadSprite::doResourceByNewUIIndex(sheet, false);
    for (int sheet : {5, 6, 7, 8, 9, 10, 11, 100, 101, 105, 200, 206, 500, 502, 504, 1000})
        CCLoadSprite::doResourceByCommonIndex(sheet, false);
}

void PopupViewController::removeAllFlyHints() { HintQueue::shared().clear(); }

// Nothing in the game calls these.

static HudTitle titleFromApp(const PopupBaseView& view) {
    // The cast yields null for other kinds of view, so those keep their own title.
    bool isPlain = view.hudTitle() == HudTitle::Crystals || dynamic_cast<const VipDetailView*>(&view);
    return isPlain ? HudTitle::Plain : view.hudTitle();
}

int PopupViewController::addPopupFromAndroidInView(PopupBaseView* view, bool atTop) {
    if (!view) return -1;
    finishSlide();
    putCurrentAside();
    showTitle(titleFromApp(*view));
    int id = enterFullView(view, atTop);
    postponeQuestPrompt();
    return id;
}

bool PopupViewController::addPopFlyHint(FlyHint* hint) { return HintQueue::shared().add(hint); }
void PopupViewController::removePopFlyHint() { HintQueue::shared().showNext(); }
