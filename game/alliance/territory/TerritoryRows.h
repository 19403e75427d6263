#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

// The rows of the territory's overview: a heading for each `TerritoryKind`, and what stands below the one that is unfolded.

class AllianceTerritoryInfoCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    AllianceTerritoryInfoCell() { setLayout("AllianceTerritoryInfoCell"); }
    /// Fills the heading of a kind of building. `isReady`: nothing but rank and funds keeps the player from placing one.
    void setData(int kind, bool isUnfolded, bool isReady, bool awaitsFirstFortress);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    int m_kind = TerritoryKind::None;
    bool m_isUnfolded = false;
    CCSafeObject<engine::Label> m_titleLabel, m_tipLabel;
    CCSafeObject<engine::Sprite> m_jiantouSpr;
};

/// Two buildings of a kind. A word on fortresses stands below the last of them.
class AllianceTerritoryCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;
    static constexpr size_t slotCount = 2;

    AllianceTerritoryCell();
    void setData(const TerritoryBuildings& buildings, size_t first, int tileIndex);

private:
    struct Slot {
        void bind(engine::LayoutBinder& layout, size_t number);
        void show(AllianceTerritoryInfo* shown);
        void showLocked();
        void showFree();
        void showPlaced();
        void explainLock() const;
        /// Whether the building is a fortress: only these have a price, and add to the territory.
        bool isFortress() const { return building->type == TerritoryType::Fortress; }

        CCSafeObject<AllianceTerritoryInfo> building;
        CCSafeObject<engine::Node> node, picture, coordinatesNode, lock, placeNode, priceIcon;
        CCSafeObject<engine::Label> name, state, value, coordinates, lockLine, freeLine, price;
        CCSafeObject<engine::ControlButton> placeButton;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void OnPlaceBtnClick1();
    void OnPlaceBtnClick2();
    void place(const Slot& slot) const;

    int m_tileIndex = 0;
    std::array<Slot, slotCount> m_slots;
    CCSafeObject<engine::Node> m_note;
};

/// A picture, some words and up to two buttons.
class TerritoryCard : public ListRow {
protected:
    TerritoryCard() { setLayout("alliance_tower.csb"); }

    CCSafeObject<engine::Node> m_picture;
    CCSafeObject<engine::Label> m_count, m_name, m_description, m_limit;
    CCSafeObject<engine::ControlButton> m_placeButton, m_manageButton;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
};

class AllianceBannerCard : public TerritoryCard {
public:
    void setData(const TerritoryBuildings& banners, int tileIndex, bool isReady);
};

class AllianceBossCard : public TerritoryCard {
public:
    void setData(bool isReady);
};
