#include "game/ui/popups/SecondTapGuard.h"

#include "engine/base/Events.h"
#include "engine/input/TextInput.h"
#include "engine/widgets/ScrollEvents.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/controls/TapTargets.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

constexpr float widestHabit = 80;  // within which the second tap of a habit lands, counted from the first
constexpr float usualHabit = 35;   // within which it nearly always lands

// A triple tap is over by then, and of a series at four a second every second tap counts.
constexpr double pauseFromLanding = 0.47;
constexpr double pauseFromLifting = 0.37;  // after a long press

constexpr double longestQuestion = 30;  // the player reads it, and then decides

constexpr double glance = 0.25;  // nobody sees what has changed and taps it sooner

double now() { return Clock::shared().frameTime(); }

/// What the player looks at: the view in front, or the scene.
Node* screenInFront() {
    if (auto* view = popups().getCurrentPopupView()) return view;
    return Director::shared().getRunningScene();
}

/// Collects what can be tapped, in drawing order.
void collectTargets(Node* node, std::vector<Node*>& targets) {
    if (!node || !node->isVisible()) return;
    if (isTapTarget(node)) targets.push_back(node);
    for (auto& child : node->getChildren()) collectTargets(child, targets);
}

std::vector<Node*> targetsOn(Node* screen) {
    std::vector<Node*> targets;
    collectTargets(screen, targets);
    return targets;
}

/// What a thumb hits on purpose. Rows and panels it also hits when it misses what stands there.
bool isButtonOrTextBox(const Node* target) {
    return dynamic_cast<const Control*>(target) || dynamic_cast<const TextInputTarget*>(target);
}

Vec2 middleOf(const Node* node) {
    auto [width, height] = node->getContentSize();
    return node->toWorld({width / 2, height / 2});
}

bool hasWords(const std::string& text) {
    return std::ranges::any_of(text, [](unsigned char letter) { return std::isalpha(letter) || letter >= 0x80; });
}

/// The first words on a button or a row, in drawing order: prices have none.
std::string titleOn(const Node* target, const Node* node) {
    if (!node->isVisible()) return {};
    auto* label = dynamic_cast<const Label*>(node);
    if (label && hasWords(label->getString()) && isSeenAt(target, middleOf(label))) return label->getString();
    for (auto& child : node->getChildren())
        if (auto title = titleOn(target, child); !title.empty()) return title;
    return {};
}

bool isQuestion(const Node* screen) {
    return dynamic_cast<const YesNoDialog*>(screen) || dynamic_cast<const ConfirmDialogView*>(screen);
}

}  // namespace

SecondTapGuard& SecondTapGuard::shared() {
    static auto& guard = *new SecondTapGuard;
    return guard;
}

SecondTapGuard::SecondTapGuard() {
    takesQuickTaps = true;
    onBegan = [this](Touch* touch) {
        m_landedAt = now();
        m_hasEndedWriting = TextInput::shared().getTarget();
        touch->setQuick(isHabit(*touch));
        return true;
    };
    onEnded = [this](Touch* touch) {
        bool isSecond = touch->isQuick() || isOfOneThumb(*touch);
        touch->setQuick(isSecond && touch->isTap());
        if (touch->isTap() && !isSecond) remember(touch);
    };
    Events::shared().add(fingerHasOnlyScrolled, this,
                         [this](Object* finger) { std::erase_if(m_taps, [=](const Tap& tap) { return tap.finger == finger; }); });
}

void SecondTapGuard::prolong(double since) {
    for (auto& tap : m_taps)
        if (since < tap.end) tap.end = std::max(tap.end, now() + glance);
}

bool SecondTapGuard::isHabit(const Touch& touch) const {
    return std::ranges::any_of(m_taps, [&](const Tap& tap) {
        return now() < tap.end && tap.isNear(touch) && !tap.hasShownTargetAt(touch.getLocation());
    });
}

/// A broad thumb is taken for two fingers that land at once.
bool SecondTapGuard::isOfOneThumb(const Touch& touch) const {
    return std::ranges::any_of(m_taps, [&](const Tap& tap) { return m_landedAt < tap.lifted && tap.isNear(touch); });
}

void SecondTapGuard::remember(Touch* touch) {
    std::erase_if(m_taps, [&](const Tap& earlier) { return earlier.end <= now() || !earlier.isNear(*touch); });
    auto* screen = screenInFront();
    const Node* tapped = nullptr;
    Tap tap{touch, now(), std::max(m_landedAt + pauseFromLanding, now() + pauseFromLifting), screen};
    for (auto* target : targetsOn(screen)) {
        if (isSeenAt(target, touch->getLocation())) {
            tapped = target;  // the last one lies in front
            tap.isWellAimed |= isButtonOrTextBox(target);
        } else {
            tap.others.push_back({target, middleOf(target)});
        }
    }
    m_taps.push_back(std::move(tap));
    if (!isQuestion(screen)) m_title = tapped ? titleOn(tapped, screen) : "";
    else if (!hasTappedWithin(longestQuestion)) m_title.clear();
    m_tappedAt = now();
}

std::string SecondTapGuard::titleTapped() const {
    constexpr double longestHandling = 0.5;
    return hasTappedWithin(longestHandling) ? m_title : "";
}

/// Whether the player has tapped in these last seconds. In another run the clock has begun anew.
bool SecondTapGuard::hasTappedWithin(double seconds) const { return std::abs(now() - m_tappedAt) < seconds; }

bool SecondTapGuard::Tap::isNear(const Touch& touch) const {
    return touch.getLocation().distance(finger->getLocation()) < widestHabit;
}

bool SecondTapGuard::Tap::hasShownTargetAt(Vec2 place) const {
    constexpr float noticeable = 10;
    if (screen != screenInFront() || (isWellAimed && place.distance(finger->getLocation()) < usualHabit)) return false;
    auto targets = targetsOn(screen);
    auto found = std::find_if(targets.rbegin(), targets.rend(), [=](const Node* target) { return isSeenAt(target, place); });
    return found != targets.rend() && std::ranges::any_of(others, [target = *found](const Target& other) {
               return other.node == target && other.place.distance(middleOf(target)) < noticeable;
           });
}
