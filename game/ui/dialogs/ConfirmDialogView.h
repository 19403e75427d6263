#pragma once

#include "engine/base/Callback.h"
#include "engine/widgets/Label.h"
#include "game/common/prices/Needs.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string>
#include <string_view>
#include <vector>

/// Offers to buy what is missing for gold, and then to go on. A tap on one of the goods leads to advice on how to get more.
///
///     openPopup(ConfirmDialogView::create({.wood = 20, .food = 300}, 12, onBuy));
class ConfirmDialogView : public PopupBaseView {
public:
    /// The usual text and button title stand where none are given.
    static ConfirmDialogView* create(const MissingGoods& missing, int gold, engine::Callback* onBuy, std::string_view text = {},
                                     std::string_view buttonTitle = {});
    bool init(const MissingGoods& missing, int gold, engine::Callback* onBuy, std::string_view text,
              std::string_view buttonTitle);

protected:
    virtual void keyPressedBtnOk();
    virtual void keyPressedBtnCancel();
    bool onTouchBegan(engine::Touch*) override { return true; }
    void buy();

private:
    struct Entry {
        std::string picture;
        int amount;
        int advice;  // the topic of the guide
        CCSafeObject<engine::Sprite> icon;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onTouchEnded(engine::Touch* touch) override;
    void showGoods();

    std::vector<Entry> m_goods;
    CCSafeObject<engine::Callback> m_onBuy;
    CCSafeObject<engine::Node> m_bg, m_resNode;
    CCSafeObject<engine::Label> m_tipTxt, m_btnTxt, m_useGoldTxt;
};

/// The same for steel alone, answered only by its buttons, and in silence.
class ConfirmLackSilverView : public ConfirmDialogView {
public:
    static ConfirmLackSilverView* create(int steel, int gold, engine::Callback* onBuy, std::string_view text = {},
                                         std::string_view buttonTitle = {});

private:
    void keyPressedBtnOk() override { buy(); }
    void keyPressedBtnCancel() override { closeSelf(); }
    bool onTouchBegan(engine::Touch*) override { return false; }
};
