#pragma once

#include "game/quests/QuestCommands.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks the player to rate the game: now, later or never.
class EvaluationView : public PopupBaseView {
public:
    static EvaluationView* create() { return engine::makeInitialised<EvaluationView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onNeverClick();
    void onLaterClick() { closeSelf(); }
    void onRateClick();

    CCSafeObject<engine::NineSlice> m_touchNode;
};

/// Leads to a page where the player can praise the game, and tells the server, which rewards that.
class PraiseTaskView : public PopupBaseView {
public:
    bool init(FSTaskCommand::Praise praise);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onGoClick();

    FSTaskCommand::Praise m_praise = FSTaskCommand::Rating;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_titleLabel, m_infoLabel;
};

struct FiveStarTaskView {
    static PraiseTaskView* create() { return engine::makeInitialised<PraiseTaskView>(FSTaskCommand::Rating); }
};

struct FacebookLikeView {
    static PraiseTaskView* create() { return engine::makeInitialised<PraiseTaskView>(FSTaskCommand::Like); }
};
