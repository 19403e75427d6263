/*
 * Fills a board with the items in state().fishItems, one cell for each. The list comes from data
 * already at hand, so it is drawn at once without a request.
 */
#include "game/world/popups/FishInformationView.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/world/Marches.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

namespace {

class FishItemCell : public ListRow {
public:
    FishItemCell() { setLayout("FishItemCell"); }

    void setData(const std::string& itemId) {
        m_iconNode->removeAllChildren();
        CCCommonUtils::createGoodsIcon(intOf(itemId), m_iconNode, {90, 90}, nullptr, m_nameTxt, m_descTxt);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_nameTxt, m_descTxt)); }

    Sheets m_sheets{Sheet::common(11)};
    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_nameTxt, m_descTxt;
};

}  // namespace

bool FishInformationView::init(const std::string& nameKey) {
    // A tile without a terrain name would leave the title with no key, so the general fishing text
    // takes its place.
    if (!TipsBoard::init(textFor(nameKey.empty() ? Text::marchFishing : nameKey), textFor(Text::fishingPossibleFinds)))
        return false;
    m_list->show<FishItemCell>(state().fishItems);
    return true;
}
