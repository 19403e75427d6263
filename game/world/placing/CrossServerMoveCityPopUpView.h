#pragma once

#include "game/world/placing/MoveCityPopUpView.h"

/// Lets a young player choose a place for his city in the kingdom that he looks at.
class CrossServerMoveCityPopUpView : public MoveCityPopUpView {
public:
    static CrossServerMoveCityPopUpView* create(std::optional<engine::Vec2> start = {}) {
        return engine::makeInitialised<CrossServerMoveCityPopUpView>(start);
    }
    bool init(std::optional<engine::Vec2> start);

private:
    void onMoveCityClick() override;
    void doWhenHasItem(const CityMoveOrder& order) override;
    std::string questionOfPrice() const override;
    void doWhenUseMoney() override;
    void leaveKingdom(const CityMoveOrder& order);
};

/// Tells what leaving a kingdom means. `News::leavingKingdomConfirmed` says that the player still wants to.
class CrossServerAlertPopUpView : public PopupBaseView {
public:
    static CrossServerAlertPopUpView* create() { return engine::makeInitialised<CrossServerAlertPopUpView>(); }
    bool init() { return setLayout("crossserveralert") != nullptr; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickOKBtn();
};
