#pragma once

#include "engine/base/Geometry.h"
#include "game/base/CCSafeObject.h"

#include <functional>
#include <map>
#include <vector>

class FlyHint;
class PopupBaseView;

/// Opens and closes every popup and full view.
///
/// A popup lies above whatever is open. A full view takes the place of the one before, which waits in the go-back history until
/// the player goes back, and so do the popups that have led to it. Each opening gives the view a new number, its id.
class PopupViewController : public engine::Object {
public:
    static PopupViewController* getInstance();

    /// Opens a popup and returns its id, or -1 for no view. An animated one grows from where the player last touched the screen.
    int addPopupView(PopupBaseView* view, bool animated = false, bool centred = true);
    /// Opens a full view, normally at the window's upper edge. Returns its id or -1.
    int addPopupInView(PopupBaseView* view, bool atTop = true);
    /// Opens a full view that slides in while the one before slides away. Returns its id, or -1, also while another one slides.
    int addPopupInViewWithAnim(PopupBaseView* view, bool atTop = true);

    /// Closes a view. `tellsScene` announces a changed scene when it was the last; `toMailList` leads back to the system mails.
    void removePopupView(PopupBaseView* view, bool tellsScene = true, bool toMailList = false);
    void removeLastPopupView();
    void removeLastSystemMailPopupView();
    /// Closes everything and forgets where to go back to.
    void removeAllPopupView();
    /// Closes everything, then lets `openNext` open the next view: it comes before the views that wait.
    void replaceAll(const std::function<void()>& openNext);
    /// Closes the popups, then lets `openNext` open the next view: the full views below them stay, and the way back leads there.
    void replacePopups(const std::function<void()>& openNext);
    /// Puts the popups aside while `openNext` opens a full view: the way back leads to them.
    void coverPopups(const std::function<void()>& openNext);
    /// Closes a view whose errand is done, wherever it lies by then; see ViewOpening.h.
    void leaveView(PopupBaseView* view);
    /// Closes a view with all that has led to it. What has come up above it meanwhile stays.
    void leaveWithAllBelow(PopupBaseView* view);
    /// Closes the current view and brings back the full view before it. Returns its id, or -1 when there is none or it slides in.
    int goBackPopupView();

    // A replay takes the place of the scene, and the player comes back from it to the views that have led him there.
    void keepAll();
    void bringBackKept();
    void forgetKept();

    // News, which nobody has asked for, wait for their moment: nothing else is open, and the player neither watches a battle, nor
    // follows the tutorial, nor is on his way to another scene (PopupViewControllerNews.cpp).
    /// Keeps a view until that moment; level-ups come first. While nothing is open the view is dropped, unless forced.
    void pushPop(PopupBaseView* view, bool force = false);
    /// Opens the next view that waits, if its moment has come. The controller also does so by itself.
    void showPushPop();
    bool hasWaitingViews() const { return !m_queue.empty(); }
    /// Forgets the views that wait: they tell of a player who leaves.
    void forgetWaitingViews();

    /// An open view by its id, or null.
    PopupBaseView* getPopupView(int id) const;
    /// The view that was opened last, or null.
    PopupBaseView* getCurrentPopupView() const { return getPopupView(m_currentId); }
    /// The view that was put aside last, or null: the way back from a full view leads there.
    PopupBaseView* getFormerView() const { return m_history.empty() ? nullptr : m_history.rbegin()->second.get(); }
    int getCurrViewCount() const { return int(m_open.size()); }
    int getGoBackViewCount() const { return int(m_history.size()); }

    // The hint banners, see `HintQueue`
    void removeAllFlyHints();

    /// Where the player last lifted a finger.
    engine::Vec2 getTouchPoint() const { return m_touchPoint; }

    // Nothing in the game calls these.
    /// Opens a full view that one of the app's own screens leads to: nobody is told of it.
    int addPopupFromAndroidInView(PopupBaseView* view, bool atTop = true);
    /// Moves the current full view a little to the left, as when another slides over it. It stays open.
    void addGoBackViewFromAndroidWithAnim(bool animated);
    bool addPopFlyHint(FlyHint* hint);
    void removePopFlyHint();
    void setTouchPos(engine::Vec2 point) { m_touchPoint = point; }

private:
    using View = CCSafeObject<PopupBaseView>;

    PopupViewController();
    int enter(PopupBaseView* view, int level);
    void enterAs(int id, PopupBaseView* view, int level);
    void bringBack(PopupBaseView* view, int id);
    void bringBackNewest();
    int enterFullView(PopupBaseView* view, bool atTop);
    /// False when nothing was open.
    bool closeAll();
    void putAside(PopupBaseView* view);
    void putCurrentAside();
    void slideCurrentAside();
    void slideBack(PopupBaseView* current, PopupBaseView* returning);
    void slide(PopupBaseView* view, float seconds, engine::Vec2 way, std::function<void()> arrive);
    /// Ends the slide that is under way, if any, as if its time were up.
    void finishSlide(float = 0);
    bool isSliding() const { return m_arrive != nullptr; }
    void takeNewest();
    void awaitMoment(float);
    void releaseSheets() const;
    void doResourceClear(float);

    std::map<int, View> m_open;     // by id
    std::map<int, View> m_history;  // what waits behind full views, by the id it had
    std::map<int, View> m_kept;     // while the player watches a replay
    std::vector<View> m_queue;
    int m_currentId = -1;
    int m_lastId = 0;
    std::function<void()> m_arrive;  // what ends the slide that is under way
    engine::Vec2 m_touchPoint;
};

inline PopupViewController& popups() { return *PopupViewController::getInstance(); }
