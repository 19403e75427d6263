#pragma once

#include "game/world/model/WorldCityInfo.h"
#include "game/world/placing/PlacementView.h"

// The overlays that put an alliance's buildings on the map. Each begins on a tile, and closes once the server has agreed.

/// A fortress, which the alliance knows by a uid.
class AllianceAreaPopupView : public PlacementView {
public:
    static AllianceAreaPopupView* create(const std::string& uid, int index) {
        return engine::makeInitialised<AllianceAreaPopupView>(uid, index);
    }
    bool init(const std::string& uid, int index);

private:
    void onConfirmBtnClick() override;
    void onCancelBtnClick() override;
    /// Orders the building.
    void doBuy();

    std::string m_uid;
};

/// An arrow tower, shown with its range and those of the others.
class QoAddTowerPopup : public PlacementView {
public:
    static QoAddTowerPopup* create(const std::string& uid, int index) {
        return engine::makeInitialised<QoAddTowerPopup>(uid, index);
    }
    bool init(const std::string& uid, int index);
    void update(float seconds) override;

private:
    void onExit() override;
    void onConfirmBtnClick() override;

    std::string m_uid;
};

/// What super mines and the warehouse share.
class StorePlacementView : public PlacementView {
protected:
    /// `look` is the row of the data table that has its pictures.
    bool initWithLook(int index, int look);
};

class SuperMinePopupView : public StorePlacementView {
public:
    static SuperMinePopupView* create(WorldResourceTypeLord resource, int index) {
        return engine::makeInitialised<SuperMinePopupView>(resource, index);
    }
    bool init(WorldResourceTypeLord resource, int index);

private:
    void onConfirmBtnClick() override;

    WorldResourceTypeLord m_resource{};
};

class WareHousePopupView : public StorePlacementView {
public:
    static WareHousePopupView* create(int index) { return engine::makeInitialised<WareHousePopupView>(index); }
    bool init(int index);

private:
    void onConfirmBtnClick() override;
};

/// A banner with a country's flag, shown with the ground that it would take.
class TerritoryBannerPopupView : public PlacementView {
public:
    static TerritoryBannerPopupView* create(int index, const std::string& flag) {
        return engine::makeInitialised<TerritoryBannerPopupView>(index, flag);
    }
    bool init(int index, const std::string& flag);

private:
    void onConfirmBtnClick() override;

    std::string m_flag;
};
