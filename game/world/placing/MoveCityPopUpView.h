#pragma once

#include "game/world/map/CityMoves.h"
#include "game/world/placing/PlacementView.h"

#include <optional>

/// What is placed. From 1 to 6 it is a world item: its "type2", counted from 1.
enum class MoveCityType : int {
    City = 0,  // or one of the villages
    Item = 1,  // founds a village, as 2 and 3 do
    FieldItem = 4,
    LargeItem = 5,  // nothing comes of it
    ResourceFieldItem = 6,
    AllianceMonster = 7,
    AllianceBoss = 8,
};

/// Lets the player choose a place for his city, a village, an item or a boss, and pay for it.
class MoveCityPopUpView : public PlacementView {
public:
    /// An item decides the type itself. `itemId` may also be that of the skill that moves the city for win points.
    /// The thing begins at a place of the window; without one, where the player last touched the window. `village` is the number
    /// of the village that moves; 0 for the city.
    static MoveCityPopUpView* create(MoveCityType type, int itemId = 0, std::optional<engine::Vec2> start = {}, int village = 0) {
        return engine::makeInitialised<MoveCityPopUpView>(type, itemId, start, village);
    }
    bool init(MoveCityType type, int itemId, std::optional<engine::Vec2> start, int village);
    HudTitle hudTitle() const override { return HudTitle::Goods; }

    /// Names the invitation that the move follows.
    void addMailUid(const std::string& uid) { m_mailUid = uid; }
    /// Makes it a move to the alliance; see `WorldJump`.
    void setAlMoveType(int type);

protected:
    static int getFreeMoveItemId();
    int getMoveItemId() const;
    virtual void onMoveCityClick() { doClick(); }
    /// Moves there with an item, or places the item itself.
    virtual void doWhenHasItem(const CityMoveOrder& order);
    /// The question above the price, for a player who doesn't have the item.
    virtual std::string questionOfPrice() const;
    /// Moves there for gold.
    virtual void doWhenUseMoney();

    /// Asks whether to move, if one may settle there.
    void doClick();
    /// Uses the item that pays for the move, or that is to be placed.
    void useTool();
    /// Closes the view once the server has agreed: nothing is to be placed any more.
    void onPlaced();

private:
    void onExit() override;
    void onConfirmBtnClick() override { onMoveCityClick(); }
    void onLockedDrag() override;

    bool isWorldItem() const;
    bool isVillageMove() const { return m_village != 0; }
    bool isAllianceMove() const;
    Footprint footprint() const;
    std::string pictureName() const;
    int villageLevel() const;
    void showPriceLine();
    void followItems();
    bool canPayWithWinPoints() const;
    /// Whether the newcomer's teleport pays for this: it moves the city, and villages have a teleport of their own.
    bool canPayWithFreeMove() const;
    /// How many items the player has that pay for this.
    int getItemNum() const;
    /// Whether no young castle may stand there, which the player is told then.
    bool tellIfClosedToNewcomer() const;
    void confirmMove();
    void confirmCityMove();
    void confirmBuy();

    MoveCityType m_type = MoveCityType::City;
    int m_itemId = 0, m_village = 0;
    int m_alMoveType = 0;
    std::string m_mailUid;
    bool m_hasToldOfLock = false;
};
