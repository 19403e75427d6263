#pragma once

#include "game/legacy/buildings/BuildingRing.h"

/// The ring of a building of the old city. It leads to the building's own views, and boosts and empties producers.
class FunBuildBtnsView : public BuildingRing {
public:
    static FunBuildBtnsView* create() { return engine::make<FunBuildBtnsView>(); }
    FunBuildBtnsView() : BuildingRing(BuildingGround::ofCity()) {}

private:
    std::vector<int> showFeatures() override;
    std::vector<int> buttonOrder(bool offersItem) const override;
    int idleItem() const override;
    bool hasLowName() const override { return BuildingKind::isLow(type()); }
    bool waitsForFadeIn() const override { return true; }
    void refreshFeatures() override;
    void openUpgrade() override;
    void openDetails() override;
    void useFeature(int number) override;
    void useIdleItem(int itemId) override;

    bool isProducer() const { return BuildingKind::isProducer(type()); }
    int boostSecondsLeft() const;
    int boostPrice() const;
    void showBoost();
    void offerBoost();
    void yesUseIncreated();
    void boost(int itemId = 0);
};
