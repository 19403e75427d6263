#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The applicants of the player's alliance, each to accept or to refuse.
class AllianceApplyView : public PopupBaseView {
public:
    /// Unless it is opened as the list of applications, it bears the title of the members and shows at once what is known.
    static AllianceApplyView* create(bool isApplyList = true) { return engine::makeInitialised<AllianceApplyView>(isApplyList); }
    bool init(bool isApplyList);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForApplicants();
    void refresh();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_tip;
    CCSafeObject<engine::Node> m_listContainer;
};
