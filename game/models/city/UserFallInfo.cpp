/*
 * Copies a reply about a fallen city into the fields. A null reply is allowed and leaves them all
 * unchanged.
 */
#include "game/models/city/UserFallInfo.h"

#include "game/models/Fields.h"

void UserFallInfo::parse(const engine::Dictionary* data) {
    if (!data) return;
    readAll(data, {{"uid", uid},
                   {"isFall", isFall},
                   {"fallUid", fallUid},
                   {"fallUpdatetime", fallUpdateTime},
                   {"fallTime", fallLastTime},
                   {"attPointId", posIndex}});
}
