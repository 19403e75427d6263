/*
 * Sends posts through the one notification center that observers register with.
 */
#include "game/base/News.h"

#include "game/base/CCSafeNotificationCenter.h"

void post(NewsName news, engine::Object* object) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news, object);
}
