#pragma once

#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"

/// Covers the screen while a new version of the app is downloaded, and shows how far that is.
class DownLoadInterface : public engine::Layer {
public:
    /// As `WaitInterface::show`. It is seen from the first news of the download on.
    static DownLoadInterface* show(engine::Node* parent, engine::Vec2 centre, engine::Size size, int maskOpacity);
    bool init(engine::Vec2 centre, engine::Size size, int maskOpacity);
    void remove() { removeFromParent(); }

private:
    void showProgress(float);

    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Label> m_percent;
};
