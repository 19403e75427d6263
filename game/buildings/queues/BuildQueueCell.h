#pragma once

#include "engine/layout/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/hints/AllianceIntroTip.h"

#include <cstdint>

class QueueInfo;

/// A queue of the city on the HUD: what it builds, how far that is and how long it takes. A tap ends the work for free once that
/// is possible, leads to it before, and rents a queue anew whose time is up.
class BuildQueueCell : public engine::Node, public engine::LayoutOwner {
public:
    // The queues that have a cell, by their ids; the entry to the siege is shown as one, too
    static constexpr int firstQueue = 1101, secondQueue = 1102, villageQueue = 17003, siegeEntry = 2001;

    /// Null without its layout.
    static BuildQueueCell* create(int queueId) { return engine::makeInitialised<BuildQueueCell>(queueId); }
    bool init(int queueId);

private:
    /// `Free`: what is left of the work costs nothing. `Locked`: the queue's rent is over.
    enum class State { Unknown, Idle, Working, Free, Locked };

    /// What the cell shows of its queue, in seconds from now.
    struct Work {
        State state = State::Idle;
        int64_t remaining = 0;  // of the work
        int64_t total = 0;
        int64_t rent = 0;  // until the queue is given back
        bool operator==(const Work&) const = default;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { scheduleUpdate(); }
    void update(float) override;
    Work workNow() const;
    void show(const Work& work);
    void showState(const Work& work);
    void showPicture();
    void showRentLeft();
    /// Tells a player without VIP, shortly before the end, that VIP would have saved him the wait.
    void showIntroTip(bool wanted);

    void listenToTaps();
    void onTap();
    void offerRent();
    void goToWork(const QueueInfo& queue);
    void goToQuest();
    void flyHint();

    int m_queueId = 0;
    double m_lastHint = 0;  // map's clock
    Work m_shown{.state = State::Unknown};
    CCSafeObject<engine::LayoutAnimation> m_animation;
    CCSafeObject<engine::Node> m_iconNode, m_hammerNode, m_touchNode;
    CCSafeObject<engine::ProgressBar> m_proNode, m_freeRing;  // the second covers the first once the rest is free
    CCSafeObject<engine::Label> m_freeLabel, m_timeLabel;
    CCSafeObject<engine::Node> m_infoNode, m_info2Node;  // bubbles: the work can be ended for free, and how long the rent lasts
    CCSafeObject<engine::Label> m_hand3Label;
    CCSafeObject<AllianceIntroTip> m_introTip;
};
