/*
 * Runs the board on which artifacts are combined: five kinds to choose from, three places for the
 * pieces and one for the result. A tap on a kind goes to choose, which stores the id and redraws
 * through refresh. The craft button sends the chosen kind to the server, and showResult is called
 * by the owning view once the news of the combination arrives. Until bind has run, there are no
 * nodes to draw on.
 */
#include "game/equipment/ArtifactBoard.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The five kinds have consecutive ids, 201090 to 201094.
constexpr int firstKind = 201090, needed = 3;

}  // namespace

void ArtifactBoard::bind(LayoutBinder& layout, Object* owner) {
    bindNumbered(layout, "Button_{}", m_inputs, 4);
    layout.member("Node_100", m_result);
    layout.member("Node_2", m_stars);
    layout.members(BY_NAME(m_craftBtn));
    layout.member("Text_6", m_lackNote);
    for (int index = 0; auto& kind : m_kinds) {
        kind.itemId = firstKind + index;
        // Ids count from 0 and the layout's names from 1, hence the step between them: the first
        // kind is 201090 and sits in "Node_61". The handlers keep a reference into m_kinds, so the
        // board must stay where it is in memory.
        auto number = std::to_string(++index);
        layout.member("Node_6" + number, kind.button);
        layout.member("Sprite513_" + number, kind.icon);
        layout.member("CheckBox511_" + number, kind.chosenMark);
        layout.member("Text512_" + number, kind.count);
        setTapHandler(kind.button, owner, [this, &kind] { choose(kind.itemId); });
    }
}

void ArtifactBoard::refresh() {
    constexpr int mostStars = 5;
    for (auto& kind : m_kinds) {
        showInFrame(kind.icon, kind.itemId, 96);
        kind.count->setString(CC_CMDITOA(toolOf(kind.itemId).getCNT()));
        kind.chosenMark->setVisible(kind.itemId == m_chosenId);
    }
    bool canCraft = m_chosenId != 0 && toolOf(m_chosenId).getCNT() >= needed;
    m_craftBtn->setVisible(canCraft);
    m_lackNote->setVisible(!canCraft);
    m_lackNote->setString(textFor(m_chosenId == 0 ? Text::chooseWhatToCombine : Text::notEnoughMaterials));
    int colourOfResult = toolOf(m_chosenId).color + 1;
    // One star more than the colour's number: a chosen colour of 1 makes a piece of colour 2,
    // which shows 3 stars. It stops at 5.
    showStars(m_stars, canCraft ? std::min(colourOfResult + 1, mostStars) : 0);
    for (auto& input : m_inputs) {
        input->removeAllChildren();
        if (canCraft) showInFrame(input, m_chosenId, 100);
    }
}

// The count is not checked here; refresh shows the button only when at least three are held.
void ArtifactBoard::craft() const {
    playSoundEffect("currency");
    equipment().startMaterialCreate(m_chosenId, MaterialCreateCommand::Materials);
}

void ArtifactBoard::showResult() {
    auto& made = toolOf(tools().m_lastPushToolId);
    showInFrame(m_result, made.itemId, 112);
    CCCommonUtils::flyWarning(made.getName() + textFor(Text::artifactCrafted));
}

void ArtifactBoard::choose(int itemId) {
    playSoundEffect("currency");
    m_chosenId = itemId;
    // The last result would otherwise stay beside a new choice.
    m_result->removeAllChildren();
    refresh();
    // The choice stands even with too few pieces; the board then shows the note in place of the
    // button.
    if (toolOf(itemId).getCNT() < needed) CCCommonUtils::flyWarning(textFor(Text::notEnoughMaterials));
}
