/*
 * Shows the card of one piece the player owns, or of a mere kind of equipment. Both ways of
 * creation run init with the kind's id; then showOwnPiece stores a uuid, while showKind leaves it
 * empty and hides the buttons for wearing and destroying. That uuid decides what the other methods
 * do. Buttons send requests through the equipment controller, and the news of pieces gone comes
 * back to close the card.
 */
#include "game/equipment/bag/EquipInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/equipment/bag/MateCreateView.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/equipment/News.h"
#include "game/net/Waiting.h"
#include "game/texts/army/Battle.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Equipment.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// Closes the gaps between a crystal's properties, where those stand that it grows by itself: a mere kind has grown none.
EquipmentInfo withoutGaps(EquipmentInfo piece) {
    auto properties = propertiesOf(piece);
    piece.showByLevel.clear();
    piece.numByLevel.clear();
    for (int line = 1; auto& [number, property] : properties) {
        piece.showByLevel[line] = property.key;
        piece.numByLevel[line++] = property.value;
    }
    return piece;
}

}  // namespace

EquipInfoView* EquipInfoView::create(const std::string& uuid) {
    // The card goes by the piece's kind, so it can still name and price the piece once that is
    // gone.
    auto* card = makeInitialised<EquipInfoView>(equipment().getPiece(uuid).id);
    if (card) card->showOwnPiece(uuid);
    return card;
}

EquipInfoView* EquipInfoView::createWithEquipId(int itemId) {
    auto* card = makeInitialised<EquipInfoView>(itemId);
    if (card) card->showKind();
    return card;
}

bool EquipInfoView::init(int itemId) {
    m_itemId = itemId;
    // An id of 0 means there is no such kind, and the card is refused. kind() reads m_itemId,
    // which therefore has to be set first; the labels used below need the layout.
    if (kind().id == 0 || !setLayout("EquipInfoView")) return false;
    m_name1Label->setString(textFor(kind().name));
    showInFrame(m_picNode, itemId, 120);
    if (isCrystal()) m_destroyBtn->setTitle(textFor(Text::sellGoods));
    closeOnTapOutside(m_touchNode);
    fillBy(&EquipInfoView::showState);
    observe(News::piecesGone, &EquipInfoView::onPiecesGone);
    return true;
}

void EquipInfoView::bindLayout(LayoutBinder& layout) {
    m_properties.bind(layout, "m_info{}Label", "m_num{}Label", 5);
    layout.members(BY_NAME(m_touchNode, m_picNode, m_particle, m_name1Label, m_starsNode, m_msg2Label, m_desLabel, m_msg1Label,
                           m_mateBtn, m_destroyBtn, m_combineBtn));
    layout.member("zhuangbei_lv002", m_levelLabel);
    layout.handler("onClickMateBtn", this, &EquipInfoView::onClickMateBtn);
    layout.handler("onClickDestroyBtn", this, &EquipInfoView::onClickDestroyBtn);
    layout.handler("onClickCombineBtn", this, &EquipInfoView::openCombining);
}

const EquipmentInfo& EquipInfoView::kind() const { return equipment().getKind(m_itemId); }

bool EquipInfoView::isCrystal() const { return kind().site == EquipmentInfo::longSite; }

bool EquipInfoView::isOfBestColour() const { return kind().color == ForgingOdds::colours - 1; }

bool EquipInfoView::isWorn() const { return equipment().m_wornEquipMap.contains(m_uuid); }

// A card without a uuid shows a kind, which can't go away. Otherwise a piece that is gone shows by
// its id of 0.
bool EquipInfoView::isPieceGone() const { return !m_uuid.empty() && equipment().getPiece(m_uuid).id == 0; }

void EquipInfoView::showProperties(const EquipmentInfo& piece) {
    m_levelLabel->setString(levelText(piece.level));
    showQuality(m_starsNode, piece.color);
    m_properties.show(piece);
}

void EquipInfoView::showOwnPiece(const std::string& uuid) {
    m_uuid = uuid;
    showProperties(equipment().getPiece(uuid));
    if (isCrystal()) {
        showCrystalGlitter(m_particle, kind().color);
        for (int line : {2, 4}) m_properties.markAsGrown(line);
    }
}

/// Shows whether the piece is worn: then it can't be given away.
void EquipInfoView::showState() {
    if (isPieceGone()) return closeSelf();
    // There is no piece whose state could be shown: on the card of a kind, and until showOwnPiece
    // has stored the uuid.
    if (m_uuid.empty()) return;
    m_mateBtn->setTitle(textFor(isWorn() ? Text::takeOffEquipment : Text::wearEquipment));
    if (!isWorn()) showWhetherWearable(m_mateBtn, equipment().getPiece(m_uuid));
    // A worn piece leaves this button alone, so it stands in the middle; otherwise it mirrors the
    // destroy button, at -100 if that stands at 100.
    m_mateBtn->setPositionX(isWorn() ? 0 : -m_destroyBtn->getPositionX());
    m_destroyBtn->setVisible(!isWorn());
    // Combining needs a piece that is not worn, a colour that can still rise and enough spare
    // pieces of the same kind.
    m_combineBtn->setVisible(!isWorn() && !isOfBestColour() &&
                             equipment().sparePiecesOf(m_itemId).size() >= MateCreateView::needed);
}

void EquipInfoView::showKind() {
    // A copy, because kind() refers to the table's own entry, which must keep its values.
    EquipmentInfo sample = kind();
    sample.setLongProperty("");  // the table writes all of a crystal's properties into the first
    showProperties(withoutGaps(sample));
    m_msg1Label->setString(textFor(Text::propertiesCountWhenWorn));
    m_mateBtn->setVisible(false);
    m_destroyBtn->setVisible(false);
}

void EquipInfoView::openCombining() {
    playSoundEffect("currency");
    closeSelf();
    openFullView(MateCreateView::create(m_itemId, MaterialCreateCommand::Equipment));
}

void EquipInfoView::onClickMateBtn() {
    playSoundEffect("currency");
    closeSelf();
    Waiting waiting;
    // The tap is not checked here: if the lord's level is too low, startPutOnEquipment warns him
    // and sends nothing.
    if (isWorn()) equipment().startTakeOffEquipment(m_uuid);
    else equipment().startPutOnEquipment(m_uuid);
}

void EquipInfoView::onClickDestroyBtn() {
    // A crystal is sold at its cost, while other pieces are broken down for silver, so the
    // question names a different gain. Nothing is sent before the player says yes.
    auto question = isCrystal() ? textFor(Text::askToSellCrystal, textFor(kind().name), kind().cost)
                                : textFor(Text::askToBreakEquipment, CC_CMDITOA(kind().breakDown));
    YesNoDialog::show(question, Callback::create(this, &EquipInfoView::onYesDestroy));
}

// The card stays open until the answer has removed the piece; the news posted then reaches
// onPiecesGone, which closes it.
void EquipInfoView::onYesDestroy() {
    Waiting waiting;
    if (isCrystal()) equipment().startSellLongEquipment(m_uuid);
    else equipment().startDesEquipment(m_uuid);
}

/// Closes the card of a piece that is gone. The news may be about another one, whose card the player has closed by now.
void EquipInfoView::onPiecesGone(Object* brokenMark) {
    if (!isPieceGone()) return;
    // Taking a piece apart sends an object with the news, selling a crystal sends none, so the
    // silver is told only for the former.
    if (brokenMark)
        CCCommonUtils::flyWarning(textFor(Text::itemReceived, CC_CMDITOA(kind().breakDown) + textFor(Text::silverAfterNumber)));
    closeSelf();
}
