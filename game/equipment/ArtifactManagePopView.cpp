/*
 * Shows the artifact that works in one village, with its remaining time, and the ones in the bag
 * that could take its place. updateUI rebuilds the bag's list, the crafting board and the display;
 * drawTool alone runs each second for the countdown. A tap on a row either selects an artifact for
 * the place button or, while another is at work, asks whether to replace it. Both ways end in
 * place, which sends the command. The village is kept by its building key and looked up anew each
 * time, so the display follows the city's present data.
 */
#include "game/equipment/ArtifactManagePopView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/News.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/Equipment.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/villages/Village.h"

using namespace engine;

namespace {

enum ArtifactTab { Placing, Crafting };
constexpr int64_t minute = 60;  // an artifact's time is written in minutes

/// A kind of artifact in the bag.
class ArtifactItem : public ListRow {
public:
    ArtifactItem() { setLayout("Artifact_cell.csb"); }
    void setData(int itemId, int chosenId) {
        auto& artifact = toolOf(itemId);
        showInFrame(m_icon, itemId, 106);
        showQuality(m_stars, artifact.color);
        m_name->setString(artifact.getName());
        m_yield->setString(artifact.getDescription());
        // Whole hours, rounded down: 90 minutes read as 1.
        m_duration->setString(textFor(Text::artifactLastsHours, std::to_string(artifact.time / 60)));
        m_count->setString(CC_CMDITOA(artifact.getCNT()));
        m_chosenMark->setVisible(itemId == chosenId);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_icon, m_count, m_name, m_stars, m_yield, m_duration, m_chosenMark));
    }

    CCSafeObject<Node> m_icon, m_stars;
    CCSafeObject<Label> m_count, m_name, m_yield, m_duration;
    CCSafeObject<NineSlice> m_chosenMark;
};

}  // namespace

bool ArtifactManagePopView::init(int tile) {
    auto* village = city().getVillageByWorldPoint(tile);
    // Without a village the view is not created, and the layout is not even loaded.
    if (!village || !setLayout("Artifact.csb")) return false;
    setTitleName(textFor(Text::artifactTitle));
    m_buildingKey = village->itemId;
    m_list = ListView::create(m_listPlace);
    m_list->setEmptyNote(m_emptyNote);
    // The row is an index into m_held, so the list must be shown from that same vector, in the
    // same order.
    m_list->onRowTap([this](int row) { choose(m_held[row]); });
    m_tabs.bind(this, {m_placingTab, m_craftingTab}, [this](int tab) {
        playSoundEffect("currency");
        showTab(tab);
    });
    m_tabs.mark(Placing);
    showTab(Placing);

    fillBy(&ArtifactManagePopView::updateUI);
    refillAfter(this, StateKind::Goods);
    observe(News::materialsCombined, &ArtifactManagePopView::changeMateCnt);
    // When the artifact at work runs out, this also brings back the chosen one and the button,
    // without a refill.
    everySecond(&ArtifactManagePopView::drawTool);
    return true;
}

void ArtifactManagePopView::bindLayout(LayoutBinder& layout) {
    layout.member("CheckBox_3", m_placingTab);
    layout.member("CheckBox_2", m_craftingTab);
    layout.member("FileNode_1", m_placingPage);
    layout.member("Node_1", m_craftingPage);
    layout.member("Panel_1", m_listPlace);
    layout.members(BY_NAME(m_emptyNote));
    layout.member("Sprite_137", m_icon);
    layout.member("Text_94", m_name);
    layout.member("Text_110", m_yield);
    layout.member("Text_112", m_time);
    layout.member("Button_1", m_placeBtn);
    layout.handler("onPlaceClick", this, &ArtifactManagePopView::onPlaceClick);
    layout.handler("onCraftClick", this, &ArtifactManagePopView::onCraftClick);
    m_board.bind(layout, this);
}

void ArtifactManagePopView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::Artifacts); }

// Both an empty place and a time that has passed give 0, so callers need only ask whether the
// result is above 0.
int64_t ArtifactManagePopView::secondsLeft() const {
    auto& village = city().getFunbuildById(m_buildingKey);
    return village.goodsId > 0 ? std::max<int64_t>(int64_t(village.effectTime) - gameTime(), 0) : 0;
}

void ArtifactManagePopView::updateUI() {
    // A copy, because it is filtered and sorted for display and the controller's own list must
    // stay as it is.
    m_held = tools().m_type20Tools;
    std::erase_if(m_held, [](int id) { return toolOf(id).getCNT() < 1; });
    // Higher ids come first, which puts the better artifacts on top.
    std::ranges::sort(m_held, std::greater());
    // Forgets a choice whose last piece is gone. This has to come before the list and drawTool,
    // which both read m_chosenId.
    if (std::ranges::count(m_held, m_chosenId) == 0) m_chosenId = 0;
    m_list->show<ArtifactItem>(m_held, m_chosenId);
    m_board.refresh();
    drawTool();
}

// Turns the artifact's minutes into seconds and adds the village's bonus: 480 minutes are 28800
// seconds before the bonus. A village that is not found adds nothing.
int64_t ArtifactManagePopView::secondsHere(const ToolInfo& artifact) const {
    auto village = Village::at(city().getFunbuildById(m_buildingKey).worldPointId);
    return artifact.time * minute + (village ? village->extraArtifactSeconds() : 0);
}

/// Shows the artifact at work, or else the chosen one.
void ArtifactManagePopView::drawTool() {
    int64_t left = secondsLeft();
    auto& artifact = left > 0 ? city().getArtifactType(m_buildingKey) : toolOf(m_chosenId);
    bool isThere = artifact.itemId > 0;
    // Only an empty place can be filled with this button; replacing goes through the question in
    // choose.
    m_placeBtn->setEnabled(left == 0 && isThere);
    // Counts down for the artifact at work; for a chosen one it is the full time that it would
    // last here.
    m_time->setString(isThere ? CC_SECTOA(left > 0 ? left : secondsHere(artifact)) : "");
    // The time above changes every second, the rest only with the artifact, so the picture is not
    // rebuilt each time. m_drawnId starts at -1 so that the first call draws even when nothing is
    // chosen.
    if (std::exchange(m_drawnId, artifact.itemId) == artifact.itemId) return;
    m_name->setString(isThere ? artifact.getName() : "");
    m_yield->setString(isThere ? artifact.getDescription() : textFor(Text::chooseVillageArtifact));
    m_icon->removeAllChildren();
    if (isThere) showInFrame(m_icon, artifact.itemId, 116);
}

// Only switches the pages; updateUI keeps both of them filled, whichever is visible.
void ArtifactManagePopView::showTab(int tab) {
    m_placingPage->setVisible(tab == Placing);
    m_craftingPage->setVisible(tab == Crafting);
}

void ArtifactManagePopView::choose(int itemId) {
    playSoundEffect("currency");
    // Agreeing places the tapped artifact at once and leaves m_chosenId alone. With nothing at
    // work, the tap only selects, and the place button does the rest.
    if (secondsLeft() > 0) {
        YesNoDialog::showYesDialog(textFor(Text::askToReplaceArtifact),
                                   Callback::create(this, [this, itemId](Object*) { place(itemId); }));
        return;
    }
    m_chosenId = itemId;
    updateUI();
}

void ArtifactManagePopView::place(int itemId) {
    playSoundEffect("currency");
    // The place button passes m_chosenId, which is 0 while nothing is chosen.
    if (itemId == 0) return;
    auto& village = city().getFunbuildById(m_buildingKey);
    sendAndWait(new BuildingAddOutPutCommand(village.uuid, m_buildingKey, "", std::to_string(itemId)), this, [this](Object*) {
        // Cleared only in the callback, so the choice stays on display while the command is under
        // way.
        m_chosenId = 0;
        updateUI();
    });
}

// The board shows the new piece first, then updateUI brings the counts and the list up to date.
void ArtifactManagePopView::changeMateCnt() {
    m_board.showResult();
    updateUI();
}
