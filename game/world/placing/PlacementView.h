#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"
#include "game/world/placing/PlacementRules.h"

/// Base of the overlays in which the player drags something over the world map to choose its place, with his finger on it or
/// beside it. The tiles under it show green or red, and the map moves along when it comes near the window's edge. A question
/// about the price lies above it: whoever says no may choose another place.
class PlacementView : public PopupBaseView {
public:
    /// The main tile of the place that is chosen now.
    engine::Vec2 getTilePoint() const { return m_tile; }
    int getTileIndex() const;
    bool isPlaceGood() const { return m_confirmBtn->isEnabled(); }

    void update(float) override { reDraw(); }

protected:
    struct Footprint {
        int side = 1;  // in tiles: 1 or 2
        PlacementRules::Rule rule = nullptr;
        bool closesOnTapOutside = true;
        bool isLocked = false;
        const char* refusal = nullptr;   // key of what is said of a bad place, if not the usual
        const char* helpText = nullptr;  // key of what a button tells while the place is bad
    };

    /// Begins at a place of the map's view, or on a tile. False without a map.
    bool initAt(engine::Vec2 viewPoint, const Footprint& footprint);
    bool initOnTile(int index, const Footprint& footprint);
    /// Adds to what is dragged: in the map's units, from the middle of the footprint.
    void addPicture(engine::Node* picture, engine::Vec2 offset = {});
    /// Shows how far the thing will reach: the outline lies on the map, below the HUD.
    void showOutline(engine::Node* outline);
    void showPrice(std::string_view icon, int64_t amount);
    void reDraw();

    void onEnter() override;
    void onExit() override;
    virtual void onConfirmBtnClick() = 0;
    virtual void onCancelBtnClick();
    /// Answers a player who pulls at a footprint that is locked.
    virtual void onLockedDrag() {}

    Footprint m_footprint;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onHelpBtnClick();

    void addBlocks();
    void placeButtons();
    /// The way that brings a place on the screen clear of the window's edges.
    engine::Vec2 getMovePoint(engine::Vec2 place) const;
    /// The way from the middle of the main tile to that of the footprint.
    engine::Vec2 toMiddle() const;

    Sheets m_sheets{Sheet::common(200), Sheet::common(206)};
    engine::Vec2 m_spot;  // what the finger drags, in the map's view; the footprint snaps to the tile there
    engine::Vec2 m_tile;
    engine::Vec2 m_dragStart;  // the spot on the screen when the finger came
    bool m_isHeld = false;     // the finger came down on the footprint, not beside it
    std::vector<CCSafeObject<engine::Sprite>> m_blocks;
    CCSafeObject<engine::Node> m_ground, m_outline, m_buttons, m_priceNode, m_priceIcon, m_helpBtn, m_refusal;
    CCSafeObject<engine::ControlButton> m_confirmBtn;
    CCSafeObject<engine::Label> m_priceLabel, m_refusalText;
};

/// Lets a picture fade and come back for ever.
void startPulsing(engine::Node* picture);
