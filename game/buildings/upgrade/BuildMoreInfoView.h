#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The table of what each level of a building gives, with its present level marked.
class BuildMoreInfoView : public PopupBaseView {
public:
    /// Null for a key without a building.
    static BuildMoreInfoView* create(int buildingKey) { return engine::makeInitialised<BuildMoreInfoView>(buildingKey); }
    bool init(int buildingKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void updateInfo();

    int m_buildingKey = 0;
    CCSafeObject<engine::Node> m_buildBG, m_infoList;
    CCSafeObject<engine::Label> m_titleText;
    CCSafeObject<ListView> m_list;
};
