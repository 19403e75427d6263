#pragma once

#include "game/world/tiles/RingSlot.h"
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

    /// Has the map show the menu over its tile, unless the menu was closed meanwhile.
    void addToParent();
    void resetPos(engine::Vec2 place) { m_root->setPosition(place); }
    virtual void resetScale(float scale) { m_root->setScale(scale); }

    /// Lets a menu hide what it covers, whenever the map has drawn its tile: when the menu opens, and each time after that.
    virtual void onTileDrawn() {}
    /// False while the menu grows or shrinks.
    bool isOpened() const { return m_phase == Phase::Open; }
    bool isClosing() const { return m_phase == Phase::Closing; }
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

    void bindLayout(engine::LayoutBinder& layout) override;
    bool onTouchBegan(engine::Touch* touch) override;

    CCSafeObject<engine::Node> m_root;
    // `nodenew` and `txtnew` show what the artifact of a village yields; `m_addNode` and `m_addBtn` add a bookmark.
    CCSafeObject<engine::Node> m_iconNode, nodenew, m_nameNode, m_bgCircleNode, m_addNode, m_addBtn, m_infoBG;
    CCSafeObject<engine::Label> m_title, m_tilePoint, m_nameAndAlliance, txtnew;
    CCSafeObject<engine::Sprite> m_faveIcon;

    // Nothing in the game calls these.
    engine::Node* getNode(int number) const { return m_slots[slotIndex(number)].node(); }
    engine::Node* getBtnNode(int number) const { return m_slots[slotIndex(number)].holder(); }
    engine::Label* getNameText(int number) const { return m_slots[slotIndex(number)].label(); }

private:
    enum class Phase { Prepared, Opening, Open, Closing };

    /// The index of a slot. A number that no slot has stands for the last one.
    static size_t slotIndex(int number) { return size_t(number >= 1 && number <= slotCount ? number : slotCount) - 1; }
    /// Null for a button that there is not.
    RingSlot* slotOf(int number) { return getButton(number) ? &m_slots[slotIndex(number)] : nullptr; }
    void showCoordinates();
    void showBookmark();
    bool tellsFigure();
    void addNameLine();
    bool offersRallyMark() const;
    /// The tile to mark for the alliance, or 0 when it is marked.
    int nextRallyPoint() const;
    /// Adds the button of the rally mark, if the player may set it, and opens the menu.
    void onSetMarkBtn(int count);
    /// Sets the rally mark, or removes it.
    void onMarkLineClick();
    std::string timeline(std::string_view name) const;
    /// Notes that the menu is open, and tells the tutorial.
    void animationInFunc();

    std::array<RingSlot, slotCount> m_slots;
    int m_usedSlots = 0;
    bool m_hasRallyMark = true;  // has a button for it, if the player may use that
    Phase m_phase = Phase::Prepared;
};
