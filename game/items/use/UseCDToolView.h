#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/items/BuyAndUse.h"
#include "game/items/ItemOffers.h"

/// Items that shorten a wait. The view closes when the wait is over. Each kind of wait has a class of its own, which knows how
/// long it lasts, which items serve, and what using one does.
class UseCDToolView : public ItemOffers {
public:
    /// What is waited for. Any other number is the id of a queue.
    enum Kind {
        March = -1,  // the key is its uuid

        // Nothing in the game opens these, nor the wait of a queue.
        PlainList = -2,     // no wait; the key is the kind of the special items that are listed
        Training = 100000,  // of a general
    };

    /// When a wait has begun and when it ends, on the game clock.
    struct Times {
        double start, end;
    };

    /// Times are given for the arrival at a rally; a march has its own.
    static UseCDToolView* create(const std::string& key, int kind, std::optional<Times> givenTimes = {});

    /// The first row's button, whatever the name.
    engine::Node* getGuideNode(std::string_view name);

    void onClickUseBtn(int itemId) override;
    void onClickBuyBtn(int itemId) override;

protected:
    bool init();
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Makes the list, and keeps it right while the view is open.
    void listItems();

    // In seconds
    virtual int64_t getTotalTime() const = 0;
    virtual int64_t getTimeLeft() const = 0;
    /// The items that serve, of those that the player has or can buy.
    virtual std::vector<int> speedUps() const = 0;
    /// Uses an item that the player has. Says whether it came to that.
    virtual bool onUseTool(int itemId) = 0;

    // Only kinds that nothing opens do these in ways of their own.
    virtual void onWaitOver();
    virtual void showRows(const std::vector<int>& items) { showItems(items); }
    virtual ItemPurpose purposeOf(int itemId);

private:
    static UseCDToolView* createOtherKind(const std::string& key, int kind);

    /// Shows the time left, each second.
    void onEnterFrame();
    /// Lists the speed-ups at hand.
    void refreashData();
    void showAdvice();

    int64_t m_totalTime = 0;
    int64_t m_longestShort = 0;  // the most seconds of a listed item that does not end the wait
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Label> m_timeLabel;
};
