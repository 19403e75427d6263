#pragma once

#include "engine/input/Touch.h"
#include "game/base/CCSafeObject.h"
#include "game/base/News.h"
#include "game/legacy/News.h"
#include "game/ui/layout/CCAniNode.h"

/// The bubble over somebody in the old city who talks. It follows the picture with which it was asked for.
class TalkNoticeCell : public CCAniNode {
public:
    enum Kind : int {
        Gossip = 0,        // five lines, each once
        KingdomFight = 1,  // one line, that comes and goes
    };

    /// Null for other kinds.
    static TalkNoticeCell* create(int kind) { return engine::makeInitialised<TalkNoticeCell>(kind); }
    bool init(int kind);
    /// The news by which a speaker asks for a bubble.
    static NewsName requestOf(int kind) { return kind == KingdomFight ? News::fightGossipWanted : News::gossipWanted; }

    bool onTouchBegan(const engine::Touch* touch) const;
    void onTouchEnded(const engine::Touch*) { onClickThis(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void update(float) override;

    void onShow(engine::Node* speaker);
    void onHide(float);
    void onRemove(engine::Node& speaker);
    void onClickThis();
    void showText(const std::string& text);

    int m_talkKind = Gossip;
    size_t m_nextTalk = 0;
    CCSafeObject<engine::Node> m_target;
    CCSafeObject<engine::NineSlice> m_bg9Spr;
    CCSafeObject<engine::Node> m_touchNode;
    CCSafeObject<engine::Label> m_msgLabel;
};
