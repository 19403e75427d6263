#pragma once

#include "game/world/tiles/menus/TileMenu.h"

/// The menu of a village or a hamlet. That of the player's own village tells what lies in its barn.
class VillageTile : public TileMenu {
public:
    static VillageTile* create(const WorldCityInfo& tile) { return makeMenu<VillageTile>(tile); }
    using TileMenu::TileMenu;
    bool init();

    /// The button that "build" names, for the guide.
    engine::Node* getNodeByType(std::string_view name) const;

private:
    enum class Holder { Nobody, Player, Ally, Stranger };

    void onTileDrawn() override { hideNameOnMap(); }
    Holder getState() const;
    bool isReinforced() const;
    /// Whether the player has lost the village since the menu was filled.
    bool isLost() const { return m_holder == Holder::Player && getState() == Holder::Nobody; }
    std::vector<Choice> choices() const;
    void updateView();
    void showYield();
    void updateSelfResources();
    void bindLayout(engine::LayoutBinder& layout) override;
    void update(float) override;
    void onDetailCallback(const engine::Dictionary* detail) override;
    bool onClickButton(TileButtonState action) override;
    bool march();

    Holder m_holder = Holder::Nobody;
    CCSafeObject<engine::Node> m_artifactIcon;
};
