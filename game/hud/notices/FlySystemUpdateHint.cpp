/*
 * Shows a banner whose text rolls by, and hands on news for it. announce and announceComing turn a
 * delay in seconds into a moment in milliseconds. create passes the text to the Java chat if that
 * is showing, then builds the banner through createLocal and init. From onEnter on, loop runs each
 * second: it starts the text, and removes the banner once its container is empty, a countdown has
 * passed or the loading scene is shown.
 */
#include "game/hud/notices/FlySystemUpdateHint.h"

#include "engine/scene/Actions.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/News.h"
#include "game/hud/notices/RollingNotices.h"
#include "game/hud/parts/HudChat.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"
#include "game/scripts/LuaController.h"
#include "game/texts/Dialogs.h"
#include "game/ui/hints/FlyRollingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// Leads to the throne, for which kingdoms fight.
void visitMiddleOfKingdom() {
    int throne = world().getIndexIn(ownKingdom(), WorldGeometry::thronePoint);
    if (WorldMapView::instance()) openWorldTile(throne);
    else goToWorldTile(throne);
}

}  // namespace

void announce(std::string_view text, FlyHintType type, int seconds, std::string_view icon) {
    double until = double(unixTime() + seconds) * 1000;
    if (!text.empty()) CCCommonUtils::flySystemUpdateHint(until, true, text, type, icon);
}

void announceComing(int64_t seconds, FlyHintType type, const std::function<std::string(int64_t)>& text) {
    double moment = double(unixTime() + seconds) * 1000;
    scripts().notices().addSystemUpdate({.countDown = moment, .rollsAtOnce = true, .type = type, .countdownText = text});
}

FlySystemUpdateHint* FlySystemUpdateHint::create(double until, bool rollsAtOnce, std::string_view text, FlyHintType type,
                                                 std::string_view icon) {
    if (ChatServiceVantor::isChatShowing && type != FlyHintType::Alliance) {
        // The moment comes in milliseconds, but the chat is given the seconds that are left: a
        // moment 30 seconds ahead becomes 30.
        auto secondsLeft = double(int64_t(until / 1000) - unixTime());
        ChatServiceVantor::flySystemUpdateHint(secondsLeft, type == FlyHintType::ServerStop, rollsAtOnce, text, icon);
    }
    return createLocal(until, rollsAtOnce, text, type, icon);
}

FlySystemUpdateHint* FlySystemUpdateHint::createLocal(double until, bool rollsAtOnce, std::string_view text, FlyHintType type,
                                                      std::string_view icon) {
    return makeInitialised<FlySystemUpdateHint>(until, rollsAtOnce, text, type, icon);
}

bool FlySystemUpdateHint::init(double until, bool rollsAtOnce, std::string_view text, FlyHintType type, std::string_view icon) {
    CCLoadSprite::doResourceByCommonIndex(1, true);
    if (!setLayout("FlySystemUpdateHint")) return false;
    m_type = type;
    m_tip = text;
    m_icon = icon;
    m_endTime = int64_t(until / 1000);
    m_rollsAtOnce = rollsAtOnce || type == FlyHintType::ServerStop;
    if (type == FlyHintType::Kingdom && icon.empty()) m_tip += "          " + m_tip;  // rolls by twice
    // This line is built only to be measured and is not added to the container. newLine reads the
    // type, text, icon and end time, so these must be set before.
    m_rollTime = newLine()->getRollingTime();
    observe(News::noticeUnneeded, &FlySystemUpdateHint::removeSelf);

    bool shakes = type == FlyHintType::Alliance;
    m_shakeSp->setVisible(shakes);
    if (shakes) {
        // The two turns cancel out, so the picture ends each swing as it began. Four swings take
        // 0.8 seconds, then it rests for one.
        auto* swing = actions::sequence({actions::rotateBy(0.1f, 60), actions::rotateBy(0.1f, -60)});
        m_shakeSp->runAction(actions::repeatForever(actions::sequence({actions::repeat(swing, 4), actions::delay(1)})));
    }
    return true;
}

void FlySystemUpdateHint::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_container, m_clickArea, m_shakeSp)); }

void FlySystemUpdateHint::onEnter() {
    constexpr float atOnce = 0.01f;
    schedule(&FlySystemUpdateHint::loop, 1, Scheduler::forever, atOnce);
}

void FlySystemUpdateHint::loop(float) {
    // Only a countdown looks at the end time; a tip may carry 0, which would otherwise end it at
    // once.
    bool isOver = m_type == FlyHintType::ServerStop && m_endTime < unixTime();
    if (isInScene(SceneController::Loading) || isOver) return removeFromParent();
    // The exchange clears the flag as it reads it, so later ticks do not start the text again.
    if (std::exchange(m_rollsAtOnce, false)) rollText();
    if (m_container->getChildren().empty()) removeFromParent();
}

void FlySystemUpdateHint::rollText() {
    m_container->removeAllChildren();
    m_container->addChild(newLine());
}

FlyRollingText* FlySystemUpdateHint::newLine() const {
    constexpr float width = 320, fontSize = 24, speed = 60;
    constexpr Color3 golden{247, 227, 54};
    constexpr int passes = 1;
    bool isCountdown = m_type == FlyHintType::ServerStop;
    return FlyRollingText::create(isCountdown ? countdownText() : m_tip, width, fontSize, golden, speed, passes,
                                  isCountdown ? "" : m_icon);
}

std::string FlySystemUpdateHint::countdownText() const {
    constexpr std::string_view minutesKey = Text::maintenanceInMinutes, secondsKey = Text::maintenanceInSeconds;
    // The added second keeps the figure at 1 when the moment is now. Minutes are rounded down: 90
    // seconds ahead gives 91 and reads as 1 minute, while 58 ahead gives 59 and reads in seconds.
    auto seconds = m_endTime - unixTime() + 1;
    return seconds >= 60 ? textFor(minutesKey, std::to_string(seconds / 60)) : textFor(secondsKey, std::to_string(seconds));
}

void FlySystemUpdateHint::onTouchEnded(Touch* touch) {
    if (!isTouchInside(m_clickArea, touch)) return;
    if (m_type == FlyHintType::Kingdom) visitMiddleOfKingdom();
    if (m_type == FlyHintType::Chat) HudChat::openChat(ChatChannel::Country);
}
