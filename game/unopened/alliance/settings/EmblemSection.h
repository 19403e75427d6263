/*
 * Declares a section for the alliance's settings that is complete once constructed from the names
 * of emblems.
 */
#pragma once

#include "game/alliance/settings/SettingEditor.h"
#include "game/base/CCSafeObject.h"

/// Emblems in frames below the alliance's own.
class EmblemSection : public SettingEditor {
public:
    explicit EmblemSection(const std::vector<std::string>& emblems);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_oldFlagNode, m_flagList;
};
