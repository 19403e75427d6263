#pragma once

#include "engine/base/Callback.h"
#include "engine/widgets/Label.h"
#include "game/common/prices/Needs.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string>
#include <string_view>
#include <vector>

/// Offers to buy what is missing for gold, and then to go on. It follows what the player has: should it cost more when he agrees,
/// he is asked again. A tap on one of the goods leads to advice on how to get more.
///
///     openPopup(ConfirmDialogView::create([this] { return missing(); }, onBuy));
class ConfirmDialogView : public PopupBaseView {
public:
    /// Tells what is missing at present, for as long as the dialog is open. What this function needs must live that long: the
    /// dialog keeps only the target of `onBuy` alive.
    using Missing = std::function<Shortage()>;

    /// The usual text and button title stand where none are given.
    static ConfirmDialogView* create(Missing missing, engine::Callback* onBuy, std::string_view text = {},
                                     std::string_view buttonTitle = {});
    bool init(Missing missing, engine::Callback* onBuy, std::string_view text, std::string_view buttonTitle);

protected:
    virtual void keyPressedBtnOk();
    virtual void keyPressedBtnCancel();
    bool onTouchBegan(engine::Touch* touch) override { return goodsAt(touch); }
    void buy();

private:
    struct Entry {
        std::string picture;
        int amount;
        int advice;  // a `PromoteInfoView::Topic`
        CCSafeObject<engine::Sprite> icon;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onTouchEnded(engine::Touch* touch) override;
    const Entry* goodsAt(const engine::Touch* touch) const;
    void showMissing();
    void showGoods(const MissingGoods& goods);

    Missing m_missing;
    std::optional<QuotedPrice> m_price;
    std::optional<MissingGoods> m_shown;
    std::vector<Entry> m_goods;
    CCSafeObject<engine::Callback> m_onBuy;
    CCSafeObject<engine::Node> m_bg, m_resNode;
    CCSafeObject<engine::Label> m_tipTxt, m_btnTxt, m_useGoldTxt;
};
