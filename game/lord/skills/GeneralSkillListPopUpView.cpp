/*
 * Shows a general's three skill trees as tabs, saves changed levels and gives spent points back.
 * showTab sets m_abilityId and refresh rebuilds the cells of that tree; a tapped cell opens
 * GeneralSkillUpdatePopUpView, and the news it posts on closing marks the tree dirty and leads to
 * another refresh. save sends a dirty tree on a tab change or on exit, so it has to run while
 * m_abilityId still names that tree. One button either takes a tree that is still on offer or
 * starts a reset, which runs from quote and confirmation through the command to flying balls and a
 * count-up of the free points.
 */
#include "game/lord/skills/GeneralSkillListPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/News.h"
#include "game/lord/skills/GeneralSkillUpdatePopUpView.h"
#include "game/lord/skills/SkillBalls.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/TreeBoard.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The hue tints the ground behind the tree, the color marks the chosen tab's labels, and guideStep
// is what the tutorial is told when the tab is tapped.
struct TreeLook {
    float hue;
    Color3 color;
    std::string_view guideStep;
};
// Indexed by tab, in step with abilityTrees and the tab buttons. The empty guideStep of the third
// makes onTabClick skip the guide.
constexpr TreeLook looks[] = {{20, {225, 52, 52}, "GS_tab1"}, {190, {0, 182, 227}, "GS_tab2"}, {108, {157, 227, 0}, ""}};

ToolInfo& resetItem() { return toolOf(ItemId::SkillReset); }
bool hasResetItem() { return resetItem().getCNT() > 0; }
/// An item pays for a reset, else gold.
int64_t goldForReset() { return hasResetItem() ? 0 : state().generalConfig.abilityResetCost; }

int freePoints() {
    auto* lord = GeneralManager::getLord();
    return lord ? generals().getTotalFreeSkillPoint(*lord) : 0;
}

void showTintedGround(Node* holder, float hue) {
    auto* ground = CCCommonUtils::addFilterSprite("UI_UseSkill_picture_blackwhite.png",
                                                  CCCommonUtils::covertHSBToRGB(hue, 0.77f, 1), 0, 1.04f, 4.4f);
    // The holder is emptied first because this runs on each change of tab; otherwise the grounds
    // would pile up.
    holder->removeAllChildren();
    CCCommonUtils::fitContainerSizeAndAddChild(holder, ground, CCCommonUtils::Fit::Stretched);
}

// One skill in the tree. It reads its level from the shared GeneralSkillInfo again whenever a save
// ends, so it needs no rebuild for that.
class GeneralSkillCell : public CCAniNode {
public:
    /// The balls of a reset fly over `layer` to `counter`.
    GeneralSkillCell(GeneralSkillInfo* skill, Node* layer, Node* counter) : m_skill(skill) {
        setLayout("Generaltianfu_01");
        showIcon(m_picNode, CCCommonUtils::getIcon(skill->skillId), 96)->setGrey(skill->isLocked());
        showIcon(m_skillItemBg, generals().getBgBySkill(skill->skillId), 108);
        m_nameLabel->setString(CCCommonUtils::getNameById(skill->skillId));

        onTap(m_touchLayer, &GeneralSkillCell::open);
        fillBy(&GeneralSkillCell::showLevel);
        for (auto news : {News::skillSaved, News::skillNotSaved}) observe(news, &GeneralSkillCell::showLevel);
        // The number of balls comes from the level at the moment of the news, so skillsReset has
        // to be posted while the old levels and these cells are still there.
        observe(News::skillsReset, [=, this] { flySkillBalls(layer, this, counter, m_skill->totalPoint); });
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_touchLayer, m_picNode, m_skillItemBg, m_lvLabel, m_nameLabel));
    }

    void showLevel() { m_lvLabel->setString(shareText(m_skill->totalPoint, m_skill->maxLv)); }
    void open() {
        // A skill whose general is not among the player's own, as in a stranger's tree, does not
        // open.
        if (!GeneralManager::findGeneral(m_skill->generalUid)) return;
        playSoundEffect("currency");
        openPopup(GeneralSkillUpdatePopUpView::create(m_skill));
        tellGuide("GS_" + m_skill->skillId);
    }

    CCSafeObject<GeneralSkillInfo> m_skill;
    CCSafeObject<NineSlice> m_touchLayer;
    CCSafeObject<Node> m_picNode, m_skillItemBg;
    CCSafeObject<Label> m_lvLabel, m_nameLabel;
};

}  // namespace

bool GeneralSkillListPopUpView::tellIfNotOpenYet() {
    if (hasLevelFor("talent")) return false;
    YesNoDialog::showYesDialog(textFor(Text::talentsNeedHigherLevel, CC_ITOA(levelNeededFor("talent"))));
    return true;
}

GeneralSkillListPopUpView* GeneralSkillListPopUpView::createForStranger(GeneralInfo* stranger, const std::string& abilityId) {
    auto* view = make<GeneralSkillListPopUpView>();
    // Has to be set before init, which already draws the first tree through showTab and asks
    // shownGeneral for its skills.
    view->m_stranger = stranger;
    return view->init({}, abilityId, {}) ? view : nullptr;
}

bool GeneralSkillListPopUpView::init(const std::string& generalUid, const std::string& abilityId, const std::string& skillId) {
    if (!setLayout("Generaltianfu_02")) return false;
    m_generalUid = generalUid;
    m_tabs.bind(this, m_tabButtons, &GeneralSkillListPopUpView::onTabClick);
    // An id that is neither of the first two trees opens the third tab.
    showTab(abilityId == abilityTrees[0] ? 0 : abilityId == abilityTrees[1] ? 1 : 2);
    // Comes after showTab, since the cell to scroll to is created there and refresh puts the old
    // offset back at its end.
    scrollTreeTo(m_container, skillId);

    fillBy(&GeneralSkillListPopUpView::showState);
    refillAfter(this, StateKind::Goods, &GeneralSkillListPopUpView::showResetCost);
    for (auto news : {News::skillSaved, News::skillNotSaved}) observe(news, &GeneralSkillListPopUpView::showPoints);
    observe(News::skillsChanged, [this] {
        m_isDirty = true;
        refresh();
    });
    observe(News::skillChosen, [this] {
        // Marked at once, not with the delayed refresh, so that leaving within the 0.7 seconds
        // still saves the tree.
        m_isDirty = true;
        scheduleOnce(&GeneralSkillListPopUpView::refresh, 0.7f);
    });
    if (general()) GuideController::share()->guideGeneralSkill();
    return true;
}

Node* GeneralSkillListPopUpView::getGuideNode(std::string_view name) const {
    if (name == "tab1") return m_tabButtons[0];
    if (name == "tab2") return m_tabButtons[1];
    return treeCell(m_container, name);
}

void GeneralSkillListPopUpView::bindLayout(LayoutBinder& layout) {
    for (size_t tab = 0; tab < m_tabButtons.size(); ++tab) {
        layout.member(fmt::format("m_tab{}", tab + 1), m_tabButtons[tab]);
        layout.member(fmt::format("m_tabTxt{}", tab + 1), m_tabTexts[tab]);
        layout.member(fmt::format("m_tabValue{}", tab + 1), m_tabValues[tab]);
    }
    layout.members(
        BY_NAME(m_container, m_skillResetBtn, m_expTxt, m_btnReseValue, m_parNode, m_aniContainer, m_resetNode, m_bNode));
    layout.handler("onSkillReset", this, &GeneralSkillListPopUpView::onSkillReset);
}

void GeneralSkillListPopUpView::showState() {
    showPoints();
    showResetCost();
}

GeneralInfo* GeneralSkillListPopUpView::general() const { return GeneralManager::findGeneral(m_generalUid); }

GeneralInfo* GeneralSkillListPopUpView::shownGeneral() const { return m_stranger ? m_stranger.get() : general(); }

// Gives the position in the general's ids, which is what the choose command sends: with ids {a, b,
// c} and b on show it is 1. A tree that the general already has, or that is not on offer, gives
// nullopt.
std::optional<int> GeneralSkillListPopUpView::offerIndex() const {
    auto* owner = general();
    if (!owner || owner->skills.contains(m_abilityId)) return std::nullopt;
    auto offer = std::ranges::find(owner->ids, m_abilityId);
    return offer == owner->ids.end() ? std::nullopt : std::optional(int(offer - owner->ids.begin()));
}

void GeneralSkillListPopUpView::onTabClick(int tab) {
    playSoundEffect("currency");
    // Must precede showTab, which overwrites m_abilityId; the other way round the changes would be
    // saved under the newly opened tree.
    save();
    showTab(tab);
    scrollTreeTo(m_container, {});
    if (!looks[tab].guideStep.empty()) tellGuide(looks[tab].guideStep);
}

void GeneralSkillListPopUpView::showTab(int tab) {
    m_tabs.mark(tab);
    m_abilityId = abilityTrees[tab];
    for (size_t other = 0; other < m_tabTexts.size(); ++other) {
        Color3 color = int(other) == tab ? looks[tab].color : Color3{255, 255, 255};
        m_tabTexts[other]->setColor(color);
        m_tabValues[other]->setColor(color);
    }
    showTintedGround(m_parNode, looks[tab].hue);
    refresh();
}

void GeneralSkillListPopUpView::refresh(float) {
    // Laying out the tree anew may move the list, so the offset is kept and restored; the player
    // stays where he was after raising a skill.
    Vec2 scrolled = m_container->getContentOffset();
    layOutTree(m_container, rowFor(m_abilityId), "skill", [this](auto& id) {
        // A skill that the general has no entry for still gets a cell, with an info made on the
        // spot.
        auto* skill = shownGeneral() ? shownGeneral()->getSkill(m_abilityId, id) : nullptr;
        return make<GeneralSkillCell>(skill ? skill : GeneralSkillInfo::create(id, 0, "", m_abilityId), m_aniContainer, m_expTxt);
    });
    m_container->setContentOffset(scrolled);
    showPoints();
}

void GeneralSkillListPopUpView::showPoints() {
    auto* owner = general();
    // Used points are shown for a stranger's general too, while the free points and the reset
    // button below depend on owning the general.
    for (size_t tab = 0; tab < m_tabValues.size(); ++tab)
        m_tabValues[tab]->setString(shownGeneral() ? CC_CMDITOA(shownGeneral()->getUsePoint(abilityTrees[tab])) : "");
    m_bNode->setVisible(owner);
    m_expTxt->setVisible(owner);
    // Enabled by used points in whichever tree, or by an offer for the tree on show, because the
    // same button also chooses a tree.
    m_skillResetBtn->setEnabled(owner && (generals().getTotalUsedSkillPoint(*owner) > 0 || offerIndex()));
    showFreePoints(freePoints());
}

void GeneralSkillListPopUpView::showFreePoints(int points) {
    m_expTxt->setString(textFor(Text::freeTalentPoints, CC_CMDITOA(points)));
}

void GeneralSkillListPopUpView::showResetCost() {
    showIcon(m_resetNode, hasResetItem() ? CCCommonUtils::getIcon(ItemId::SkillReset) : "ui_gold.png", 35);
    // With a reset item the price reads 1, meaning one item; without it, the gold cost.
    m_btnReseValue->setString(CC_CMDITOA(hasResetItem() ? 1 : goldForReset()));
}

void GeneralSkillListPopUpView::save() {
    // The flag is cleared as it is read, so a tab change followed by closing does not save the
    // same tree twice.
    if (std::exchange(m_isDirty, false) && general()) generals().saveAbility(*general(), m_abilityId);
}

void GeneralSkillListPopUpView::onSkillReset() {
    playSoundEffect("currency");
    // An offered tree is chosen instead of reset. offerIndex is empty for a tree already owned, so
    // the two uses of the button cannot overlap.
    if (auto index = offerIndex()) return chooseAbility(*index);
    if (!general() || !general()->skills.contains(m_abilityId)) return;
    m_resetPrice = QuotedPrice(goldForReset);
    askToReset();
}

void GeneralSkillListPopUpView::askToReset() {
    // Zero when an item pays. The dialog then keeps its usual button text.
    auto gold = int(m_resetPrice.quote());
    auto* dialog = YesNoDialog::show(textFor(Text::askToResetTalents),
                                     Callback::create(this, &GeneralSkillListPopUpView::confirmReset), gold);
    if (dialog && gold > 0) dialog->setYesText(textFor(Text::resetTalentPoints));
}

void GeneralSkillListPopUpView::chooseAbility(int index) {
    auto* command = new GeneralAbilityChooseCommand(m_generalUid, index);
    command->waitOver();
    // The view is held until the reply, and abilityId is copied because the player may have
    // changed tabs by then.
    sendAndThen(command, [this, kept = CCSafeObject<Node>(this), abilityId = m_abilityId](auto*) {
        if (!general()) return;
        generals().addGeneralAbility(*general(), abilityId);
        // With no ids left, offerIndex finds nothing more to offer.
        general()->ids.clear();
        // The reply can come after the popup was closed; going back then would close some other
        // view.
        if (isRunning()) goBack();
    });
}

void GeneralSkillListPopUpView::confirmReset() {
    // The price can rise while the dialog is open: if the last reset item is used up meanwhile, 0
    // becomes the gold cost. The player is then asked again with the new quote.
    if (tellIfPriceHasRisen(m_resetPrice)) return askToReset();
    playSoundEffect("diamonds");
    // Checks the current price, which is 0 under the same condition that makes the command below
    // name an item.
    if (tellIfTooLittleGold(goldForReset())) return;
    m_isDirty = false;  // a save that followed the reset would spend the points again
    sendAndWait(new GeneralSkillResetCommand(m_generalUid, hasResetItem() ? resetItem().uuid : ""), this,
                &GeneralSkillListPopUpView::onResetDone);
}

/// Lets the points fly back. The skills still have their old levels then: the balls are counted by them.
void GeneralSkillListPopUpView::onResetDone() {
    if (!general()) return;
    post(News::skillsReset);
    for (size_t tab = 0; tab < m_tabValues.size(); ++tab)
        flyTreeBalls(m_aniContainer, m_tabValues[tab], m_expTxt, general()->getUsePoint(abilityTrees[tab]));
    // The count-up starts from the free points as they stand before skillsChanged is posted.
    m_countedPoints = freePoints();
    m_skillResetBtn->setEnabled(false);
    scheduleOnce(&GeneralSkillListPopUpView::startCountUp, 0.9f);
    showResetCost();
}

void GeneralSkillListPopUpView::startCountUp(float) {
    using namespace actions;
    // Rebuilds the tree through refresh, which removes the cells the balls started from; hence the
    // 0.9 seconds of waiting before it.
    post(News::skillsChanged);
    m_expTxt->runAction(sequence({delay(0.05f), repeat(sequence({scaleTo(0.1f, 1.2f, 1.1f), scaleTo(0.1f, 1)}), 4)}));
    m_countsLeft = 6;
    schedule(&GeneralSkillListPopUpView::countUp, 0.3f);
    // The first step is shown at once, the others follow every 0.3 seconds.
    countUp();
}

void GeneralSkillListPopUpView::countUp(float) {
    // Five steps of one point, then the sixth call jumps to the total. From 3 with 40 free it
    // shows 4, 5, 6, 7, 8 and then 40; with 5 free it stops rising at 5.
    if (--m_countsLeft > 0) return showFreePoints(std::min(++m_countedPoints, freePoints()));
    unschedule(&GeneralSkillListPopUpView::countUp);
    showFreePoints(freePoints());
    m_aniContainer->removeAllChildren();
}
