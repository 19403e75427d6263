#pragma once

#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/Prices.h"
#include "game/legacy/buildings/ActionRing.h"

/// The ring of a building that can be upgraded: that or a speed-up for gold, its details, its own features, and an item.
class BuildingRing : public ActionRing {
public:
    void onShow(int buildKey);
    /// The button for "up", "detail", "cd", "soldier", "science" or "forge". Until the next press every button acts as that one.
    engine::Node* getGuideNode(std::string_view key);

protected:
    enum Number : int { Upgrade = 1, Details, Feature, SecondFeature, Item };

    explicit BuildingRing(const BuildingGround& ground);

    /// Fills the buttons of the building's own features, and returns their numbers.
    virtual std::vector<int> showFeatures() = 0;
    /// The numbers of the buttons to show, from left to right.
    virtual std::vector<int> buttonOrder(bool offersItem) const;
    /// The item to offer for an idle building; 0 for none.
    virtual int idleItem() const { return 0; }
    virtual bool hasLowName() const { return false; }
    virtual bool waitsForFadeIn() const { return false; }
    virtual void refreshFeatures() {}
    virtual void openUpgrade() = 0;
    virtual void openDetails() = 0;
    virtual void useFeature(int number) = 0;
    virtual void useIdleItem(int itemId) {}

    const FunBuildInfo& building() const { return m_ground.building(m_buildKey); }
    int type() const { return FunBuildController::typeOfKey(m_buildKey); }
    bool isBeingChanged() const { return building().state != BuildingState::Idle; }
    bool isWorking() const { return isBeingChanged() || m_queueId; }
    /// Tells the tutorial of this type's button, such as "up".
    void tellGuideOf(std::string_view action) const;

    const BuildingGround& m_ground;
    std::vector<int> m_features;

private:
    void onButton(int number) override;
    void onShowInfo();
    void onUpdateToolBtn();
    int getSPDTypeByBuildingState() const;
    void onEnterFrame();
    int secondsLeft() const;
    WorkPrice kindOfPrice() const;
    int goldToFinishNow() const { return goldToFinish(secondsLeft(), kindOfPrice()); }
    void showPrice();
    void offerSpeedUp();
    void onCostGoldBack();
    void useItem();

    std::optional<int> m_queueId;
    int m_toolItemId = 0;
    int m_guidedButton = 0;
};
