#pragma once

#include "game/world/tiles/TilePanel.h"

/// Base of the dialogs about a tile. A tap outside of `m_tileBg` closes them.
///
/// One with a layout of its own begins with `init(false)`, and binds its panel to `m_tileBg`.
class BaseTileInfo : public TilePanel {
public:
    explicit BaseTileInfo(const WorldCityInfo& tile) : TilePanel(tile) {}
    bool init(bool loadLayout);

    void closeThis() override;
    float getBgHeight() const { return m_tileBg ? m_tileBg->getContentSize().height : 0; }

    // Nothing in the game calls these.
    /// Makes buttons in rows of two, and the panel as much longer. The last of an odd number stands alone above the others.
    void setButtonCount(int count, bool wideLast = false);
    void setButtonName(int number, std::string_view text);

protected:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_subNode, m_buttonNode;
    CCSafeObject<engine::NineSlice> m_tileBg;
    CCSafeObject<engine::Label> m_title;

private:
    float m_addedHeight = 0;  // for the rows of buttons
};
