#pragma once

#include "engine/draw/Sprite.h"
#include "game/world/tiles/TilePanel.h"

#include <array>

/// Base of the menus that open as a ring of buttons over a tile.
///
///     static BlankTile* create(WorldCityInfo& tile) { return makeMenu<BlankTile>(tile); }
///     using NewBaseTileInfo::NewBaseTileInfo;
///     bool BlankTile::init() {
///         if (!NewBaseTileInfo::init()) return false;
///         setNewButtonNSC(textFor(Text::tileCamp), TileButtonState::MoveCity, &BlankTile::onMoveClick);
///         setNewButtonNSC(textFor(Text::tileLord), TileButtonState::Occupy, &BlankTile::onOccupyClick, true);
///         addToParent();
///         return true;
///     }
///
/// A menu that asks the server first declares its buttons and adds itself when the reply comes, or else calls `closeThis`.
class NewBaseTileInfo : public TilePanel {
public:
    static constexpr int slotCount = 7;

    explicit NewBaseTileInfo(const WorldCityInfo& tile) : TilePanel(tile) {}
    bool init(bool noRallyMark = false);

    static std::string iconOf(TileButtonState state);

    /// Fills the next slot. The last one opens the menu, as `finishButtons` does.
    template <class Handler>
    void setNewButtonNSC(std::string_view label, TileButtonState state, Handler handler, bool last = false) {
        setButtonName(++m_usedSlots, label);
        setButtonCallback(m_usedSlots, handler);
        setButtonState(m_usedSlots, state);
        if (last) finishButtons();
    }
    void finishButtons() { onSetMarkBtn(m_usedSlots); }
    /// Empties the slots. What is declared then appears at once.
    void resetBtnCont();
    void setButtonName(int number, std::string_view text);
    void setButtonState(int number, TileButtonState state) override;
    using TilePanel::setButtonState;
    /// Greys the icon. The button is still heard, so that its handler can say why nothing happens.
    void setButtonEnable(int number, bool enabled);

    /// Has the map show it over its tile, unless it was closed meanwhile.
    void addToParent();
    void resetPos(engine::Vec2 place) { m_root->setPosition(place); }
    virtual void resetScale(float scale) { m_root->setScale(scale); }

    /// The map has drawn the tile: when the menu opens, and whenever it does so again. Here a menu hides what it covers.
    virtual void onTileDrawn() {}
    /// False while it grows.
    bool isOpened() const { return m_isOpened; }
    bool isClosing() const { return m_isClosing; }
    void closeThis() override;
    void closeImmediately();

    // Nothing in the game calls these.
    /// Opens with so many slots, which are filled by number.
    void setButtonCount(int count);

protected:
    template <class Menu>
    static Menu* makeMenu(const WorldCityInfo& tile) {
        auto* menu = engine::make<Menu>(tile);
        return menu->init() ? menu : nullptr;
    }

    /// Shows the holder's name on a plate.
    void addNameNode();
    /// Writes the name of what stands there into the title, or above it where the title has a figure to tell.
    void showPlaceName(std::string_view name);
    engine::Node* getNode(int number) const { return slot(number).node; }
    engine::Node* getBtnNode(int number) const { return slot(number).holder; }
    engine::Label* getNameText(int number) const { return slot(number).label; }

    void bindLayout(engine::LayoutBinder& layout) override;
    bool onTouchBegan(engine::Touch* touch) override;

    CCSafeObject<engine::Node> m_root;
    CCSafeObject<engine::Node> m_iconNode, nodenew, m_nameNode, m_bgCircleNode, m_addNode, m_addBtn, m_infoBG;
    CCSafeObject<engine::Label> m_title, m_tilePoint, m_nameAndAlliance, txtnew;
    CCSafeObject<engine::Sprite> m_faveIcon;

private:
    struct Slot {
        CCSafeObject<engine::Node> node, holder;
        CCSafeObject<engine::Label> label;
    };

    const Slot& slot(int number) const { return m_slots[size_t(number >= 1 && number <= slotCount ? number : slotCount) - 1]; }
    void showCoordinates();
    void showBookmark();
    bool tellsFigure() const;
    void addNameLine();
    bool offersRallyMark() const;
    /// The tile to mark for the alliance, or 0 when it is marked.
    int nextRallyPoint() const;
    void onSetMarkBtn(int count);
    void onMarkLineClick();
    std::string timeline(std::string_view name) const;
    void animationInFunc();

    std::array<Slot, slotCount> m_slots;
    int m_usedSlots = 0;
    bool m_hasRallyMark = true;
    bool m_hasBegun = false, m_isOpened = false, m_isClosing = false;
};
