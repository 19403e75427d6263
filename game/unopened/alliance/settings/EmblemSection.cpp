/*
 * Shows the alliance's present emblem and, below it, a grid of the emblems it is given. Everything
 * is filled in by the constructor.
 */
#include "game/unopened/alliance/settings/EmblemSection.h"

#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

class AllianceFlagCell : public ListRow {
public:
    AllianceFlagCell() { setLayout("AllianceFlagCell"); }
    // The emblem comes without its extension, which is added here.
    void setData(const std::string& emblem) { showIcon(m_picture, emblem + ".png", 106); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picture)); }

    CCSafeObject<Node> m_picture;
};

}  // namespace

// The layout comes first, as it binds the two nodes that the other lines fill. The alliance's own
// emblem is read once, so a later change does not show here.
EmblemSection::EmblemSection(const std::vector<std::string>& emblems) {
    setLayout("AllianceEmblemSection");
    showIcon(m_oldFlagNode, ownAlliance().getAllianceIcon(), 90);
    auto* grid = ListView::create(m_flagList);
    grid->setScrollEnabled(false);
    grid->show<AllianceFlagCell>(emblems);
}

void EmblemSection::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_oldFlagNode, m_flagList)); }
