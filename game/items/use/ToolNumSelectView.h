#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks how many: of an item to use or to give away, or of a gold pack to buy.
class ToolNumSelectView : public PopupBaseView {
public:
    enum Mode : int { Use = 0, Gift = 1, GoldPack = 10 };

    /// A gold pack is named by its product id. Null for an item of which the player has none.
    static ToolNumSelectView* create(int itemId, Mode mode = Use) {
        return engine::makeInitialised<ToolNumSelectView>(itemId, mode);
    }
    bool init(int itemId, Mode mode);
    void goBack() override { dismiss(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    int maximum() const;
    int count() const { return int(m_slider->getCount()); }
    std::string lastCountKey() const;
    void showSubject();
    void askForUse();
    void showMaximum();
    void onUseClick();
    bool act();
    void dismiss();

    int m_itemId = 0;
    Mode m_mode = Use;
    CCSafeObject<CountSlider> m_slider;
    CCSafeObject<engine::Node> m_touchNode, m_barNode, m_icon;
    CCSafeObject<engine::Label> m_infoLabel, m_numMaxText, m_name, m_description;
    CCSafeObject<engine::ControlButton> m_useBtn;
};
