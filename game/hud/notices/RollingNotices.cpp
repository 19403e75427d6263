#include "game/hud/notices/RollingNotices.h"

#include "engine/scene/Actions.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/Observing.h"
#include "game/base/text/Strings.h"
#include "game/base/WindowSize.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/notices/LocalHintController.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/scripts/LuaController.h"
#include "game/scripts/ScriptPackage.h"
#include "game/ui/News.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr float touchHeight = 80;
constexpr int64_t atOnce = INT64_MAX, nevermore = -1;  // in place of a reminder's seconds

bool isLoggingIn() { return isInScene(SceneController::Loading); }

bool isRallyMark(const Dictionary& notice) { return notice.text("tag") == "alliance_mark"; }

/// Whether the player sees the scene, and no view that waits is about to come back.
bool isSceneFree() { return !isAnyViewOpen() && popups().getGoBackViewCount() == 0; }

int64_t secondsUntilEnd(const RollingNotices::SystemNotice& notice) { return int64_t(notice.countDown / 1000) - unixTime(); }

}  // namespace

std::string RollingNotices::SystemNotice::text() const { return countdownText ? countdownText(secondsUntilEnd(*this)) : tip; }

bool RollingNotices::SystemNotice::isPast() const { return type != FlyHintType::Chat && secondsUntilEnd(*this) < 0; }

RollingNotices::RollingNotices(LuaController& scripts)
    : m_scripts(scripts),
      m_top{.tag = LuaController::TopChannel, .belowTop = 210},
      m_player{.tag = LuaController::PlayerChannel, .belowTop = 260} {
    observe(this, News::viewOpened, &RollingNotices::ChatNoticeInView);
    observe(this, News::viewClosed, &RollingNotices::ChatNoticeInSceen);
    observe(this, News::sceneEntered, &RollingNotices::onSceneChange);
    everySecond(this, &RollingNotices::tellOfServerStop);
}

RollingNotices::~RollingNotices() { clearAll(); }

void RollingNotices::addChatNotice(const ChatNotice& notice) {
    if (!notice || !chat().getIsNoticeOpen() || GuideController::share()->isInTutorial()) return;
    if (m_top.isShowing() && replaceWaitingMarks(notice)) return;
    if (m_top.isShowing() || ChatServiceVantor::isChatShowing) m_top.waiting.push_back(notice);
    else createChatNotice(notice, m_top);
}

/// Replaces the rally marks that wait by the newest, which alone is of any use. Returns whether there were any.
bool RollingNotices::replaceWaitingMarks(const ChatNotice& notice) {
    if (!isRallyMark(*notice)) return false;
    bool isReplaced = false;
    for (auto& waiting : m_top.waiting) {
        auto* older = std::get_if<ChatNotice>(&waiting);
        if (!older || !isRallyMark(**older)) continue;
        (*older)->set("msg", notice->text("msg"));
        isReplaced = true;
    }
    return isReplaced;
}

void RollingNotices::addSystemUpdate(const SystemNotice& notice) {
    if (notice.type == FlyHintType::ServerStop) {
        bool isKnown = m_serverStop && m_serverStop->countDown == notice.countDown;  // fresh data tell of it again
        if (!isKnown) m_tellOfStopAt = atOnce;
        m_serverStop = notice;
        return tellOfServerStop();
    }
    if (GuideController::share()->isInTutorial()) return;
    auto& channel = notice.type == FlyHintType::Chat ? m_player : m_top;
    if (!channel.isShowing()) {
        createChatNotice(notice, channel);
    } else if (notice.type != FlyHintType::Alliance && !isOldNews(notice, channel)) {
        channel.waiting.push_back(notice);
    }
}

/// Tells that the servers will stop, as soon as the player is in the game and through his tutorial, and later reminds him.
void RollingNotices::tellOfServerStop() {
    constexpr int64_t reminders[] = {900, 600, 300, 60};
    if (!m_serverStop || isLoggingIn() || GuideController::share()->isInTutorial()) return;
    int64_t left = secondsUntilEnd(*m_serverStop);
    if (left > m_tellOfStopAt || m_tellOfStopAt == nevermore) return;

    bool isNews = m_tellOfStopAt == atOnce;
    auto* next = std::ranges::find_if(reminders, [left](int64_t reminder) { return reminder < left; });
    m_tellOfStopAt = next == std::end(reminders) ? nevermore : *next;
    m_top.waiting.push_front(*m_serverStop);
    if (isNews || !m_top.isShowing()) showNext(m_top);
}

/// Whether the same news wait already. Who comes back to a game that has slept hears of much at once, but of each thing only
/// once. Each call of a horn has been paid for, and is heard.
bool RollingNotices::isOldNews(const SystemNotice& notice, const Channel& channel) {
    return notice.type != FlyHintType::Chat && std::ranges::any_of(channel.waiting, [&](auto& waiting) {
               auto* system = std::get_if<SystemNotice>(&waiting);
               return system && system->text() == notice.text();
           });
}

void RollingNotices::clearChatNotice() { m_top.remove(); }

void RollingNotices::clearAll() {
    forgetServerStop();
    m_top.remove();
    m_player.remove();
}

void RollingNotices::closeChatNotice() {
    for (auto* channel : {&m_top, &m_player}) {
        if (channel->waiting.empty()) channel->vacate();
        else if (channel->container) channel->container->removeAllChildren();
    }
}

Node* RollingNotices::containerOf(Channel& channel) {
    auto* level = scenes().getCurrentLayerByLevel(SceneController::TutorialLevel);
    if (!channel.container || channel.container->getParent() != level) {
        channel.vacate();
        channel.container = Node::create();
        level->addChild(channel.container, 0, channel.tag);
        showSceneNotice(isSceneFree());
    }
    return channel.container;
}

bool RollingNotices::createChatNotice(const Notice& notice, Channel& channel) {
    if (isLoggingIn()) return false;
    auto seconds = std::visit([&](auto& kind) { return draw(kind, channel); }, notice);
    if (!seconds) return false;
    logDebug("chat_notice_play_time [{:f}]", *seconds);
    channel.container->runAction(
        actions::sequence({actions::delay(*seconds), actions::call([this, &channel] { showNext(channel); })}));
    return true;
}

std::optional<float> RollingNotices::draw(const SystemNotice& notice, Channel& channel) {
    if (notice.isPast()) return std::nullopt;
    auto* banner = FlySystemUpdateHint::create(notice.countDown, notice.rollsAtOnce, notice.text(), notice.type, notice.icon);
    if (!banner) return std::nullopt;
    if (&channel == &m_top) localHints().postpone();
    takeOver(channel)->addChild(banner, 0, channel.tag);
    showSceneNotice(isSceneFree());
    return banner->getRollTime();
}

std::optional<float> RollingNotices::draw(const ChatNotice& notice, Channel& channel) {
    if (!m_scripts.package().hasNoticeLayout()) return std::nullopt;
    auto* touchLayer = CCModelLayer::create();
    touchLayer->setContentSize({windowSize().width, touchHeight});
    touchLayer->setTouchPriority(0);
    takeOver(channel)->addChild(touchLayer, 0, channel.touchLayerTag());

    auto* texts = LuaController::textsOf(*notice);
    texts->set("msg", CCCommonUtils::replaceString(texts->text("msg"), "\n", "  "));
    auto* results = m_scripts.call("addChatNotice", texts, ScriptPackage::getLuaPath(), chat().getNoticeShowTime());
    showSceneNotice(isSceneFree());
    return 2 * std::max(0.f, float(results->number(0)));  // it rolls twice
}

/// Takes away what the channel still has: a tip, or the timer of a banner that has left early, which would cut the new notice
/// short.
Node* RollingNotices::takeOver(Channel& channel) {
    channel.vacate();
    return containerOf(channel);
}

void RollingNotices::showNext(Channel& channel) {
    channel.vacate();
    while (!channel.waiting.empty()) {
        auto notice = std::move(channel.waiting.front());
        channel.waiting.pop_front();
        if (createChatNotice(notice, channel)) return;
    }
    showSceneNotice(isSceneFree());
}

void RollingNotices::showSceneNotice(bool inScene) {
    auto [width, height] = windowSize();
    for (auto* channel : {&m_top, &m_player}) {
        if (!channel->container) continue;
        channel->container->setPositionY(inScene ? liftOf(*channel) : 0);
        auto* sceneLook = channel->container->getChildByTag(channel->tag);
        auto* popupLook = channel->container->getChildByTag(channel->popupLookTag());
        auto* touchLayer = channel->container->getChildByTag(channel->touchLayerTag());
        if (sceneLook && !popupLook)
            sceneLook->setPosition(inScene ? Vec2{width / 2, height - channel->belowTop} : placeOnTitle(*channel));
        if (!sceneLook || !popupLook || !touchLayer) continue;
        sceneLook->setVisible(inScene);
        popupLook->setVisible(!inScene);
        touchLayer->setPosition((inScene ? sceneLook : popupLook)->getPosition());
    }
}

void RollingNotices::ChatNoticeInSceen() {
    if (isSceneFree()) showSceneNotice(true);
}

void RollingNotices::onSceneChange() {
    lift(0);  // the HUD, if the scene has one, tells anew what is in the way
    tellOfServerStop();
    if (!isLoggingIn() && !m_top.isShowing() && !GuideController::share()->isInTutorial()) showNext(m_top);
}

void RollingNotices::keepBelowMarches(float end) {
    constexpr float highestNotice = 170;     // below the window's upper edge
    float lowest = windowSize().height / 2;  // a list that fills the window leaves no room below
    lift(-std::clamp(end - highestNotice, 0.f, lowest));
}

void RollingNotices::keepAboveMenu() {
    constexpr float ontoCoordinates = 93;
    lift(ontoCoordinates);
}

void RollingNotices::lift(float height) {
    m_lift = height;
    showSceneNotice(isSceneFree());
}

/// How far a channel's container moves while no view is open. Above a menu is room for one line only.
float RollingNotices::liftOf(const Channel& channel) const {
    bool isAboveMenu = m_lift > 0;
    return isAboveMenu ? m_lift + channel.belowTop - m_top.belowTop + shareOfLine(channel) : m_lift;
}

/// The place of the news over an open view: on its title, beside the way back, for nothing there is tapped meanwhile.
Vec2 RollingNotices::placeOnTitle(const Channel& channel) const {
    constexpr Vec2 title{304, 45};
    return {title.x, windowSize().height - title.y + shareOfLine(channel)};
}

/// How far a channel's news stand above the middle of a line for both channels: they share its height when both have some.
float RollingNotices::shareOfLine(const Channel& channel) const {
    constexpr float halfLine = 22;
    if (!m_top.isShowing() || !m_player.isShowing()) return 0;
    return &channel == &m_top ? halfLine : -halfLine;
}

void RollingNotices::Channel::vacate() const {
    if (!container) return;
    container->removeAllChildren();
    container->stopAllActions();
}

void RollingNotices::Channel::remove() {
    vacate();
    if (auto gone = std::exchange(container, nullptr)) gone->removeFromParent();
    waiting.clear();
}
