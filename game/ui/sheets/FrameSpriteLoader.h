#pragma once

#include "engine/base/Object.h"

#include <deque>
#include <string>

/// Loads sheets one a frame, so that a new scene does not begin with a jerk. `News::sheetsLoaded` says that all are there.
class FrameSpriteLoader : public engine::Object {
public:
    static FrameSpriteLoader* getInstance();

    void addToLoadArr(std::string path) { m_waiting.push_back(std::move(path)); }
    void removeAll() { m_waiting.clear(); }
    void start();

private:
    void loadNext(float seconds);

    std::deque<std::string> m_waiting;
};
