/*
 * Presents a newly forged piece: its looks are filled in at the start, and on entering its icon
 * spins into view and gives off sparks. Whether sharing is offered is settled in `init`, but the
 * message goes out only on exit, if the box is still ticked. The site the player came from must be
 * set before the view is entered, as it picks the opening animation; it also tells whether the
 * button has another screen to open.
 */
#include "game/equipment/forge/EquipFinishView.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/chat/ChatLine.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentSharing.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/models/State.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/animations/BatchedEffects.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace actions;

namespace {

constexpr auto sharesKey = "equip_finish_share";

}  // namespace

bool EquipFinishView::init(int itemId) {
    if (!setLayout("EquipFinishView")) return false;
    m_itemId = itemId;
    m_nameLabel->setString(textFor(piece().name));
    m_levelLabel->setString(levelText(piece().level));
    showQuality(m_starsNode, piece().color);
    m_properties.show(piece());

    EquipmentSharing sharing;
    m_mayBeShared = player().isInAlliance() && sharing.isOffered && piece().color >= sharing.lowestColour;
    m_finishShareNode->setVisible(m_mayBeShared);
    // Ticked unless the device remembers otherwise.
    m_checkBox->setSelected(deviceStore().flag(sharesKey, true));
    // Taps are ignored while the long opening plays, so that a stray one doesn't close the card
    // unseen.
    closeOnTapOutside(m_touchNode, [this] {
        if (!isOpening()) closeSelf();
    });
    return true;
}

void EquipFinishView::bindLayout(LayoutBinder& layout) {
    m_properties.bind(layout, "m_msg{}Label", "m_msg{}Label_1", 4);
    layout.members(BY_NAME(m_touchNode, m_iconNode, m_starsNode, m_nameLabel, m_finishShareNode, m_checkBox, m_popNode));
    layout.member("zhuangbei_lv003", m_levelLabel);
    layout.handler("onShareClick", this, &EquipFinishView::onShareClick);
    layout.handler("onClickGoToBtn", this, &EquipFinishView::onClickGoToBtn);
}

void EquipFinishView::onEnter() {
    constexpr int helmets = 1;  // whoever has been looking at them need not wait for this to open
    getAnimationManager()->play(m_shownSite == helmets ? "FadeIn" : "Open");
    playBombEff();
}

void EquipFinishView::onExit() {
    // The exchange clears the flag, so a second exit can't tell the alliance twice. Membership is
    // asked again below because it may have ended since `init`.
    bool shares = std::exchange(m_mayBeShared, false) && m_checkBox->isSelected();
    if (!shares || !player().isInAlliance()) return;
    tellAllianceOf(piece(), ChatLine::ofGame(ChatPost::Equipment, Text::chatEquipmentForged, nameAndLevel(piece())));
}

const EquipmentInfo& EquipFinishView::piece() const { return equipment().getKind(m_itemId); }

void EquipFinishView::playBombEff() {
    auto* icon = showInFrame(m_iconNode, m_itemId, 120);
    // Kept before the icon shrinks to nothing, as the later sizes are multiples of it. Growing
    // takes 0.6 seconds, the rest 1 and the settling 0.2, so the whole lasts 1.8 seconds; the
    // sparks come at the largest size.
    float scale = icon->getScaleX();
    icon->setScale(0);
    icon->runAction(sequence({parallel({rotateBy(0.6f, 3 * 360), scaleTo(0.6f, 1.5f * scale)}), call([this] { playParticle(); }),
                              delay(1), scaleTo(0.2f, scale)}));
}

void EquipFinishView::playParticle() {
    auto* tones = tonesOfQuality(piece().color);
    for (auto* name : {"MallBag_1", "MallBag_2", "MallBag_3"}) {
        auto* sparks = addBatchedEffect(m_popNode, name);
        // Without tones for the quality the sparks keep the colours they came with.
        if (sparks && tones) sparks->settings.startColor.middle = tones->sparks;
    }
}

bool EquipFinishView::isOpening() const {
    // The shorter "FadeIn" does not count, so after it starts a tap may close the view at once.
    return getAnimationManager()->isPlaying() && getAnimationManager()->current() == "Open";
}

void EquipFinishView::onShareClick() { remember(sharesKey, m_checkBox->isSelected()); }

void EquipFinishView::onClickGoToBtn() {
    int site = piece().site;
    // Worked out before closing, so that nothing afterwards reads the fields of a closed view. If
    // the same site lies behind, closing is enough to show it.
    bool isShownBehind = site == m_shownSite;
    closeSelf();
    if (!isShownBehind) openFromPopup<EquipNewUseView>(site);
}
