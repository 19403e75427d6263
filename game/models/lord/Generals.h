/*
 * Makes a new GeneralInfo from each record of a reply's list; a list without records gives an
 * empty vector.
 */
#pragma once

#include "game/base/Lists.h"
#include "game/models/lord/GeneralInfo.h"

/// The generals that a reply lists.
inline std::vector<CCSafeObject<GeneralInfo>> generalsIn(const engine::Array* list) {
    std::vector<CCSafeObject<GeneralInfo>> generals;
    for (auto* data : recordsOf(list)) generals.emplace_back(engine::make<GeneralInfo>(data));
    return generals;
}
