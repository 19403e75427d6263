#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/items/BuyAndUse.h"
#include "game/items/ItemOffers.h"

class QueueInfo;

/// Items that shorten a wait. All views close when the wait is over.
class UseCDToolView : public ItemOffers {
public:
    /// What is waited for, unless it is a queue: that is named by its id.
    enum Kind {
        March = -1,         // the key is its uuid
        PlainList = -2,     // no wait; the key is the kind of the special items that are listed
        Training = 100000,  // of a general
    };

    /// When a wait has begun and when it ends, on the game clock.
    struct Times {
        double start, end;
    };

    /// Times are given for the arrival at a rally; a march has its own.
    static UseCDToolView* create(const std::string& key, int kind, std::optional<Times> givenTimes = {}) {
        return engine::makeInitialised<UseCDToolView>(key, kind, givenTimes);
    }
    bool init(const std::string& key, int kind, std::optional<Times> givenTimes);

    /// The first row's button, whatever the name.
    engine::Node* getGuideNode(std::string_view name);

    void onClickUseBtn(int itemId) override;
    void onClickBuyBtn(int itemId) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    QueueInfo* queue() const;
    int64_t getTotalTime() const;
    int64_t getTimeLeft() const;
    void onEnterFrame();
    void refreashData();
    std::vector<int> speedUps() const;
    void onArrivalChanged(const engine::Dictionary& news);
    void showAdvice();

    ItemPurpose purposeOf(int itemId);
    bool onUseTool(int itemId);
    bool speedUpQueue(int itemId);

    std::string m_key;
    int m_kind = 0;
    std::optional<Times> m_givenTimes;
    int64_t m_totalTime = 0;
    int64_t m_longestShort = 0;  // the most seconds of a listed item that does not end the wait
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Node> m_progressBarNode, m_adviceBtn;
    CCSafeObject<engine::Label> m_timeLabel;
};
