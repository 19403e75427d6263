#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

/// A country's flag in a grid from which one is chosen.
class CountryFlagCell : public ListRow {
public:
    /// The codes of all that this player may choose.
    static std::vector<std::string> countries();

    CountryFlagCell() { setLayout("CountryFlagCell"); }
    /// Shows a country's flag and name. A tap posts `news` with the code.
    void setData(const std::string& country, const std::string& chosen, const std::string& news);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    std::string m_country, m_news;
    CCSafeObject<engine::NineSlice> m_selectNode;
    CCSafeObject<engine::Node> m_head;
    CCSafeObject<engine::Label> m_name;
};
