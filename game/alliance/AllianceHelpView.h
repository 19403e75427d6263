/*
 * Declares the screen that lists the alliance's calls for help. It keeps one list of records,
 * which replies, news and the player's own clicks change, and from which the rows and the button
 * for helping all are drawn.
 */
#pragma once

#include "game/alliance/AllianceHelp.h"
#include "game/alliance/joining/MembersOnlyView.h"
#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"

/// The allies who ask for help with their work, below the player's own calls.
class AllianceHelpView : public MembersOnlyView {
public:
    static AllianceHelpView* create() { return engine::makeInitialised<AllianceHelpView>(); }
    bool init();

    void help(const std::string& helpId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchHelps();
    void updateData(NetResult* result);
    void addOneHelp(const engine::Dictionary& call);
    void removeOneHelp(engine::Object* ended);
    void updateHelpData(const engine::Dictionary& progress);
    // Puts the record in its place without drawing it, so that a whole reply can be added before
    // one `showHelps`.
    void add(const AllianceHelp& help);
    void showHelps();

    void onClickHellpAll();
    void onHelpBtnClick();

    Sheets m_sheets{Sheet::common(8)};
    // Own calls come before those of allies; `add` keeps this order.
    std::vector<AllianceHelp> m_helps;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_fireNode1, m_fireNode2;
    CCSafeObject<engine::Label> m_tipTxt;
    CCSafeObject<engine::ControlButton> m_helpAll;
};
