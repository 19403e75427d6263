#pragma once

#include "engine/widgets/Label.h"
#include "game/models/mail/MailInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The reports that one mail gathers, newest first. They count as read as soon as they are shown.
class ReportListView : public PopupBaseView, public engine::ScrollViewDelegate {
protected:
    /// What tells one such list from another.
    struct Kind {
        int serverList;  // a `MailList`
        const char *titleKey, *picture;
        NewsName news;
    };

    bool initList(MailInfo* group, const Kind& kind);
    /// A row for each report that has come.
    virtual ListRows rowsOf(MailInfo& group) const = 0;

    CCSafeObject<ListView> m_tabView;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    /// The group as it is stored by now: a reply may have put a newer record in its place. Null once it is deleted.
    MailInfo* storedGroup() const;
    void fill();
    void refresh();
    void refreshAddList();
    void sendReloadMoreMail();

    void onDeleteClick();
    void deleteAll();
    void onAddSaveClick();

    Sheets m_sheets{Sheet::common(6), Sheet::common(11), Sheet::common(206)};
    CCSafeObject<MailInfo> m_cellInfo;
    int m_serverList = 0;
    int m_held = 0;  // how many of the reports have come
    CCSafeObject<engine::Node> m_battlePicNode, m_infoList;
    CCSafeObject<engine::Label> m_titleText;
};
