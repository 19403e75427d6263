/*
 * Shows the pieces of an item side by side in a popup, each with the count held against the count
 * needed, and has them joined on a tap. The request goes out only when there are pieces and none
 * is short. Its success callback then plays the flashes and fills the counts anew at their end,
 * through the same routine that fills the popup in the first place.
 */
#include "game/items/bag/ComposeView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/equipment/forge/MatetialAni.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

/// The whole appears in a flash.
class ComposeAni : public CCAniNode {
public:
    ComposeAni() {
        if (setLayout("ComposeMaterial_compo")) getAnimationManager()->play("showAni");
    }
};

// Equal counts are enough: 5 held of 5 needed isn't short.
bool isShort(const NeededPiece& piece) { return toolOf(piece.itemId).getCNT() < piece.count; }

}  // namespace

bool ComposeView::init(int itemId) {
    if (!setLayout("ComposeMaterial")) return false;
    m_itemId = itemId;
    // Two ids are kept apart: the request names `m_itemId`, while the large icon and the count of
    // whole items belong to `m_targetId`.
    m_targetId = intOf(toolOf(itemId).para1);
    m_pieces = piecesNeededWith(toolOf(itemId));
    CCCommonUtils::createGoodsIcon(m_targetId, m_toCompose, {110, 110}, nullptr, m_target, m_targetdes);
    closeOnTapOutside(m_bg);
    fillBy(&ComposeView::UpdateNumShow);
    refillAfter(this, StateKind::Goods);
    return true;
}

void ComposeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_target, m_targetdes, m_toCompose, m_numTxt, m_materialposNode, m_effects));
    layout.handler("onCancelClick", this, &ComposeView::onFuseClick);  // it cancels nothing
}

// Spreads n pieces evenly about the middle, a step of width / (n + 1) apart, which leaves one step
// free at either edge. Three pieces on a width of 400 stand at -100, 0 and 100.
float ComposeView::placeOf(size_t slot) const {
    auto slots = float(m_pieces.size());
    return (float(slot) - (slots - 1) / 2) * m_bg->getContentSize().width / (slots + 1);
}

void ComposeView::UpdateNumShow() {
    m_numTxt->setString(CC_CMDITOA(toolOf(m_targetId).getCNT()));
    m_materialposNode->removeAllChildren();
    for (size_t slot = 0; slot < m_pieces.size(); ++slot) showPiece(slot);
}

void ComposeView::showPiece(size_t slot) {
    auto& piece = m_pieces[slot];
    auto* place = Node::create();
    place->setPositionX(placeOf(slot));
    CCCommonUtils::createGoodsIcon(piece.itemId, place, {90, 90});
    auto* count = Label::create(shareText(toolOf(piece.itemId).getCNT(), piece.count), "Arial", 22);
    count->setColor(isShort(piece) ? missingInkColor : inkColor);
    count->setPositionY(-70);
    place->addChild(count);
    m_materialposNode->addChild(place);
}

void ComposeView::onFuseClick() {
    // `any_of` is false for an empty list, so that case needs its own check; without it a request
    // would go out for an item that has no pieces.
    if (m_pieces.empty() || std::ranges::any_of(m_pieces, isShort)) {
        YesNoDialog::showYesDialog(textFor(Text::notEnoughPieces));
        return;
    }
    sendAndWait(new ItemComposeCommand(m_itemId), this, &ComposeView::successCall);
}

void ComposeView::successCall() {
    using namespace actions;
    if (!isRunning()) return;  // the player has gone on to something else
    m_effects->removeAllChildren();
    AnimationPart();
    auto untilWhole = std::make_shared<RefillPause>();  // the last step keeps it: no count changes before the item is whole
    // The whole flashes after 0.8 seconds, and the sparks and new counts follow at 0.9. The pause
    // is still held while the last step runs, so that step fills the counts itself.
    runAction(sequence({delay(0.8f), call([this] { AnimationCom(); }), delay(0.1f), call([this, untilWhole] {
                            ParticalShow();
                            UpdateNumShow();
                        })}));
}

void ComposeView::AnimationPart() {
    for (size_t slot = 0; slot < m_pieces.size(); ++slot) {
        auto* flash = MatetialAni::create();
        if (!flash) return;
        // `placeOf` counts from the middle of the pieces' node, but the flash hangs in
        // `m_effects`, hence the node's position is added.
        flash->setPosition(m_materialposNode->getPosition() + Vec2{placeOf(slot), 0});
        m_effects->addChild(flash);
    }
}

void ComposeView::AnimationCom() {
    auto* flash = make<ComposeAni>();
    flash->setPosition(m_toCompose->getPosition());
    m_effects->addChild(flash);
}

void ComposeView::ParticalShow() {
    for (int number = 1; number <= 8; ++number)
        if (auto* sparks = ParticleController::createParticle(fmt::format("CardOut_{}", number), m_toCompose->getPosition()))
            m_effects->addChild(sparks);
}
