#pragma once

#include "game/alliance/commands/GroundCommands.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks where the alliance's teleport is to take the city.
class AllianceMoveCityConfirmView : public PopupBaseView {
public:
    static AllianceMoveCityConfirmView* create() { return engine::makeInitialised<AllianceMoveCityConfirmView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Seeks a place on the territory.
    void onClickTerMoveBtn();
    /// Seeks a place near the leader.
    void onClickHeadMoveBtn();
    void findPlace(AlPointFindCommand::Place place);

    CCSafeObject<engine::NineSlice> m_touchNode;
};
