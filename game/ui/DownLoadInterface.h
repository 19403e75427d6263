#pragma once

#include "engine/scene/Scene.h"

/// Covers the screen while a new version of the app is downloaded, and shows how far that is.
class DownLoadInterface : public engine::Layer {
public:
    static DownLoadInterface* show(engine::Node* parent, engine::Vec2 centre, engine::Size size, int maskOpacity);
    void remove();
};
