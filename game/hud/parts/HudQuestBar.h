#pragma once

#include "game/hud/HudNodes.h"

class QuestInfo;

/// The quest that the player should turn to next: a tap claims its reward, or leads to where it is done.
class HudQuestBar : public engine::Object {
public:
    explicit HudQuestBar(const HudNodes& nodes);
    ~HudQuestBar() override;

    void onQuestStateUpdate();
    /// Counts the rewards that wait.
    void showBadge();
    bool isEmpty() const { return !m_quest; }

    /// Turns the icon upright and unrolls the bar behind it.
    void questIconAction();
    /// Blinks for some seconds, if the quest is one that calls for attention.
    void playQuestRect();
    void hideQuestRect();
    /// Puts off the moment at which the bar calls for attention.
    void checkShowQuestPrc();

    void onClickTarget();
    void showQuest();

private:
    void showName();
    void celebrateChange();
    void point();
    void questBGAction();
    void questBGHideAction();
    void showQuestText();

    const HudNodes& m_nodes;
    CCSafeObject<QuestInfo> m_quest;
};
