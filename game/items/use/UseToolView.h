#pragma once

#include "game/items/BuyAndUse.h"
#include "game/items/ItemOffers.h"

/// The items that pay for one action, which is carried out with the one that the player uses.
class UseToolView : public ItemOffers {
public:
    /// `kind` names the action, and some need a parameter: "city.move" ("point"), "march.cancel" and "march.cancel.rally"
    /// ("marchId"), "change.nickName" ("nickName"), "change.pic" ("pic"), "use.mate.box", "use.vip", "use.vip.activity",
    /// "lottery.buy1" and "lottery.buy2". Null for any other.
    static UseToolView* create(std::string_view kind, engine::Dictionary* params = nullptr, std::string_view titleKey = {}) {
        return engine::makeInitialised<UseToolView>(kind, params, titleKey);
    }
    bool init(std::string_view kind, engine::Dictionary* params, std::string_view titleKey);

    void onClickUseBtn(int itemId) override { onUseTool(itemId); }
    void onClickBuyBtn(int itemId) override;

private:
    enum Purpose { MoveCity, Recall, RecallRally, Rename, Portrait, MaterialBox, VipPoints, VipTime, Chips, Diamonds };
    static const std::map<std::string_view, Purpose> purposes;  // by their kinds

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { refreashData(); }
    void onExit() override;

    std::string ownTitle() const;
    std::vector<int> items() const;
    std::string note() const;
    bool isByNumber() const { return m_purpose == VipPoints || m_purpose == Chips || m_purpose == Diamonds; }
    void refreashData();
    void onTimer();

    bool isRecall() const { return m_purpose == Recall || m_purpose == RecallRally; }
    /// Whether there are still troops on their way out to call back. Tells the player if not, and leaves.
    bool checkRecall();
    void onSecond(float) { checkRecall(); }

    void onUseTool(int itemId);
    void pay(int itemId);
    ItemPurpose purposeOf(int itemId);
    void askHowMany(int itemId);
    void onYes1(int itemId, int count);

    Purpose m_purpose = MoveCity;
    CCSafeObject<engine::Dictionary> m_params;
    CCSafeObject<engine::Label> m_numTTF;
};
