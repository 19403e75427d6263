#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks how many of an item the player uses or gives away.
class ToolNumSelectView : public PopupBaseView {
public:
    enum Mode : int {
        Use = 0,
        Gift = 1,
        GoldPack = 10,  // to buy some of a pack, which its product id names; nothing in the game asks for that
    };

    /// Null for an item of which the player has none.
    static ToolNumSelectView* create(int itemId, Mode mode = Use);
    bool init(int itemId, Mode mode);
    void goBack() override { closeSelf(); }

protected:
    int count() const { return int(m_slider->getCount()); }

    // Only the choice of packs, which nothing opens, does these in ways of its own.
    virtual int maximum() const;
    virtual void showSubject();
    /// Does what the player has chosen the count for. Says whether something has begun.
    virtual bool act();

    int m_itemId = 0;
    CCSafeObject<CountSlider> m_slider;
    CCSafeObject<engine::Node> m_icon;
    CCSafeObject<engine::Label> m_infoLabel;
    CCSafeObject<engine::ControlButton> m_useBtn;

private:
    static ToolNumSelectView* createForPacks(int productId);

    void bindLayout(engine::LayoutBinder& layout) override;
    void askForUse();
    void showMaximum();
    void onUseClick();

    Mode m_mode = Use;
    CCSafeObject<engine::Node> m_touchNode, m_barNode;
    CCSafeObject<engine::Label> m_numMaxText, m_name, m_description;
};
