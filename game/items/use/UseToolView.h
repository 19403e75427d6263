#pragma once

#include "game/items/BuyAndUse.h"
#include "game/items/ItemOffers.h"

#include <optional>

/// The items that pay for one action, which is carried out with the one that the player uses. Each action has a class of its own.
class UseToolView : public ItemOffers {
public:
    /// `kind` names the action, and some need a parameter: "march.cancel" and "march.cancel.rally" ("marchId"), "change.pic"
    /// ("pic"), "use.vip.activity", "lottery.buy1" for chips and "lottery.buy2" for diamonds. Nothing in the game asks for the
    /// others: "city.move" ("point"), "change.nickName" ("nickName"), "use.mate.box" and "use.vip". Null for any other word.
    static UseToolView* create(std::string_view kind, engine::Dictionary* params = nullptr, std::string_view titleKey = {});
    bool init(engine::Dictionary* params, std::string_view titleKey);

    void onClickUseBtn(int itemId) override;
    void onClickBuyBtn(int itemId) override;

protected:
    /// The name of the last item, unless the action has a title.
    virtual std::string ownTitle() const;
    virtual std::vector<int> items() const = 0;
    /// A line above the items, such as how much the player has of what they bring. Without one the list takes its place.
    virtual std::optional<std::string> note() const { return std::nullopt; }
    /// Whether the action can't be carried out any more. The player is told then, and the view leaves.
    virtual bool leaveIfTooLate() { return false; }
    /// Carries the action out. The player may have left the view since he has ordered it.
    virtual void pay(int itemId) = 0;
    virtual ItemPurpose purposeOf(int itemId);
    /// The text key of what is asked together with an item's price; empty where the price on the button is enough.
    virtual std::string_view question() const { return {}; }

    CCSafeObject<engine::Dictionary> m_params;

private:
    using Maker = UseToolView* (*)(engine::Dictionary* params, std::string_view titleKey);
    static Maker makerOfOtherKind(std::string_view kind);
    template <class View>
    static UseToolView* createAs(engine::Dictionary* params, std::string_view titleKey) {
        return engine::makeInitialised<View>(params, titleKey);
    }

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { refreashData(); }
    void refreashData();
    void onTimer();

    CCSafeObject<engine::Label> m_numTTF;
};
