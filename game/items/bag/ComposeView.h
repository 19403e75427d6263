#pragma once

#include "game/base/CCSafeObject.h"
#include "game/items/ItemTerms.h"
#include "game/ui/popups/PopupBaseView.h"

/// Puts pieces together into the item that they are pieces of.
class ComposeView : public PopupBaseView {
public:
    static ComposeView* create(int itemId) { return engine::makeInitialised<ComposeView>(itemId); }
    bool init(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Where a piece stands across the panel, from its middle.
    float placeOf(size_t slot) const;
    /// Shows the pieces, and how many whole items the player has.
    void UpdateNumShow();
    void showPiece(size_t slot);
    void onFuseClick();
    /// Plays how the pieces become whole.
    void successCall();
    /// Lets each piece flash.
    void AnimationPart();
    /// Lets the whole item flash.
    void AnimationCom();
    void ParticalShow();

    int m_itemId = 0, m_targetId = 0;
    std::vector<NeededPiece> m_pieces;
    Sheets m_sheets{Sheet::common(11), Sheet::common(100)};
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Label> m_target, m_targetdes, m_numTxt;
    CCSafeObject<engine::Node> m_toCompose, m_materialposNode, m_effects;
};
