#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The skills that the lord's levels bring by themselves, as a tree.
class GeneralSkillView : public PopupBaseView {
public:
    static GeneralSkillView* create() { return engine::makeInitialised<GeneralSkillView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void choose(const std::string& skillId);

    Sheets m_sheets{Sheet::common(100), Sheet::common(5), Sheet::common(7), Sheet::common(105)};
    CCSafeObject<engine::ScrollView> m_container;
    CCSafeObject<engine::Node> m_labNode;
};
