/*
 * Lists the player's totals, then each type of soldier and fort that he has, and explains the
 * figures with two tips. The rows are built anew at each fill. The help button in the soldiers'
 * heading posts two places on the screen; startTips queues them and showNextTip uses up one per
 * tap, until the layer hides itself.
 */
#include "game/unopened/troops/overview/TroopsView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/overview/ArmySummary.h"
#include "game/ui/hints/AllianceIntroTip.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/unopened/News.h"
#include "game/unopened/troops/overview/FormationButtons.h"

#include <ranges>

using namespace engine;

namespace {

/// The totals beside the player's picture.
class TroopMoreInfoCell : public ListRow {
public:
    TroopMoreInfoCell() { setLayout("ResMoreInfoCell"); }
    void setData(const ArmySummary& summary) {
        // The order must match the labels m_troopNumText1 to m_troopNumText5 of the layout.
        const std::array texts{summary.soldiers, summary.marches, summary.upkeep, summary.forts, summary.wounded};
        for (size_t i = 0; i < texts.size(); ++i) m_values[i]->setString(texts[i]);
        showPortrait(m_headPicNode, player().uid, player().pic, player().picVer, 160);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        // The layout counts its labels from 1, the array from 0.
        for (size_t i = 0; i < m_values.size(); ++i) layout.member(fmt::format("m_troopNumText{}", i + 1), m_values[i]);
        layout.members(BY_NAME(m_headPicNode));
    }

    std::array<CCSafeObject<Label>, 5> m_values;
    CCSafeObject<Node> m_headPicNode;
};

/// The heading above the soldiers or the forts.
class TroopTotalTmpInfoCell : public ListRow {
public:
    TroopTotalTmpInfoCell() { setLayout("TroopsTotalTmpInfoCell"); }
    void setData(bool areForts) {
        m_troopTitleText->setString(textFor(areForts ? Text::trapsOnWall : Text::yourSoldiers));
        // The tips explain figures of the soldiers, so the forts' heading has no help button.
        m_btnTip->setVisible(!areForts);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_troopTitleText, m_btnTip));
        layout.handler("onHelpBtnClick", this, &TroopTotalTmpInfoCell::onHelpBtnClick);
    }
    void onHelpBtnClick() {
        // The two places lie 70 and 130 below the title and travel as four whole numbers: x, y, x,
        // y. startTips reads them in that order.
        auto* places = Array::create();
        for (float below : {70.f, 130.f}) {
            // The tips belong to another layer, so the places are given in world coordinates,
            // which showNextTip turns into those of its layer.
            Vec2 place = m_troopTitleText->getParent()->toWorld(m_troopTitleText->getPosition() - Vec2{0, below});
            places->add(int(place.x));
            places->add(int(place.y));
        }
        post(News::troopTipsWanted, places);
    }

    CCSafeObject<Label> m_troopTitleText;
    CCSafeObject<Node> m_btnTip;
};

/// One type of soldier or fort.
class TroopTmpInfoCell : public ListRow {
public:
    TroopTmpInfoCell() { setLayout("TroopsTmpInfoCell"); }
    void setData(const std::string& id, bool isFort) {
        auto* type = findUnits(id, isFort);
        // An unknown id leaves the row as the layout made it.
        if (!type) return;
        m_nameTTF->setString(type->getName());
        showIcon(m_picHead, type->getIcon(), 90);
        m_fortNode->setVisible(isFort);
        m_armyNode->setVisible(!isFort);
        // Forts do not march, so one number is enough, and the labels of the soldiers' node stay
        // unset.
        if (isFort) return m_msg3Label->setString(CC_CMDITOA(type->free));
        // With 300 at home and 200 on the march the labels read 300/500 and 200/500.
        auto ofAll = "/" + CC_CMDITOA(type->free + type->march);
        m_freeNumTTF->setString(CC_CMDITOA(type->free) + ofAll);
        m_marchNumTTF->setString(CC_CMDITOA(type->march) + ofAll);
        m_footNumTTF->setString("0/" + shortAmount(double(state().resourceInfo.food)));
        showIcon(m_levelSprNode, fmt::format("Roman_{}.png", rankOf(*type)), 40);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameTTF, m_picHead, m_fortNode, m_msg3Label, m_armyNode, m_levelSprNode, m_footNumTTF,
                               m_freeNumTTF, m_marchNumTTF));
    }

    CCSafeObject<Node> m_picHead, m_fortNode, m_armyNode, m_levelSprNode;
    CCSafeObject<Label> m_nameTTF, m_msg3Label, m_footNumTTF, m_freeNumTTF, m_marchNumTTF;
};

/// Lists those types that the player has any of, the highest first, below their heading.
void addCard(ListRows& rows, const std::map<std::string, ArmyInfo>& types, bool areForts) {
    std::vector<std::string> ids;
    // Types that are entirely on the march are listed too, with 0 at home.
    for (auto& [id, type] : types | std::views::reverse)
        if (type.free > 0 || type.march > 0) ids.push_back(id);
    // Without any ids the heading is left out as well, so a player without forts sees no empty
    // section.
    if (!ids.empty()) rows.add<TroopTotalTmpInfoCell>(areForts);
    rows.addAll<TroopTmpInfoCell>(ids, areForts);
}

}  // namespace

bool TroopsView::init() {
    if (!setLayout("TroopsView")) return false;
    setTitleName(textFor(Text::armyOverview));
    m_list = ListView::create(m_infoList);
    fillBy(&TroopsView::showTroops);
    // Marches and training change the numbers while the view is open, so the rows are built again.
    refillAfter(this, StateKind::Army | StateKind::Buildings);
    observe(News::troopTipsWanted, &TroopsView::startTips);
    onTap(m_tipLayer, &TroopsView::showNextTip);
    return true;
}

void TroopsView::showTroops() {
    ListRows rows;
    rows.add<TroopMoreInfoCell>(ArmySummary());
    addFormationButtons(rows);
    addCard(rows, state().armyList, false);
    addCard(rows, state().fortList, true);
    m_list->show(std::move(rows));
}

void TroopsView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList, m_tipLayer)); }

void TroopsView::startTips(Array& places) {
    // A visible layer means that tips are still running, and a second press must not add to their
    // queue. Two places need four numbers.
    if (m_tipLayer->isVisible() || places.size() < 4) return;
    for (size_t i : {0, 2}) m_tipPlaces.push_back({float(places.integer(i)), float(places.integer(i + 1))});
    showNextTip();
}

void TroopsView::showNextTip() {
    // The last tip goes first, whether another follows or the layer is about to hide.
    m_tipLayer->removeAllChildren();
    m_tipLayer->setVisible(!m_tipPlaces.empty());
    if (m_tipPlaces.empty()) return;
    // The queue still holds the place about to be used. With two in it the first tip is shown,
    // above its place; with one the second, below. A further tap finds it empty and hides the
    // layer, which lets startTips run again.
    bool isFirst = m_tipPlaces.size() == 2;
    auto* tip = AllianceIntroTip::createAutoAdjust(
        isFirst ? AllianceIntroTip::Side::Above : AllianceIntroTip::Side::Below,
        textFor(isFirst ? Text::soldiersAndFoodExplained : Text::homeAndMarchingExplained),
        0.7f * m_infoList->getContentSize().width, -80);
    tip->setPosition(m_tipLayer->toNode(m_tipPlaces.front()));
    m_tipLayer->addChild(tip);
    // The place is removed only now, because the lines above read both the front and the size of
    // the queue.
    m_tipPlaces.pop_front();
}
