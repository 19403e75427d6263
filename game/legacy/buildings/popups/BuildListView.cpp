/*
 * Lets the player pick a building for a free place from an arc of pictures. updateInfo turns the
 * types for the place into m_offers and arc entries with the same indexes, and refeash makes one
 * of them the selection, with its texts and a temporary building in the scene. The button hands
 * the selected type to the upgrade view. A second after each entry onInitEnd makes the view ready
 * and may start the guidance for a quest, which then follows every change of selection.
 */
#include "game/legacy/buildings/popups/BuildListView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/upgrade/Requirement.h"
#include "game/castle/CrazyParam.h"
#include "game/common/texts/Names.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/buildings/popups/BuildUpgradeView.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/News.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// The player's first quests for barracks and for a sawmill lead him to their building; 0 for any other quest.
int buildingTaughtBy(const QuestInfo& quest) {
    bool asksForFirst = quest.para2 == 1;
    return asksForFirst && (quest.go == BuildingType::Barracks || quest.go == BuildingType::Wood) ? quest.go : 0;
}

void popIn(Node* node) { node->runAction(actions::elasticIn(actions::scaleTo(0.3f, 1))); }

}  // namespace

// The row with the highest level that the castle has reached wins, in whatever order the rows
// stand; before the first, `num` holds. With num 1 and the pairs 5;2 and 10;3, castle level 3
// gives 1, level 7 gives 2 and level 12 gives 3.
int BuildListView::limitOf(int num, std::string_view levelControl, int castleLevel) {
    int highest = 0;
    for (auto [level, most] : rowsIn<int, int>(levelControl, "|;")) {
        if (level <= highest || level > castleLevel) continue;
        highest = level;
        num = most;
    }
    return num;
}

bool BuildListView::init(int pos) {
    if (!setLayout("OptBuildView02")) return false;
    m_pos = pos;
    m_btnNode1->setScale(0);
    popIn(m_btnNode1);
    // refeash enables it once an offer is selected. When nothing is offered it stays disabled, so
    // no upgrade opens for type 0.
    m_upBtn->setEnabled(false);
    updateInfo();
    return true;
}

void BuildListView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_arcNode, m_titleLvNode, m_titleLvBG, m_nameLabel, m_desLabel, m_lockLabel, m_numLabel, m_btnNode1,
                           m_upBtn, m_handBg, m_handParNode, m_npcNode, m_contentText));
    layout.handler("onCreateOrUpClick", this, &BuildListView::onCreateOrUpClick);
}

std::string BuildListView::typesAt(int pos) const { return city().orderBuild(city().getBuildByPos(pos)); }

BuildListView::Offer BuildListView::offerOf(int type) const {
    auto* item = rowFor(type);
    return {type, limitOf(item->integer("num"), item->text("level_control"), city().getMainCityLv()),
            city().getBuildNumByType(type), lockTextOf(type)};
}

void BuildListView::openUpgrade(int type, int pos) { openFullView(BuildUpgradeView::create(type, pos)); }

// Empty means unlocked, and updateInfo relies on that. A locked type gets a text even if no single
// building is found missing, since the heading and the space remain.
std::string BuildListView::lockTextOf(int wanted) {
    FunBuildInfo building(rowFor(wanted));
    if (building.isUnLock()) return {};
    std::vector<std::string> missing;
    // The key of a needed building is its type plus the level, so the requirement is for that very
    // level.
    for (auto& [type, level] : building.neededBuildings())
        if (!Requirement{DragonBuilding::isOne(type) ? Requirement::DragonBuilding : Requirement::Building, type + level}.isMet())
            missing.push_back(CCCommonUtils::getNameById(std::to_string(type)) + " " + levelText(level));
    return textFor(Text::constructionRequirements) + " " + joined(missing, ",");
}

void BuildListView::updateInfo() {
    ArcScrollView::Entries entries;
    auto types = CCCommonUtils::splitString(typesAt(m_pos), ";");
    // The types come with the most fitting first, so after the reversal it is the last entry.
    for (auto& id : types | std::views::reverse) {
        auto offer = offerOf(intOf(id));
        // A limit of 0 means any number, so such a type is offered however many stand.
        if (offer.limit > 0 && offer.built >= offer.limit) continue;
        // The entry's id is its index in m_offers; arcButtonClick passes it to refeash as such.
        // Whatever is skipped must be skipped in both lists.
        entries.emplace_back(make<ArcInfo>(int(entries.size()), CCCommonUtils::getNameById(id),
                                           CrazyParam::housePictureOf(offer.type), !offer.lockText.empty(), 100));
        m_offers.push_back(offer);
    }
    // Begins with the building the guide wants, else with the most fitting one. Without offers
    // this gives -1, which refeash ignores.
    int start = indexOf(GuideController::share()->getWillBuildItemId());
    if (start < 0) start = int(m_offers.size()) - 1;
    m_arc = ArcScrollView::create(std::move(entries), ArcScrollType::Picker, start);
    m_arc->setCallback(this, &BuildListView::arcButtonClick);
    m_arcNode->addChild(m_arc);
    refeash(start);
}

int BuildListView::indexOf(int type) const {
    auto found = std::ranges::find(m_offers, type, &Offer::type);
    return found == m_offers.end() ? -1 : int(found - m_offers.begin());
}

void BuildListView::refeash(int index) {
    if (index < 0 || index >= std::ssize(m_offers)) return;
    m_selected = index;
    auto& offer = m_offers[size_t(index)];
    auto id = std::to_string(offer.type);
    if (auto* scene = BuildingScene::shown()) {
        // The picture of the previous choice must go before the new one takes the same place.
        scene->hideTmpBuild(m_pos);
        scene->showTmpBuild(m_pos, offer.type);
    }

    m_nameLabel->setString(CCCommonUtils::getNameById(id));
    m_desLabel->setString(textFor(rowFor(id)->text("destip")));
    m_lockLabel->setString(offer.lockText);
    m_numLabel->setString(offer.limit > 1 && offer.lockText.empty()
                              ? textFor(Text::builtOfPossible, std::to_string(offer.built), std::to_string(offer.limit))
                              : "");
    m_upBtn->setEnabled(offer.limit <= 1 || offer.built < offer.limit);

    m_titleLvNode->setScaleX(0);
    popIn(m_titleLvNode);
    for (Node* part : std::initializer_list<Node*>{m_titleLvBG, m_nameLabel, m_desLabel, m_lockLabel, m_numLabel}) {
        part->setOpacity(0);
        part->runAction(actions::fadeIn(0.5f));
    }
    // Comes after the button is enabled above, because a running quest narrows that to its own
    // building.
    followQuest();
}

void BuildListView::onEnter() {
    // The first entry needs none of this, as init has just made the selection. On a return, onExit
    // has hidden the temporary building, and refeash shows it again.
    if (std::exchange(m_hasEntered, true)) {
        BuildingScene::lookAt(m_pos);
        refeash(m_selected);
    }
    scheduleOnce(&BuildListView::onInitEnd, 1);
}

void BuildListView::onExit() {
    // Until onInitEnd runs again after the next entry, the build button does nothing and no quest
    // guides the choice.
    m_isReady = false;
    m_questType = 0;
    if (auto* scene = BuildingScene::shown()) scene->hideTmpBuild(m_pos);
}

void BuildListView::onInitEnd(float) {
    m_isReady = true;
    m_npcNode->setVisible(false);
    auto* quest = quests().getRecommendQuest();
    if (!quest || !isOuterPlace(m_pos)) return;
    int wanted = buildingTaughtBy(*quest);
    // So m_questType is set only to a type that is offered, and showHand can compare its index
    // with the selection.
    if (indexOf(wanted) < 0) return;
    m_questType = wanted;
    m_contentText->setString(
        textFor(wanted == BuildingType::Barracks ? Text::chooseBarracksFromList : Text::chooseSawmillFromList));
    followQuest();
}

void BuildListView::followQuest() {
    if (m_questType == 0) return;
    // While a quest guides the player, he can build only what it asks for.
    m_upBtn->setEnabled(selectedType() == m_questType);
    if (selectedType() != m_questType) return showHand();
    hideHand();
    m_npcNode->setVisible(false);
}

void BuildListView::showHand() {
    m_handParNode->removeAllChildren();
    addParticles(m_handParNode, "FingerDown", 2);
    m_handBg->setVisible(true);
    // The animation depends on which side of the selection the wanted entry lies: wanted 2 with 5
    // selected plays "Show", wanted 5 with 2 selected plays "Show_3".
    getAnimationManager()->play(indexOf(m_questType) < m_selected ? "Show" : "Show_3");
    // The figure slides in once; further wrong choices leave it standing.
    if (m_npcNode->isVisible()) return;
    m_npcNode->setVisible(true);
    m_npcNode->setPosition(-650, -140);
    m_npcNode->runAction(actions::moveTo(0.3f, {-22, -140}));
}

void BuildListView::hideHand() {
    m_handParNode->removeAllChildren();
    m_handBg->setVisible(false);
    getAnimationManager()->play("Loop");
}

Node* BuildListView::getGuideNode(std::string_view name) {
    if (name == "build") return m_upBtn;
    if (!m_isReady) return nullptr;
    // The target is kept even when it is not offered. arcButtonClick compares later choices with
    // it.
    m_guideTarget = intOf(name);
    if (int index = indexOf(m_guideTarget); index >= 0) {
        refeash(index);
        tellGuide(fmt::format("LI_{}", m_guideTarget));
    }
    return nullptr;
}

void BuildListView::arcButtonClick() {
    refeash(m_arc->getSelectedId());
    if (selectedType() != m_guideTarget) return;
    hideHand();
    tellGuide(fmt::format("LI_{}", m_guideTarget));
}

void BuildListView::onCreateOrUpClick() {
    if (!m_isReady || !m_arc->getAniState()) return;
    BuildingScene::lookAt(m_pos);
    openUpgrade(selectedType(), m_pos);
    tellGuide("LI_build");
}

void BuildListView::onTouchEnded(Touch* touch) {
    // onTouchBegan takes every touch, so one that ends beside both the button and the arc closes
    // the list.
    if (!isTouchInside(m_upBtn, touch) && !m_arc->isTouchedInside()) onCloseView();
}

void BuildListView::onCloseView() {
    post(News::cameraMayReturn);
    closeSelf();
}
