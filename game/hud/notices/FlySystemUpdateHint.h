#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Action.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

class FlyRollingText;

/// Nothing asks for `Alliance`, which is dropped while other news roll.
enum class FlyHintType : int {
    ServerStop = 0,  // counts down to it
    Kingdom = 1,     // tells of wars, offices and the like
    Tip = 2,
    Chat = 3,  // the call of a horn, in a channel of its own
    Alliance = 4,
};

/// Lets news roll across the top of the screen, if their turn comes within so many seconds.
void announce(std::string_view text, FlyHintType type, int seconds, std::string_view icon = {});
/// Announces what is still to come, worded for the seconds that are left when its turn comes.
void announceComing(int64_t seconds, FlyHintType type, const std::function<std::string(int64_t secondsLeft)>& text);

/// A banner at the upper edge on which a text passes by: news of the server, of the kingdom, or a tip.
class FlySystemUpdateHint : public CCAniNode {
public:
    /// `until` is the moment that a countdown leads to, in server milliseconds. While Java's chat is in front, it is told the
    /// text, too.
    static FlySystemUpdateHint* create(double until, bool rollsAtOnce, std::string_view text, FlyHintType type,
                                       std::string_view icon);
    /// The same without a word to Java.
    static FlySystemUpdateHint* createLocal(double until, bool rollsAtOnce, std::string_view text, FlyHintType type,
                                            std::string_view icon);
    /// A tip that passes by once.
    static FlySystemUpdateHint* createLocal(std::string_view text) { return createLocal(0, true, text, FlyHintType::Tip, {}); }
    bool init(double until, bool rollsAtOnce, std::string_view text, FlyHintType type, std::string_view icon);

    /// For how many seconds no other notice takes the banner's place: while its text rolls, and a moment more.
    float getRollTime() const { return m_rollTime + 0.6f; }

    // Nothing in the game calls these.
    /// Leads to the middle of the kingdom, or opens the chat, if the touch has ended on the banner.
    void onTouchEnded(engine::Touch* touch);

protected:
    void onEnter() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void loop(float);
    void rollText();
    FlyRollingText* newLine() const;
    std::string countdownText() const;
    void removeSelf() { removeFromParent(); }

    CCSafeObject<engine::Node> m_container, m_clickArea, m_shakeSp;
    FlyHintType m_type = FlyHintType::Tip;
    std::string m_tip, m_icon;
    int64_t m_endTime = 0;  // that a countdown leads to, as the server's Unix time
    bool m_rollsAtOnce = false;
    float m_rollTime = 0;
};
