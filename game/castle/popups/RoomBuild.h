#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/PageView.h"
#include "game/buildings/BuildingOrder.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <string_view>
#include <vector>

struct NextLevelBenefits;

/// Builds at an empty place, where the player leafs through the buildings that may stand there, and upgrades what stands.
class RoomBuild : public ArcPopupBaseView {
public:
    /// A village site lies at a point of the world map. Null, and the player knows why, when there is nothing to build.
    static RoomBuild* create(int position, int villagePoint = 0) {
        return engine::makeInitialised<RoomBuild>(position, villagePoint);
    }
    bool init(int position, int villagePoint);

    /// What the tutorial points at: "build" or "imdBuild". Null for other names.
    engine::Node* getGuideNode(std::string_view name);

    void update(float seconds) override;

protected:
    void onEnter() override;
    void onExit() override;

private:
    // What may be built
    bool findBuildings();
    bool findUpgrade(int key);
    bool findConstructions();

    // What is shown
    void bindLayout(engine::LayoutBinder& layout) override;
    void showPurpose();
    void addPages();
    void turnPage(int pages);
    void showPage();
    void updateType();
    void updateInfo();
    void showStep();
    void updateNextInfo();
    void showBenefits(const NextLevelBenefits& benefits);
    void letNeedsFollow(float benefitsHeight);

    // What the player asks for
    BuildingOrder order() const;
    /// Orders the work.
    void handleDialogBuildButton();
    /// Begins the work, as confirmed.
    void onLastUp();
    void leaveUpgrade();
    void onInstantClick();
    /// Has the work done at once, for gold.
    void onOkInstantUp();
    bool isWorthSpeedUps() const;
    bool isOrdered() const;
    bool tellIfOrdered() const;
    bool start(int gold, bool atOnce);

    FunBuildInfo building() const;
    int buildingKey() const;

    int m_position = 0;
    int m_villagePoint = 0;
    bool m_isNew = false;      // nothing stands there yet
    std::vector<int> m_types;  // by page
    int m_type = 0;            // on the page that is shown
    BuildingStep m_step;

    Sheets m_sheets{Sheet::city(2)};
    CCSafeObject<engine::PageView> m_pages;
    CCSafeObject<engine::Node> m_levelBadge, m_pageBadge, m_needsPlace, m_benefitsPlace;
    CCSafeObject<ListView> m_needs, m_benefits;
    float m_needsRise = 0;  // above where the layout has them
    CCSafeObject<engine::ControlButton> m_buildButton, m_instantButton, m_previous, m_next;
    CCSafeObject<engine::Label> m_name, m_level, m_pageNumber, m_benefitsTitle, m_needsTitle, m_description, m_time, m_gold;
    CCSafeObject<engine::Label> m_buildTitle, m_instantTitle;
};
