#pragma once

#include "game/world/tiles/menus/TileMenu.h"

/// The menu of a resource point. Its title counts down what is left.
class ResourceTile : public TileMenu {
public:
    static ResourceTile* create(const WorldCityInfo& tile) { return makeMenu<ResourceTile>(tile); }
    using TileMenu::TileMenu;
    bool init();

    /// The button that gathers, whatever the name: the guide points there.
    engine::Node* getNodeByType(std::string_view) const { return getButtonByState(TileButtonState::Occupy); }

private:
    enum class Ground { Unclaimed, OwnAlliance, OtherAlliance };

    Ground getState() const;
    /// The marches that are on the field, as far as the game knows.
    std::set<std::string> gatherers() const;
    /// Asks how much is left, at the pace of `requestDetailAgain`.
    void askForStock();
    void updateView();
    void update(float) override;
    void onDetailCallback(const engine::Dictionary* detail) override;
    bool onClickButton(TileButtonState action) override;
    bool gather();

    Ground m_ground = Ground::Unclaimed;
    int64_t m_remaining = 0;  // when the detail came
    GatheringInfo m_gathering;
    std::optional<std::set<std::string>> m_gatherers;  // those of whom the latest detail tells; nothing without a detail
};
