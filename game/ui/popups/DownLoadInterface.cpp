/*
 * Shows the progress of a download by asking the device for it twice a second. Each change of the
 * percentage begins a new wait of 60 seconds; when that runs out, or the app returns to the front,
 * end runs the callback. The overlay doesn't take itself away: that is left to its owner, through
 * remove.
 */
#include "game/ui/popups/DownLoadInterface.h"

#include "game/app/News.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Observing.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

DownLoadInterface* DownLoadInterface::show(Node* parent, Vec2 centre, Size size, int maskOpacity) {
    auto* overlay = parent ? makeInitialised<DownLoadInterface>(centre, size, maskOpacity) : nullptr;
    if (overlay) parent->addChild(overlay);
    return overlay;
}

bool DownLoadInterface::init(Vec2 centre, Size size, int maskOpacity) {
    auto* layout = CCCommonUtils::createNode("logo_ui_002.csb");
    m_bar = layout ? layout->find<ProgressBar>("logo_jindutiao") : nullptr;
    m_percent = layout ? layout->find<Label>("percent") : nullptr;
    if (!expect(m_bar && m_percent, "a bar and its percentage in the download's layout")) return false;
    // Added before the layout, so that the bar is drawn in front of the mask.
    if (maskOpacity >= 0) addChild(createTouchMask(centre, size, maskOpacity));
    addChild(layout);
    setVisible(false);
    schedule(&DownLoadInterface::showProgress, 0.5f);
    awaitProgress();
    observe(this, News::appReturned, [this] { end(); });
    return true;
}

void DownLoadInterface::awaitProgress() {
    constexpr float longestPause = 60;
    scheduleOnce(&DownLoadInterface::end, longestPause);
}

void DownLoadInterface::end(float) {
    // Emptying m_onEnd first means that only the first of several causes runs the callback. The
    // local variable keeps it alive meanwhile, even if it removes this overlay.
    if (CCSafeObject<Callback> onEnd = std::exchange(m_onEnd, nullptr)) onEnd->run();
}

void DownLoadInterface::showProgress(float) {
    float percent = CCDevice::getDownLoadPercent() * 100;
    // Must be compared before setPercent, as the bar itself holds the last value. A step from 42.1
    // to 42.4 also counts as news, though the label shows 42% for both.
    if (percent != m_bar->getPercent()) awaitProgress();
    m_bar->setPercent(percent);
    m_percent->setString(fmt::format("{}%", int(percent)));
    setVisible(true);
}
