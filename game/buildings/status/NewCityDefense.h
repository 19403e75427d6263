#pragma once

#include "game/buildings/status/CityStatusView.h"

/// What is left of the city's defence, with a repair for nothing and an end of the fire for gold.
class NewCityDefense : public CityStatusView {
public:
    static NewCityDefense* create(std::string_view title) { return engine::makeInitialised<NewCityDefense>(title); }
    bool init(std::string_view title);
    HudTitle hudTitle() const override { return HudTitle::Goods; }

private:
    void showStatus() override;
};
