#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

#include <optional>

class ToolInfo;

/// How every shop asks before it buys or sells: one article, how many of it, and whether the player can pay.
///
/// The shop sends its request in the yes callback. The dialog waits until the request is answered, and closes when the shop posts
/// `News::bought` or `News::boughtPlainly`. The shop hands on the object that the callback was given: so the news close only the
/// dialog that has asked, not one for another article that the player has opened since. When the answer is lost, the dialog
/// closes with the next fresh data, and the player sees what he has.
class StoreBuyConfirmDialog : public PopupBaseView {
public:
    static constexpr int noColour = -1;
    static constexpr int alliancePoints = -1;  // a kind of price that no shop of the game asks

    struct Article {
        std::string icon, name, description;
        int colour = noColour;  // that of the icon's frame
        int64_t holds = 0;      // so much of a resource, which a badge tells
    };
    /// The shops that the game opens take gold or crystals, and pay with wood. All else only the travelling merchant asks.
    struct Price {
        int kind;  // `alliancePoints`, or what `isItemKind` tells apart
        int each;
    };
    enum Trade { Buying, Selling };

    static Article articleOf(const ToolInfo& item);

    /// The icon comes from `start`, in the window.
    static StoreBuyConfirmDialog* show(const Article& article, Price price, engine::Callback* yesCallback, engine::Vec2 start,
                                       Trade trade = Buying);
    /// An item for gold, as many of it as the player can pay.
    static StoreBuyConfirmDialog* showForGold(const ToolInfo& item, int unitPrice, engine::Callback* yesCallback,
                                              engine::Vec2 start);
    /// The chosen count in the order, an `IntValue`, that the yes callback is given.
    static int countIn(const engine::Object* order);

    /// Lets the player choose a count; without this it is 1.
    void showSliderBar(int maximum);
    /// Sets where the bought article flies to: the middle of something in the window, and its size.
    void setEffNodeRect(engine::Rect target);

    // Nothing in the game calls these.
    /// Runs once, however the dialog closes.
    void setCloseCallback(engine::Callback* callback) { m_closeCallback = callback; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;

    void showArticle(const Article& article);
    void showTerms();
    void showCost();
    void flyIn(engine::Vec2 start);
    void flyOut();

    int64_t total() const { return int64_t(m_price.each) * m_count; }
    bool canPay() const;
    void showWayToMore();

    void keyPressedBtnOk();
    void purchase();
    void handOver();

    bool isOwn(const engine::Object* order) const;
    void onRefused() { m_order = nullptr; }
    void onFreshState();
    void onBought(engine::Object* order);
    void onBoughtPlainly(engine::Object* order);
    void celebrate();
    void burst();
    void flyAway();

    std::string m_name;
    Price m_price{};
    int m_count = 1;
    bool m_isBuying = true;
    std::optional<engine::Rect> m_target;
    CCSafeObject<engine::Callback> m_yesCallback;
    CCSafeObject<engine::Callback> m_closeCallback;  // null, for nothing calls `setCloseCallback`
    CCSafeObject<engine::Object> m_order;            // what the yes callback was given; null until then

    CCSafeObject<engine::Node> m_dialogNode, m_sprBG, m_touchNode, m_subNode, m_numNode, m_sparkNode;
    CCSafeObject<engine::Node> m_nodeIcon, m_frameNode, m_picNode, m_badge;
    CCSafeObject<engine::Node> m_costNode, m_sellNode, m_sellIcon, m_targetNode, m_sprEffect, m_sprEffect1;
    CCSafeObject<engine::Label> m_title, m_lblTitle, m_lblDesc, m_badgeText, m_costNum, m_buyText, m_sellPrice, m_lblEffect;
    CCSafeObject<engine::ControlButton> m_btnOk;
};
