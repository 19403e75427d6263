/*
 * Lets the player pick a kind of target and a level, and sends the search to the server. Each
 * choice of a kind goes through `select`, first from `init` and later from a tap on a cell, so
 * that mark, range and level change together. The level comes from the tutorial guide if a quest
 * wants that kind, or else from the device's store, which a search writes.
 */
#include "game/world/navigation/SearchInfoView.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/world/World.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/SearchCommands.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// A kind is the index into these rows, so they must keep the order of `Kind`. Changing a store key
// loses the level remembered under it.
constexpr struct {
    const char *storeKey, *icon, *name;
} kinds[SearchInfoView::KindCount] = {
    {"search_Moster", "sousuo_guaiwu.png", Text::searchMonster},
    {"search_gblin", "sousuo_mibao.png", Text::goblinHoarder},
    {"search_yiji", "sousuo_yiji.png", Text::tileRuins},
    {"search_SilverCoin", "sousuo_ziyuandian.png", Text::placeSilverMine},
    {"search_Water", "sousuo_buyu.png", Text::searchFishingGround},
};

// Counts from 1, so that 3 means `Relic`, which is 2 in `Kind`; -1 means that there is no quest.
int& kindOfQuest() { return world().openSearchType; }

}  // namespace

bool SearchInfoView::init() {
    if (!setLayout("world_search.csb")) return false;
    m_level = CountSlider::create(m_sliderNode);
    addKinds();
    // Without a quest, -1 - 1 = -2 is clamped to 0, the monsters. The slider and the cells must
    // exist by now, since `select` sets both.
    select(std::clamp(kindOfQuest() - 1, 0, KindCount - 1));
    closeOnTapOutside(m_frame);
    return true;
}

void SearchInfoView::bindLayout(LayoutBinder& layout) {
    layout.member("dikuang_tanchu1", m_frame);
    layout.member("Panel_1", m_kindsNode);
    layout.member("Slider_1", m_sliderNode);
    layout.member("Text_4", m_highestLevel);
    layout.member("Button_4", m_searchButton);
    layout.handler("onSearchClick", this, &SearchInfoView::onSearchClick);
    layout.handler("onCloseClick", this, &SearchInfoView::closeWithSound);
}

void SearchInfoView::onExit() { kindOfQuest() = -1; }

void SearchInfoView::addKinds() {
    float width = m_kindsNode->getContentSize().width / float(KindCount);
    for (int kind = 0; kind < KindCount; ++kind) {
        auto* cell = CCCommonUtils::createNode("world_searchcell.csb");
        if (!cell) return;
        cell->find<Sprite>("Sprite_4")->setFrame(CCLoadSprite::getSF(kinds[kind].icon));
        cell->find<Label>("Text_2")->setString(textFor(kinds[kind].name));
        cell->setPositionX(float(kind) * width);
        m_marks.emplace_back(cell->findNode("Sprite_5"));
        m_kindsNode->addChild(cell);
        onTap(cell, [this, kind] {
            playSoundEffect("currency");
            select(kind);
        });
    }
}

int SearchInfoView::getMaxLv() const {
    constexpr int richestMine = 8;
    switch (m_kind) {
        case Monster: return state().monsterMaxLevel;
        case Goblin: return state().monsterMaxLevel2;
        case SilverMine: return richestMine;
        default: return 1;
    }
}

void SearchInfoView::select(int kind) {
    m_kind = kind;
    for (size_t each = 0; each < m_marks.size(); ++each) m_marks[each]->setVisible(int(each) == kind);
    m_highestLevel->setString("/" + CC_CMDITOA(getMaxLv()));
    // The range depends on `m_kind`, set above, and comes before the count, which has to lie
    // within it.
    m_level->setRange(1, getMaxLv());
    m_level->setCount(offerLevel());
}

int SearchInfoView::offerLevel() {
    m_levelOfQuest = pointForQuest();
    return m_levelOfQuest > 0 ? m_levelOfQuest : intOf(deviceStore().text(kinds[m_kind].storeKey));
}

int SearchInfoView::pointForQuest() {
    auto* guide = TaskGuideController::share();
    if (kindOfQuest() == m_kind + 1 && guide->target != TaskGuideController::nothing) {
        guide->addForTaskGuide(m_searchButton);
        return guide->guideLevel;
    }
    // Choosing a kind that the quest isn't after ends the guidance for good: with the target
    // cleared, coming back to the quest's kind yields 0 too.
    if (kindOfQuest() != -1) {
        guide->removeTaskGuide();
        guide->target = TaskGuideController::nothing;
    }
    return 0;
}

/// Searches, and remembers the level that the player has chosen himself, to offer it again.
void SearchInfoView::onSearchClick() {
    auto level = int(m_level->getCount());
    // A level that the quest asked for isn't stored, so the player's own stays. Without one
    // `m_levelOfQuest` is 0, below the slider's range.
    if (level != m_levelOfQuest) deviceStore().set(kinds[m_kind].storeKey, CC_ITOA(level));
    sendAndWait(new WorldSearchPointCommand(m_kind, level));
    playSoundEffect("currency");
    closeSelf();
}
