/*
 * Lists where the hourly income of one resource comes from. showIncome() works out a
 * ResourceIncome and builds the rows from it: the total, then the base and the parts of the bonus,
 * then each building that yields the resource. followIncome() works the income out again every
 * second and has the rows rebuilt when the total has changed. Closing the view leads to that of
 * the main building.
 */
#include "game/unopened/buildings/income/MainCityMoreView.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/castle/CrazyParam.h"
#include "game/common/Percent.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/State.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/buildings/income/MainCityView.h"

using namespace engine;

namespace {

/// The resource and all its income.
class ResMoreInfoCell : public ListRow {
public:
    ResMoreInfoCell() { setLayout("ResMoreInfoCell02"); }
    void setData(int resource, int64_t total) {
        // With noResource the row gets an icon of its own, as there is no resource type to look
        // one up by.
        bool isResource = resource != MainCityMoreView::noResource;
        showIcon(m_picNode, isResource ? CCCommonUtils::getResourceIconByType(resource) : "force_icon.png", 80);
        m_nameLabel->setString(textFor(Text::incomeOfResource, CCCommonUtils::getResourceNameByType(resource)));
        m_valueLabel->setString(perHour(total));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_nameLabel, m_valueLabel)); }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameLabel, m_valueLabel;
};

/// A part of the income.
class TmpMsgCell : public ListRow {
public:
    // The layout is a parameter so that TmpInfoCell can use the same code with a layout that has a
    // bar.
    explicit TmpMsgCell(std::string_view layout = "TmpMsgCell") { setLayout(layout); }
    void setData(const std::string& title, double amount) {
        m_msg1Label->setString(textFor(title));
        // The fraction is cut off, not rounded: 12.9 is shown as 12. The parts shown may therefore
        // add up to a little less than their sum.
        m_msg2Label->setString(perHour(int64_t(amount)));
    }

protected:
    // Null in a plain TmpMsgCell, whose layout need not have a bar.
    CCSafeObject<ProgressBar> m_bar;

private:
    // Final because the layout is set in this class's constructor, when a virtual call cannot
    // reach a subclass yet. That is why the bar is bound here, as an optional member, and not in
    // TmpInfoCell.
    void bindLayout(LayoutBinder& layout) final {
        layout.members(BY_NAME(m_msg1Label, m_msg2Label));
        layout.optionalMembers(BY_NAME(m_bar));
    }

    CCSafeObject<Label> m_msg1Label, m_msg2Label;
};

/// A part of the bonus, with a bar for its share.
class TmpInfoCell : public TmpMsgCell {
public:
    TmpInfoCell() : TmpMsgCell("TmpInfoCell") {}
    void setData(const std::string& title, double amount, double whole) {
        TmpMsgCell::setData(title, amount);
        // The bar needs the layout to contain one. An amount of 50 in a whole of 200 fills a
        // quarter of it.
        m_bar->setPercent(percentOf(amount, whole));
    }
};

/// A building that yields the resource.
class TmpBuildCell : public ListRow {
public:
    TmpBuildCell() { setLayout("TmpBuildCell"); }
    void setData(int key, float effect) {
        auto& buildings = state().imperialInfo;
        // at() would throw for an unknown key; such a row keeps what its layout shows.
        if (!buildings.contains(key)) return;
        auto& building = buildings.at(key);
        // A building that is being raised is not shown as boosted, so it has neither the glow nor
        // the ×2.
        bool isRising = building.state != BuildingState::Idle, isBoosted = !isRising && ResourceIncome::isBoosted(building);
        showPicture(building);
        m_upNode->setVisible(isRising);
        showGlow(isBoosted);
        if (isRising) showRise(building);
        else showYield(building, int(float(building.para1) * effect / 100), isBoosted);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_upNode, m_effNode, m_lvLabel, m_valueLabel));
    }
    /// Shows a building, or its room where the open city's pictures are not loaded.
    void showPicture(const FunBuildInfo& building) {
        auto house = CrazyParam::housePictureOf(building.type);
        showIcon(m_iconNode, CCLoadSprite::getSF(house) ? house : CrazyParam::getInstance()->getPicNameByType(building.type),
                 170);
    }
    void showGlow(bool isBoosted) {
        // Clears an earlier glow, so that filling the row again does not put one on top of
        // another.
        m_effNode->removeAllChildren();
        if (!isBoosted) return;
        auto* glow = showIcon(m_effNode, "Gain_1.png", 160);
        glow->setOpacity(175);
        CCCommonUtils::makeEffectSpr(glow, "Gain_%d.png", 16, 0.1f);
    }
    void showRise(const FunBuildInfo& building) {
        // The first value before a comma is the yield of the next level: "120,5" gives "120".
        // Without a comma the whole text is taken. If it is empty, only the present yield is
        // shown, without an arrow.
        auto next = building.nextLevelParas.substr(0, building.nextLevelParas.find(','));
        m_lvLabel->setString(levelText(building.level) + " → " + levelText(building.level + 1));
        m_valueLabel->setString(CC_CMDITOA(building.para1) + (next.empty() ? "" : " → " + CC_CMDITOA(integerOf(next))));
    }
    // With a para1 of 500 and an effect of 25, `added` is 125 and is written behind the 500. A
    // bonus of zero or less is left out.
    void showYield(const FunBuildInfo& building, int added, bool isBoosted) {
        auto yield = CC_CMDITOA(building.para1) + (added > 0 ? changeText(added) : "");
        m_lvLabel->setString(levelText(building.level));
        // The brackets make the ×2 cover both the yield and its bonus; a yield without a bonus
        // needs none. The doubling is only written, not worked into the number.
        if (isBoosted) yield = (added > 0 ? "(" + yield + ")" : yield) + " ×2";
        m_valueLabel->setString(perHour(yield));
    }

    CCSafeObject<Node> m_iconNode, m_upNode, m_effNode;
    CCSafeObject<Label> m_lvLabel, m_valueLabel;
};

// The first two rows split the income into base and bonus. The four below are parts of the bonus,
// so their bars are measured against income.bonus() and not against the total.
void addBreakdown(ListRows& rows, const ResourceIncome& income) {
    rows.add<TmpMsgCell>(Text::incomeFromBuildings, double(income.base));
    rows.add<TmpMsgCell>(Text::incomeFromBonuses, income.bonus());
    rows.add<TmpInfoCell>(Text::incomeFromVip, income.share(income.vip), income.bonus());
    // Research is what remains of the effect: with an effect of 30, of which 10 are from VIP and 5
    // from the general, it has 15.
    rows.add<TmpInfoCell>(Text::incomeFromResearch, income.share(income.effect - income.vip - income.general), income.bonus());
    rows.add<TmpInfoCell>(Text::incomeFromTalents, income.share(income.general), income.bonus());
    // The boost is already an amount, while the three above are percentages that share() has to
    // turn into one.
    rows.add<TmpInfoCell>(Text::incomeFromBoosts, double(income.boost), income.bonus());
    rows.addSpace(20);
}

}  // namespace

bool MainCityMoreView::init(int resource) {
    if (!setLayout("MainCityMoreView")) return false;
    setTitleName(CCCommonUtils::getResourceNameByType(resource));
    // Must be set before the two methods below are registered, since both read it.
    m_resource = resource;
    m_list = ListView::create(m_infoList);
    m_list->setBoard(m_board);
    fillBy(&MainCityMoreView::showIncome);
    everySecond(&MainCityMoreView::followIncome);
    return true;
}

void MainCityMoreView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_board, m_infoList)); }

void MainCityMoreView::showIncome() {
    ResourceIncome income(m_resource);
    // Kept for followIncome() to compare with.
    m_shownTotal = income.total();
    ListRows rows;
    rows.add<ResMoreInfoCell>(m_resource, income.total());
    // Without a resource there is no breakdown, only the total and the buildings.
    if (m_resource != noResource) addBreakdown(rows, income);
    rows.addAll<TmpBuildCell>(income.producers, income.effect);
    m_list->show(std::move(rows));
}

/// Boosts run out by themselves.
void MainCityMoreView::followIncome() {
    // Only the total is compared, which spares building the rows anew each second while nothing
    // has changed.
    if (ResourceIncome(m_resource).total() != m_shownTotal) showIncome();
}

void MainCityMoreView::doWhenClose() {
    openFullView(MainCityView::create(FunBuildController::getBuildKey(BuildingType::Main, 0)));
}
