#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A wall of medals. On his own the player chooses which to wear.
class MedalNewNode : public CCAniNode {
public:
    enum Mode : int { Own = 0, Other = 1 };

    static MedalNewNode* create(Mode mode, engine::Size room) { return engine::make<MedalNewNode>(mode, room); }
    MedalNewNode(Mode mode, engine::Size room);

    Mode mode() const { return m_mode; }
    bool isChosen(const std::string& medalId) const;
    void choose(const std::string& medalId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { reloadData(); }
    void reloadData();

    Mode m_mode;
    Sheets m_sheets{Sheet::common(310), Sheet::common(503)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listNode;
};

/// The medals of the player who is being looked at.
class MedalNewView : public PopupBaseView {
public:
    static MedalNewView* create() { return engine::makeInitialised<MedalNewView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_listNode;
};
