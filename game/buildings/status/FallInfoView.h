#pragma once

#include "game/buildings/status/CityStatusView.h"

/// How long the city stays in an enemy's hands, with a way to him and one to other enemies.
class FallInfoView : public CityStatusView {
public:
    /// The title is for a city that has not fallen.
    static FallInfoView* create(std::string_view title) { return engine::makeInitialised<FallInfoView>(title); }
    bool init(std::string_view title);

private:
    void showStatus() override;

    std::string m_titleWhenFree;
};
