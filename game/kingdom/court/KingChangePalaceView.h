#pragma once

#include "engine/widgets/PageView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The king leafs through the looks that his palace can have, and chooses one.
class KingChangePalaceView : public PopupBaseView {
public:
    static KingChangePalaceView* create(const std::string& palace) {
        return engine::makeInitialised<KingChangePalaceView>(palace);
    }
    bool init(const std::string& palace);
    ~KingChangePalaceView() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    std::string shownPalace() const;
    void setButtonState();
    /// Asks whether to build the palace.
    void onResetPicClick();
    void build();

    Sheets m_sheets{Sheet::common(302)};
    std::string m_palace;
    bool m_hasBuilt = false;  // whether the king has built; he may once
    CCSafeObject<engine::PageView> m_scrollContainer;
    CCSafeObject<engine::Label> m_pageText;
    CCSafeObject<engine::ControlButton> m_resetPicBtn;
};
