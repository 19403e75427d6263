#pragma once

#include "engine/draw/text/Label.h"
#include "engine/widgets/ControlButton.h"
#include "game/ui/popups/PopupBaseView.h"

#include <optional>

class ToolInfo;

/// How every shop asks before it buys or sells: one article, how many of it, and whether the player can pay.
///
/// The shop sends its request in the yes callback. The dialog waits as long as that is under way, and stays open unless the shop
/// then posts "buy.confirm.ok" or "buy.confirm.ok.without.tween". With the object that the callback was given, these reach only
/// its own dialog: the player may have left that one, and be asked about another article.
class StoreBuyConfirmDialog : public PopupBaseView {
public:
    /// A price kind. Those up to `Resource::Crystal` are resources, and higher ones are items.
    static constexpr int alliancePoints = -1;

    /// The icon comes from `start`, in the window, and has no frame for colour -1. `countBadge` is what one article holds.
    static StoreBuyConfirmDialog* show(std::string_view icon, std::string_view name, std::string_view description, int unitPrice,
                                       int colour, engine::Callback* yesCallback, engine::Vec2 start, int priceKind,
                                       int64_t countBadge = 0, bool buyMode = true);
    /// An item for gold, as many of it as the player can pay.
    static StoreBuyConfirmDialog* showForGold(const ToolInfo& item, int unitPrice, engine::Callback* yesCallback,
                                              engine::Vec2 start);
    /// The chosen count in what the yes callback is given.
    static int countIn(const engine::Object* given);

    /// Lets the player choose a count; without this it is 1.
    void showSliderBar(int maximum);
    /// Where the bought article flies to: the middle of something in the window, and its size.
    void setEffNodeRect(engine::Rect target);
    /// Runs once, however the dialog closes.
    void setCloseCallback(engine::Callback* callback) { m_closeCallback = callback; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;

    void showArticle(std::string_view icon, std::string_view description, int colour, int64_t countBadge);
    void showTerms();
    void showCost();
    void flyIn(engine::Vec2 start);

    int64_t total() const { return int64_t(m_unitPrice) * m_count; }
    bool canPay() const;
    void tellShortage();

    void keyPressedBtnOk();
    void onTapBeside(const engine::Touch* touch);
    void purchase();
    void handOver();

    bool isOwn(const engine::Object* order) const;
    void onBought(engine::Object* order);
    void onBoughtPlainly(engine::Object* order);
    void celebrate();
    void burst();
    void flyAway();

    std::string m_name;
    int m_unitPrice = 0, m_priceKind = 0, m_count = 1;
    bool m_isBuying = true;
    std::optional<engine::Rect> m_target;
    CCSafeObject<engine::Callback> m_yesCallback, m_closeCallback;
    CCSafeObject<engine::Object> m_order;  // what the yes callback was given; null until then

    CCSafeObject<engine::Node> m_dialogNode, m_sprBG, m_touchNode, m_subNode, m_numNode, m_sparkNode;
    CCSafeObject<engine::Node> m_nodeIcon, m_frameNode, m_picNode, m_badge;
    CCSafeObject<engine::Node> m_costNode, m_sellNode, m_sellIcon, m_targetNode, m_sprEffect, m_sprEffect1;
    CCSafeObject<engine::Label> m_title, m_lblTitle, m_lblDesc, m_badgeText, m_costNum, m_buyText, m_sellPrice, m_lblEffect;
    CCSafeObject<engine::ControlButton> m_btnOk;
};
