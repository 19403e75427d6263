#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Countries by the number of thrones that are held under their banner.
class WorldBannerRankView : public PopupBaseView {
public:
    static WorldBannerRankView* create() { return engine::makeInitialised<WorldBannerRankView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_infoList;
};
