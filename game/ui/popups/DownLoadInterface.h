#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/sheets/Sheets.h"

/// Covers the screen while a new version of the app is downloaded, and shows how far that is. Java tells of no failure, nor of an
/// installer that was cancelled: the download counts as ended when nothing more is heard of it, or the player returns.
class DownLoadInterface : public engine::Layer {
public:
    /// The cover is seen from the first news of the download on. A negative opacity leaves touches alone. Null without a parent.
    static DownLoadInterface* show(engine::Node* parent, engine::Vec2 centre, engine::Size size, int maskOpacity);
    bool init(engine::Vec2 centre, engine::Size size, int maskOpacity);
    void remove() { removeFromParent(); }
    void setEndCallback(engine::Callback* callback) { m_onEnd = callback; }

private:
    void showProgress(float);
    void awaitProgress();
    void end(float = 0);

    Sheets m_sheets{Sheet::newUI(0)};
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Label> m_percent;
    CCSafeObject<engine::Callback> m_onEnd;
};
