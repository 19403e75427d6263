#pragma once

#include "engine/widgets/ControlButton.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/marches/MarchTarget.h"
#include "game/world/model/WorldCityInfo.h"

#include <vector>

/// What a button of a tile's menu does. It chooses the icon.
enum class TileButtonState : int {
    None = -1,
    MoveCity = 0,
    Occupy = 1,  // or gather
    Profile = 2,
    Scout = 3,
    Attack = 4,
    ViewTroops = 5,
    Recall = 6,
    Rally = 7,
    EnterCity = 8,
    Reinforce = 9,
    Details = 11,
    AttackMonster = 12,
    SpeedUpMarch = 15,
    RecallMarch = 16,
    WarList = 17,
    Instructions = 18,
    PutOutFire = 19,
    Build = 20,  // a village, or an alliance's building with soldiers
    Appoint = 21,
    ItemStatus = 22,
    TroopDetails = 23,
    InviteTeleport = 24,
    Garrison = 26,
    Repair = 27,
    PlaceAllianceBuilding = 28,
    GatherSuperMine = 29,
    SpeedUpDig = 30,
    Store = 31,
    Withdraw = 32,
    TerritoryEffects = 33,
    RallyPoint = 34,
    AllianceOrder = 35,
    Mark = 36,
    Artifact = 38,
    Tax = 40,
    Banners = 41,
    Signature = 42,
    Notice = 43,
    Fish = 44,
    DigTreasure = 45,
};

/// What the ring menus and the dialogs about a tile share: the tile, and buttons that are counted from 1.
class TilePanel : public PopupBaseView {
public:
    /// The world's record while it has one, else the tile as it was when the panel opened. Don't keep the reference.
    WorldCityInfo& tile();
    const WorldCityInfo& tile() const { return const_cast<TilePanel*>(this)->tile(); }  // which changes nothing
    int getTileIndex() const { return m_tile.cityIndex; }
    /// What is shown: the orders that are given here are about that.
    const MarchTarget& target() const { return m_target; }

    int getButtonCount() const { return int(m_buttons.size()); }
    /// Null and `None` for a button that there is not.
    engine::ControlButton* getButton(int number) const;
    engine::ControlButton* getButtonByState(TileButtonState state) const;
    TileButtonState getButtonState(int number) const;
    TileButtonState getButtonState(const engine::Object* button) const { return getButtonState(numberOf(button)); }
    virtual void setButtonState(int number, TileButtonState state);
    void setButtonState(const engine::Object* button, TileButtonState state) { setButtonState(numberOf(button), state); }
    /// Sets what a button does. The handler is a method or a lambda; it takes nothing, or the sender and the event.
    template <class Handler>
    void setButtonCallback(int number, Handler handler) {
        auto function = functionOf(this, handler);
        if constexpr (std::invocable<decltype(function)>)
            bindButton(number, [=](engine::Object*, engine::ControlEvent) { function(); });
        else bindButton(number, function);
    }

    virtual void closeThis() = 0;
    /// The dialog that makes a bookmark of the tile.
    virtual PopupBaseView* getFavoriteView();
    void keyPressedBtnFavorite();

protected:
    explicit TilePanel(const WorldCityInfo& tile) : m_tile(tile), m_target(tile) {}
    /// Directs further orders at what stands there now. Called when the panel has been filled again.
    void takeNewTarget() { m_target = MarchTarget(tile()); }

    struct Button {
        CCSafeObject<engine::ControlButton> control;
        TileButtonState state = TileButtonState::None;
    };
    std::vector<Button> m_buttons;

private:
    int numberOf(const engine::Object* button) const;
    void bindButton(int number, engine::Control::Handler handler);

    WorldCityInfo m_tile;
    MarchTarget m_target;
};
