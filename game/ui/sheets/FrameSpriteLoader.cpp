/*
 * Hands the queued sheet paths to the frame cache in their order, one at each call of the
 * scheduler. The call that adds the last one also ends the schedule and posts the news, as does a
 * first call that finds the queue empty.
 */
#include "game/ui/sheets/FrameSpriteLoader.h"

#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Scheduler.h"
#include "game/base/News.h"
#include "game/ui/News.h"

using namespace engine;

FrameSpriteLoader* FrameSpriteLoader::getInstance() {
    static FrameSpriteLoader loader;
    return &loader;
}

void FrameSpriteLoader::start() { Scheduler::shared().schedule(this, &FrameSpriteLoader::loadNext); }

void FrameSpriteLoader::loadNext(float) {
    if (!m_waiting.empty()) {
        FrameCache::shared().addSheet(m_waiting.front());
        m_waiting.pop_front();
    }
    if (!m_waiting.empty()) return;
    Scheduler::shared().unschedule(this, &FrameSpriteLoader::loadNext);
    post(News::sheetsLoaded);
}
