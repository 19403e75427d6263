#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/popups/ModelLayer.h"

#include <functional>
#include <string_view>

/// What the HUD shows around a full view: its title and which of its bars.
enum class HudTitle : int {
    Plain = 0,
    Building = 1,  // no title text
    AchievementDone = 2,
    Mail = 3,
    Goods = 4,
    Kingdom = 5,
    WishingPool = 6,
    Merchant = 7,
    Lottery = 8,
    Achievements = 9,
    Crystals = 10,
    BareWorld = 999,
};

/// Base of every popup and full view: the dimmed layer behind it, its touches, and how it comes and goes. A screen is a short
/// class over a layout:
///
///     class CityDefenseView : public PopupBaseView {
///     public:
///         static CityDefenseView* create(int buildingKey) { return engine::makeInitialised<CityDefenseView>(buildingKey); }
///         bool init(int buildingKey);  // begins with: if (!setLayout("CityDefenseView")) return false;
///     private:
///         void bindLayout(engine::LayoutBinder& layout) override;
///     };
///
///     openFullView(CityDefenseView::create(key));
class PopupBaseView : public CCAniNode {
public:
    PopupBaseView();
    ~PopupBaseView() override;

    /// Closes the view. That is how views close themselves.
    void closeSelf();
    /// Closes the view with a sound, at a tap on its own button for it.
    void closeWithSound();
    /// Lets a tap that lies outside of the panel close the view. One that closes in a way of its own names its method for it.
    template <class Handler = void (PopupBaseView::*)()>
    void closeOnTapOutside(engine::Node* panel, Handler close = &PopupBaseView::closeSelf) {
        onTapOutside(panel, functionOf(this, close));
    }
    /// Does what the HUD's way back does while this view is in front. Views that close in a way of their own say how.
    virtual void goBack();

    // The dimmed layer. Without one, nothing happens.
    void setModelLayerTouchCallback(std::function<void(engine::Touch*)> onTap);
    void setModelLayerOpacity(int opacity);
    void setModelLayerTouchPriority(int priority);
    void setModelLayerPosition(engine::Vec2 position);
    void removeModelLayer();

    /// Names a full view in the HUD, whenever the view is shown.
    void setTitleName(std::string_view title);

    /// False while the view grows into place: nothing may point at its parts yet.
    bool isAniComplete() const { return m_aniComplete; }
    /// Whether the view was opened from the list of system mails, where closing it leads back.
    bool getIsSystemMail() const { return m_isSystemMail; }
    void setIsSystemMail(bool isSystemMail) { m_isSystemMail = isSystemMail; }

    virtual HudTitle hudTitle() const { return HudTitle::Plain; }

    /// Whether the view tells of a new level: the player hears that before all else.
    virtual bool isLevelUp() const { return false; }

    // For the popup controller, which alone opens and closes views.
    /// Whether the view is a full view, not a popup above others.
    bool getInFlag() const { return m_inFlag; }
    void setInFlag(bool isFullView) { m_inFlag = isFullView; }
    int getViewID() const { return m_viewId; }
    void setViewID(int id) { m_viewId = id; }
    /// Grows from a point when it opens, and shrinks back to it when it closes.
    void setUseAnimation(bool grows) { m_useAnimation = grows; }
    /// Slides in from the right.
    void setOpenAnimation(bool slides) { m_openAnimation = slides; }
    bool getOpenAnimation() const { return m_openAnimation; }
    /// Plays the opening: from a point, or from the middle of the window for (-1, -1).
    void addToLayer(int x, int y);
    /// Plays the closing and takes the view off the screen; delayed, another screen has time to cover it.
    void removeFromLayer(bool delayed = false);
    /// Slides in from the left, as when what covered it slides away.
    void setReturnPlayAnim();

    // Nothing in the game calls these.
    void setModelLayerDisplay(bool visible);
    void setModelLayerColor(engine::Color3 color);
    void setModelLayerContentSize(engine::Size size);
    // Windows are taller than the design: by how much, and what fills them below the HUD's title
    static float getExtendHeight();
    static float getBGHeight();
    static void changeBGHeight(engine::Node* node);
    static void changeBGMaxHeight(engine::Node* node);
    /// Slides a little to the left and off the screen, ready to come back.
    void PlayCloseAnim();
    /// Slides out to the right.
    void setReturnCloseAnim();
    // For views that others close on their own terms: an id of their choice, and what to do then
    int getCloseId() const { return m_closeId; }
    void setCloseId(int id) { m_closeId = id; }
    virtual void doWhenClose() {}

protected:
    // The view's own touches. One that it takes, by answering true, reaches nothing behind it.
    virtual bool onTouchBegan(engine::Touch* touch) { return false; }
    virtual void onTouchMoved(engine::Touch* touch) {}
    virtual void onTouchEnded(engine::Touch* touch) {}
    virtual void onTouchCancelled(engine::Touch* touch) {}

private:
    void onTapOutside(engine::Node* panel, std::function<void()> close);
    void grow();
    void comeToRest();
    void coverButtons();
    void leave();

    CCSafeObject<CCModelLayerColor> m_modelLayer;
    int m_modelOpacity = 200;
    engine::Vec2 m_openPoint;
    int m_viewId = 0;
    int m_closeId = 0;
    bool m_inFlag = false;
    bool m_useAnimation = false;
    bool m_openAnimation = false;
    bool m_aniComplete = true;
    bool m_isSystemMail = false;
};
