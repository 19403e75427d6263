#pragma once

#include "engine/layout/Layout.h"
#include "game/base/CCSafeObject.h"

class AllianceInfo;

/// "(RVN) Ravens of the North", or the name alone where there is no tag.
std::string allianceNameLine(const AllianceInfo& alliance);
/// "12/50"
std::string membersText(const AllianceInfo& alliance);
/// The words for an alliance's `language`, which may be empty.
std::string allianceLanguageText(const std::string& language);

/// The parts of a layout that show an alliance at a glance, as "AllianceFacts" has them.
struct AllianceFacts {
    void bind(engine::LayoutBinder& layout);
    void show(const AllianceInfo& alliance);

    CCSafeObject<engine::Node> flag;
    CCSafeObject<engine::Label> name, leader, members, power, language;
};
