#pragma once

#include "game/ui/lists/ListView.h"

/// Ends a list of mails or reports of which the server has more.
class LoadMoreRow : public ListRow {
public:
    /// Has the last row of a list, if it is one of these, say whether letting go would load more.
    static void followPull(ListView& list);

    LoadMoreRow() { setLayout("MailLoadMore"); }
    void setData(bool isPulled = false);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Label> m_loadingLabel;
};
