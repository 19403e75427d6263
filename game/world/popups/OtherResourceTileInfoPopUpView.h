/*
 * Declares a popup for the defenders of a tile; init gets the tile by reference and the class
 * keeps no member for it.
 */
#pragma once

#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// Explains villages, and shows the soldiers who defend one.
class OtherResourceTileInfoPopUpView : public PopupBaseView {
public:
    static OtherResourceTileInfoPopUpView* create(const WorldCityInfo& tile) {
        return engine::makeInitialised<OtherResourceTileInfoPopUpView>(tile);
    }
    bool init(const WorldCityInfo& tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_infoNode2;
};
