#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/models/city/ScienceInfo.h"
#include "game/research/ScienceCell.h"
#include "game/ui/popups/PopupBaseView.h"

#include <map>

/// The research of one category as a tree, with lines from each piece to those it leads to.
class ScienceView : public PopupBaseView {
public:
    static ScienceView* create(int categoryId) { return engine::makeInitialised<ScienceView>(categoryId); }
    bool init(int categoryId);

    /// The cell of a piece of research, or null.
    engine::Node* getGuideNode(int researchId) const;

    void goBack() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void fill();
    void updateInfo();
    /// Draws the lines to what follows.
    void newAddLine(const ScienceItemInfo& research, int lastRow);
    void scrollToRunningResearch();

    Sheets m_sheets{Sheet::common(4), Sheet::common(5), Sheet::newUI(5)};
    int m_categoryId = 0;
    bool m_hasOrdered = false;                         // the player, some research of this tree
    std::map<int, CCSafeObject<ScienceCell>> m_cells;  // by research
    CCSafeObject<engine::ScrollView> m_scrollView;
    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2, m_infoList;
};
