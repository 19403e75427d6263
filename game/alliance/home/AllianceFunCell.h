#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/ui/lists/ListRows.h"

#include <array>

/// A row of the alliance's home: one thing that its members do together, with a badge while something waits there.
class AllianceFunCell : public ListRow {
public:
    enum Function { War, Territory, Donation, Help, Shop, Research, Rankings, Announcement };
    static constexpr std::array all{War, Territory, Donation, Help, Shop, Research, Rankings, Announcement};

    AllianceFunCell();
    /// Shows the button of a function. `other` is null for the player's own alliance.
    void setData(Function function, AllianceInfo* other);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void updateNum();
    bool isOwn() const;

    Function m_function = War;
    CCSafeObject<AllianceInfo> m_other;
    CCSafeObject<engine::Node> m_iconNode, m_helpNumNode;
    CCSafeObject<engine::Label> m_nameTxt, m_nameTxt2, m_helpNumTxt;
};
