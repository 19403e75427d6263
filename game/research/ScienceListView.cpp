/*
 * Offers up to four categories of research as buttons and shows below which piece is under way. A
 * tap is not obeyed at once: `playClose` notes the slot in `m_selected` and fades the view out,
 * and `AnimationClose` then leaves or opens the tree. `onEnter` forgets the choice and fades the
 * view in again. The running piece is looked up anew each second and whenever its state changes,
 * so nothing about it is stored here.
 */
#include "game/research/ScienceListView.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/common/texts/Names.h"
#include "game/models/city/ScienceInfo.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/research/SciencePopupView.h"
#include "game/research/ScienceView.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Gives the first piece with time left, so one whose time is over but whose level is still due
// counts as not running. The pointer leads into the player's own records; callers use it at once
// and do not keep it.
const ScienceItemInfo* runningResearch() {
    for (auto& [id, research] : state().scienceInfo.infos)
        if (ScienceController::getSecondsLeft(research) > 0) return &research;
    return nullptr;
}

}  // namespace

bool ScienceListView::init(int buildingKey) {
    if (!setLayout("ScienceListView")) return false;
    setTitleOfBuilding(this, buildingKey);
    for (auto& bowl : {m_fireNode1, m_fireNode2}) lightTorch(bowl);
    // The slots need their categories before the running research is shown, because
    // `playCircleGlow` compares them with its tab.
    updateInfo();

    everySecond(&ScienceListView::showRunningResearch);
    observe(News::researchStateChanged, &ScienceListView::showRunningResearch);
    GuideController::share()->guideResearch();
    return true;
}

void ScienceListView::bindLayout(LayoutBinder& layout) {
    for (int number = 1; auto& slot : m_slots) {
        layout.member(fmt::format("m_btn{}", number), slot.button);
        layout.member(fmt::format("m_icon{}Node", number), slot.icon);
        layout.member(fmt::format("m_crNode{}", number), slot.glow);
        // The number rises only with this last name, so the four names of a slot share it: the
        // first gets `m_btn1`, `m_icon1Node`, `m_crNode1` and `m_name1Label`.
        layout.member(fmt::format("m_name{}Label", number++), slot.name);
    }
    layout.members(
        BY_NAME(m_fireNode1, m_fireNode2, m_sceinceNode, m_hintText, m_nameText, m_descriptionText, m_timeText, m_progrossBar));
    layout.handler("onBtn1Click", this, &ScienceListView::onCategoryClick<1>);
    layout.handler("onBtn2Click", this, &ScienceListView::onCategoryClick<2>);
    layout.handler("onBtn3Click", this, &ScienceListView::onCategoryClick<3>);
    layout.handler("onBtn4Click", this, &ScienceListView::onCategoryClick<4>);
    layout.handler("onClearCDClick", this, &ScienceListView::onClearCDClick);
}

void ScienceListView::playClose(int slot, bool force) {
    // The range is tested first, so that slot 0 never reaches the array. Slot 2 with a category is
    // noted as 2; slot 0 with force is noted as 0, which means going back; an empty slot without
    // force ends here.
    bool hasCategory = slot >= 1 && slot <= int(m_slots.size()) && m_slots[slot - 1].category != 0;
    if (!hasCategory && !force) return;
    m_selected = hasCategory ? slot : 0;
    getAnimationManager()->setCompletion(this, &ScienceListView::AnimationClose);
    getAnimationManager()->play("FadeOut");
}

Node* ScienceListView::getGuideNode(std::string_view categoryId) const {
    auto slot = std::ranges::find(m_slots, integerOf(categoryId), &Slot::category);
    // Empty slots hold category 0, so an id that reads as 0 would match one of them; the last test
    // keeps its button from being handed out.
    return isRunning() && slot != m_slots.end() && slot->category != 0 ? slot->button.get() : nullptr;
}

void ScienceListView::goBack() {
    playClose(0, true);
    tellGuide("SO_back");
}

void ScienceListView::onEnter() {
    m_selected.reset();
    // Without this, the end of the fade-in would call `AnimationClose` as well, which is meant for
    // the fade-out.
    getAnimationManager()->setCompletion(nullptr);
    getAnimationManager()->play("FadeIn");
}

void ScienceListView::updateInfo() {
    for (int category : academy().scienceTypeIds) {
        int position = rowFor(category)->integer("position");
        // Positions count from 1: position 3 fills `m_slots[2]`. A category placed outside 1 to 4
        // gets no button on this screen.
        if (position < 1 || position > int(m_slots.size())) continue;
        auto& slot = m_slots[position - 1];
        slot.category = category;
        slot.name->setString(CCCommonUtils::getNameById(std::to_string(category)));
        showIcon(slot.icon, CCCommonUtils::getIcon(category), 140);
    }
}

void ScienceListView::playCircleGlow() {
    auto* research = runningResearch();
    for (auto& slot : m_slots) {
        if (!research || research->tab != slot.category) {
            slot.glow->removeAllChildren();
        } else if (slot.glow->getChildren().empty()) {
            // This runs each second, so sparks are added only to an empty node; otherwise they
            // would pile up.
            showSparks(slot.glow, {"researching"});
            slot.glow->setScale(1.2f);
        }
    }
}

void ScienceListView::showRunningResearch() {
    playCircleGlow();
    auto* research = runningResearch();
    m_sceinceNode->setVisible(research);
    m_hintText->setVisible(!research);
    if (!research) return;
    m_nameText->setString(research->getName());
    m_descriptionText->setString(research->getDescription());
    m_timeText->setString(CC_SECTOA(ScienceController::getSecondsLeft(*research)));
    m_progrossBar->setPercent(ScienceController::getPercentDone(*research));
}

void ScienceListView::AnimationClose() {
    if (popups().getCurrentPopupView() != this) return onEnter();  // the player is busy with what has opened meanwhile
    // Nothing is chosen if the view was entered again during the fade.
    if (!m_selected) return;
    if (*m_selected == 0) {
        playSoundEffect("currency");
        leaveView(this);
    } else {
        // `playClose` has stored only 0 or a slot that exists and has a category, so the index
        // needs no further test.
        int category = m_slots[*m_selected - 1].category;
        openFullView(ScienceView::create(category));
        tellGuide(fmt::format("SC1_{}", category));
    }
}

void ScienceListView::onClearCDClick() {
    auto* research = runningResearch();
    // The research may have ended since the button was last shown.
    if (!research) return;
    playSoundEffect("determine");
    openPopup(SciencePopupView::create(research->scienceId));
}

template <int slot>
void ScienceListView::onCategoryClick() {
    playSoundEffect("currency");
    playClose(slot, false);
}
