/*
 * Builds the screen on which soldiers are chosen for a march or for a campaign stage, and keeps
 * its texts up to date. The choice is in m_choice, while load, speed and power are read from the
 * shared troops(), so the labels show what the controller holds at that moment. The helpers above
 * the class turn the order into a cost, a load or a travel time, and updateLoadInfo and
 * updateMarchTime put these on the screen. The quick button and the two saved formations change
 * the choice and then have the rows drawn again.
 */
#include "game/troops/march/BattleView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/unlocks/UnlockItemInfoView.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Battle.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/ArmyController.h"
#include "game/troops/campaign/Campaign.h"
#include "game/troops/march/Formation.h"
#include "game/troops/march/MarchFormationView.h"
#include "game/troops/News.h"
#include "game/troops/overview/ArmySummary.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/model/DailyAttempts.h"
#include "game/world/model/MonsterType.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// What stands beside the number of soldiers: what they can carry, or what the march costs.
struct Figure {
    // updateLoadInfo shows the node that belongs to this value and hides the other two.
    enum Extra { None, Help, Stamina, GarrisonNote };
    std::string icon, text;
    Extra extra = None;
};

std::string attacksLeft(const DailyAttempts& attempts) { return textFor(Text::leftToday, attempts.left()); }

/// Some attacks cost stamina. Of the others there are only so many a day.
Figure costOf(const MarchOrder& order) {
    // The order of the cases matters: a boss costs stamina whatever its tile is, and what no
    // earlier case has caught is priced as a common monster.
    auto caption = textFor(Text::attackCost);
    if (order.isAgainstBoss()) return {"icon_cishu.png", caption + CC_ITOA(state().worldConfig.bossDecr), Figure::Stamina};
    if (order.targetType() == Relic) return {"icon_cishu.png", attacksLeft(DailyAttempts::inRuins())};
    // Without a target the kind of monster can't be told, and the stamina cost below applies.
    if (order.target() && MonsterType(order.target()->monster.id).kind() == MonsterType::Counted)
        return {"icon_cishu.png", attacksLeft(DailyAttempts::atHoarders()), Figure::Help};
    // A power of 0 means that the tile has no cost of its own. With 0 and a monsterDecr of 5 the
    // text ends in 5; with 8 it ends in 8.
    int stamina = WorldController::getMonsterUsePower(order.point.index);
    return {"Ui_tili.png", caption + CC_ITOA(stamina != 0 ? stamina : state().worldConfig.monsterDecr), Figure::Stamina};
}

Figure figureOf(const MarchOrder& order) {
    constexpr WorldCityType otherLair{7};  // a monster's, too; no map has one at present
    // An empty figure makes updateLoadInfo clear the icon and the text: a stage shows neither load
    // nor cost.
    if (CampaignStage::isOne(order.point.index)) return {};
    auto type = order.targetType();
    if (order.isAgainstBoss() || type == Relic || type == otherLair || type == WildMonster) return costOf(order);
    if (type == Village && order.target() && order.target()->isOwn()) return {.extra = Figure::GarrisonNote};
    // On these tiles the load stands alone; on the others a caption goes before it.
    bool yields = type == Ground || type == PlayerCity || type == ResourcePoint || type == WelfareTown || type == Village;
    auto load = CC_CMDITOA(int64_t(troops().m_loadNum));
    return {"load_car.png", yields ? load : textFor(Text::marchUpTo) + load};
}

/// At the speed of the soldiers who are chosen; 0 while there are none.
int64_t secondsOf(const MarchOrder& order) {
    if (CampaignStage::isOne(order.point.index) || troops().m_minSpeed == 0) return 0;
    double time = WorldController::getMarchTime(world().getOwnCityIndex(), order.point.index, order.targetType(), order.type);
    // The time comes in milliseconds and is cut to whole seconds before the factor is applied:
    // 90,900 becomes 90, and with a factor of 0.5 the result is 45.
    return int64_t(float(int64_t(time / 1000)) * order.timeFactor);
}

/// Null for a march that has no name of its own.
const char* nameKeyOf(MarchMethodType type) {
    if (type == MethodReinforce) return Text::sendReinforcements;
    return type == MethodRallyStart || type == MethodRallyJoin ? Text::rallyMarch : nullptr;
}

/// Returns the key of what the player should be told; null when all has gone well.
const char* apply(const Formation& formation, SoldierChoice& choice) {
    // Takes over only the entries before the first damaged one. From "a,5|b|c,3" it chooses 5 of
    // a; c is left out too, although it could be read.
    auto entries = formation.entries();
    auto damaged = std::ranges::find_if(entries, &Formation::Entry::isDamaged);
    TroopsController::Counts wanted;
    for (auto entry = entries.begin(); entry != damaged; ++entry) wanted[entry->soldierId] = entry->count;
    choice.replace(wanted);

    if (damaged != entries.end()) return Text::formationIsDamaged;
    // Compares what was saved with what can be had: if 500 are wanted and mostOf gives 300, the
    // player hears that soldiers are away. A damaged formation is reported first, and only one of
    // the two is told.
    bool areAtHome = std::ranges::all_of(wanted, [&](auto& some) { return choice.mostOf(some.first) >= some.second; });
    return areAtHome ? nullptr : Text::formationSoldiersAway;
}

}  // namespace

// Null when init fails, so callers have to check before they open the view.
BattleView* BattleView::create(const MarchOrder& order) {
    auto* view = make<BattleView>(order);
    return view->init() ? view : nullptr;
}

// Only a march that joins others is bound by the room the order leaves; for the rest INT_MAX sets
// no bound. A negative room counts as none: -1 becomes 0.
BattleView::BattleView(const MarchOrder& order)
    : SoldierChoiceView(SoldierChoice(SoldierChoice::From::Home, order.joinsOthers() ? std::max(order.maxSoldiers, 0) : INT_MAX)),
      m_order(order) {}

bool BattleView::init() {
    troops().resetGeneralToSend();
    if (!SoldierChoiceView::init("March02")) return false;
    // A march without a name of its own gets two different texts, one for the title and one for
    // the button.
    auto* name = nameKeyOf(m_order.type);
    setTitleName(textFor(name ? name : Text::sendSoldiers));
    m_timeText->setString(textFor(name ? name : Text::sendMarch));
    if (CampaignStage::isOne(m_order.point.index)) offerFight();
    m_formationBtn1->setVisible(areFormationsOpen());
    m_formationBtn2->setVisible(areFormationsOpen());
    observe(News::marchTimeChanged, &BattleView::updateMarchTime);
    observe(News::attemptsCame, &BattleView::updateLoadInfo);
    // Comes last because it needs the bound labels and rows. While nobody is chosen yet, it fills
    // the march, so the player starts from a full choice.
    onClickQuickBtn();
    return true;
}

/// Offers a fight where the time of the march would stand: no way leads to a stage of the campaign.
void BattleView::offerFight() {
    m_timeText->setString(textFor(Text::fightStage));
    // With the time label hidden, the text moves to the middle of the button's height.
    m_timeText->setPositionY(m_marchBtn->getContentSize().height / 2);
    m_timeLabel->setVisible(false);
}

Node* BattleView::getGuideNode(std::string_view name) const {
    return name == "attack" ? m_marchBtn.get() : name == "quick" ? m_quickBtn.get() : nullptr;
}

int BattleView::onCountChosen(const std::string& soldierId, int count) {
    playSoundEffect("slide");
    return m_choice.choose(soldierId, count);
}

void BattleView::onHeadTapped(const std::string& soldierId) {
    // An id that belongs to no known soldiers opens nothing.
    if (auto* type = ArmyController::findSoldiers(soldierId))
        openPopup(UnlockItemInfoView::create(type->getName(), type->getDesc(), type->getHeadIcon()));
}

void BattleView::bindLayout(LayoutBinder& layout) {
    SoldierChoiceView::bindLayout(layout);
    layout.members(BY_NAME(m_timeLabel, m_timeText, zhanli_march, m_iconContainer, m_helpBtn, m_stamineNode, txt_shouming));
    layout.handler("onClickQuickBtn", this, &BattleView::onClickQuickBtn);
    layout.handler("onClickMarchBtn", this, &BattleView::onClickMarchBtn);
    layout.handler("onFormation1Click", this, &BattleView::onFormation1Click);
    layout.handler("onFormation2Click", this, &BattleView::onFormation2Click);
    layout.handler("onHelpClick", this, &BattleView::onHelpClick);
    layout.handler("onAddStamineClick", this, &BattleView::onAddStamineClick);
    layout.handler("Btnpaibingzengjia", this, &BattleView::Btnpaibingzengjia);
}

void BattleView::onEnter() {
    updateMarchTime();
    if (!m_choice.types().empty()) playSoundEffect("dispatchtroops");
}

void BattleView::updateLoadInfo() {
    SoldierChoiceView::updateLoadInfo();
    zhanli_march->setString(CC_CMDITOA(troops().retArmyForces()));
    // Uses the same test as onClickQuickBtn, so the button's text always names what the next click
    // does.
    m_quickBtn->setTitle(textFor(hasChosen() ? Text::clearTroopChoice : Text::quickTroopChoice));
    auto figure = figureOf(m_order);
    if (figure.icon.empty()) m_iconContainer->removeAllChildren();
    else showIcon(m_iconContainer, figure.icon, 40);
    m_msg2Label->setString(figure.text);
    m_helpBtn->setVisible(figure.extra == Figure::Help);
    m_stamineNode->setVisible(figure.extra == Figure::Stamina);
    txt_shouming->setVisible(figure.extra == Figure::GarrisonNote);
}

void BattleView::updateMarchTime() { m_timeLabel->setString(CC_SECTOA(secondsOf(m_order))); }

// Goes by the load of the chosen soldiers, which troops() keeps, and not by m_choice.
bool BattleView::hasChosen() { return troops().m_loadNum >= 1; }

/// Fills an empty march, and empties any other.
void BattleView::onClickQuickBtn() {
    if (m_choice.types().empty()) return;
    playSoundEffect("currency");
    if (hasChosen()) {
        m_choice.clear();
    } else {
        m_choice.selectAll();
        tellGuide("ED_quick");
    }
    showRows();
}

void BattleView::useFormation(int number) {
    Formation formation(number);
    if (!formation.isSaved()) {
        // The number is captured by value, because the dialog calls this after useFormation has
        // returned.
        auto* edit = Callback::create(nullptr, [number](Object*) { openFullView(MarchFormationView::create(number)); });
        YesNoDialog::showVariableTitle(textFor(Text::formationIsEmpty), edit, textFor(Text::confirm));
        return;
    }
    bool isTooLarge = formation.total() > m_choice.limit();
    // Somebody else's march takes the whole formation or nothing: with 5,000 saved and room for
    // 3,000 the present choice stays as it is. The player's own march goes on and is warned below.
    if (isTooLarge && m_order.joinsOthers()) return CCCommonUtils::flyWarning(textFor(Text::noRoomForFormation));
    auto* notice = apply(formation, m_choice);
    showRows();
    // The dialog about damaged or absent soldiers takes precedence; the warning about the size
    // appears only when there is no such notice.
    if (notice) CCCommonUtils::tellInDialog(textFor(notice));
    else if (isTooLarge) CCCommonUtils::flyWarning(textFor(Text::formationIsTooLarge));
}

void BattleView::onHelpClick() { openPopup(TipsView::create(textFor(Text::dailyMonstersExplained))); }
void BattleView::onAddStamineClick() { openFullView(UseResToolView::create(ResourceItem::Stamina)); }
void BattleView::Btnpaibingzengjia() { openPopup(PromoteInfoView::create(PromoteInfoView::Troops)); }
