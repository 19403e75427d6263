#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/model/MonsterType.h"
#include "game/world/model/WorldCityInfo.h"

/// Base of the popups about a monster on a tile: its picture, a line about it, and what it drops.
class MonsterPopUp : public PopupBaseView {
protected:
    bool init(const WorldCityInfo& tile, std::string_view layout);
    void bindLayout(engine::LayoutBinder& layout) override;

    MonsterType monster() const { return MonsterType(m_tile.monster.id); }
    /// The world's record, while that is still of this monster.
    WorldCityInfo* storedTile() const;
    /// Whether the map shows something else on the tile by now. The popup says so then, and has no fight to offer.
    bool showIfGone();
    /// When the map shows something else on the tile by now, the player is told and the popup closes.
    bool closeIfGone();

    WorldCityInfo m_tile;                                // as it was when the popup opened
    std::vector<CCSafeObject<engine::Node>> m_keepOpen;  // a tap anywhere else closes the popup
    CCSafeObject<engine::ControlButton> m_btn;
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_nameAndLvText, m_descriptionText;

private:
    struct RewardCell {
        CCSafeObject<engine::Node> picture;
        CCSafeObject<engine::Label> name;
    };

    void showRewards();

    Sheets m_sheets{Sheet::common(200), Sheet::common(206)};
    CCSafeObject<engine::Label> m_text;
    std::array<RewardCell, 4> m_rewards;
    bool m_isGone = false;  // for good: its like may come in its place
};
