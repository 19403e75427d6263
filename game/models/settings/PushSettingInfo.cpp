/*
 * Copies one notification setting from a dictionary into three plain integers.
 */
#include "game/models/settings/PushSettingInfo.h"

#include "game/models/Fields.h"

void PushSettingInfo::parse(const engine::Dictionary* data) {
    readAll(data, {{"type", type}, {"status", status}, {"audio", audio}});
}
