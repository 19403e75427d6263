/*
 * Lists the hourly income of wood, food, iron and stone, one row each. init keeps the building key
 * and registers showIncome, which hands the four resources and that key to the list; each row gets
 * them through setData. From then on a row looks after itself: resourcesChanged runs its refresh,
 * which reads ResourceIncome afresh. The button of a row leads to MainCityMoreView for the same
 * resource.
 */
#include "game/unopened/buildings/income/MainCityView.h"

#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/buildings/ResourceLevels.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/buildings/income/MainCityMoreView.h"

using namespace engine;

namespace {

/// One resource: its income, or the castle level that opens it.
class ResInfoCell : public ListRow {
public:
    ResInfoCell() {
        setLayout("ResInfoCell");
        follow(News::resourcesChanged, &ResInfoCell::refresh);
    }
    void setData(int resource, int buildingKey) {
        m_resource = resource;
        m_buildingKey = buildingKey;
        // The icon depends only on the resource, so it is set here and not in refresh, which runs
        // again on resourcesChanged.
        showIcon(m_iconNode, CCCommonUtils::getResourceIconByType(resource), 80);
        refresh();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_info1Node, m_info1TitleLabel, m_info1Label, m_info2Node, m_lockNode, m_lockNameLabel,
                               m_lockInfoLabel));
        layout.handler("onClickMoreBtn", this, &ResInfoCell::onClickMoreBtn);
    }
    void refresh() {
        auto name = CCCommonUtils::getResourceNameByType(m_resource);
        bool isLocked = ResourceIncome::isLocked(m_resource), hasUpkeep = m_resource == Resource::Food;
        m_lockNode->setVisible(isLocked);
        m_lockNameLabel->setString(name);
        m_lockInfoLabel->setString(textFor(Text::incomeNeedsCastleLevel, CC_ITOA(castleLevelFor(m_resource))));
        m_info1Node->setVisible(!isLocked);
        // Food also shows m_info2Node, so its first line sits at 20; the others have a single line
        // and keep it at 0.
        m_info1Node->setPositionY(hasUpkeep ? 20 : 0);
        m_info1TitleLabel->setString(textFor(Text::incomeOfResource, name));
        m_info1Label->setString(perHour(ResourceIncome(m_resource).total()));
        m_info2Node->setVisible(hasUpkeep);
    }
    void onClickMoreBtn() {
        // The button does nothing for a locked resource, whose row shows the castle level it needs
        // in place of an income.
        if (!ResourceIncome::isLocked(m_resource)) openFullView(MainCityMoreView::create(m_buildingKey, m_resource));
    }

    int m_resource = Resource::Wood, m_buildingKey = 0;
    CCSafeObject<Node> m_iconNode, m_info1Node, m_info2Node, m_lockNode;
    CCSafeObject<Label> m_info1TitleLabel, m_info1Label, m_lockNameLabel, m_lockInfoLabel;
};

}  // namespace

bool MainCityView::init(int buildingKey) {
    // Without an entry for the key in imperialInfo there is no view at all. setLayout has to come
    // before ListView::create, since it binds m_infoList and m_board.
    if (!state().imperialInfo.contains(buildingKey) || !setLayout("MainCityView02")) return false;
    setTitleOfBuilding(this, buildingKey);
    m_buildingKey = buildingKey;
    m_list = ListView::create(m_infoList);
    m_list->setBoard(m_board);
    fillBy(&MainCityView::showIncome);
    return true;
}

void MainCityView::showIncome() {
    constexpr int resources[] = {Resource::Wood, Resource::Food, Resource::Iron, Resource::Stone};
    m_list->show<ResInfoCell>(resources, m_buildingKey);
}
