/*
 * Shows what the lord wears in one place of the body and which pieces from the bag could go there.
 * A tap on a row or its buttons reaches choose, which starts the flight of the picture and asks
 * the server for the exchange. The news of the changed wardrobe then leads to refresh, which
 * redraws the worn piece and drops the list in again. m_canTouch is shared by all these steps: it
 * is cleared when an exchange or the drop begins, and set again when the list has landed. In the
 * mode LookingOn, a tap on a piece closes the view instead.
 */
#include "game/equipment/EquipNewUseView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentRow.h"
#include "game/equipment/forge/EquipmentListView.h"
#include "game/equipment/forge/Forging.h"
#include "game/equipment/forge/LongJingStoreView.h"
#include "game/equipment/News.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using namespace actions;

namespace {

// Indexed by site, so the order must match the numbers of the places of the body.
constexpr std::array siteNames{Text::equipmentWeapon, Text::equipmentHelmet, Text::equipmentCoat,   Text::equipmentTrousers,
                               Text::equipmentBoots,  Text::equipmentRing,   Text::equipmentCrystal};

/// A piece in the bag, with the button that puts it on.
class EquipNewUseCell : public EquipmentRow {
public:
    EquipNewUseCell() {
        setLayout("EquipmentListCell");
        m_forgeBtn->setTitle(textFor(Text::putOnEquipment));
    }

    void setData(const std::string& uuid, int recommendedId, EquipNewUseView* wardrobe) {
        m_uuid = uuid;
        m_wardrobe = wardrobe;
        auto& piece = equipment().getPiece(uuid);
        describe(piece);
        if (piece.id != 0) showInFrame(m_picNode, piece.id, 100);
        m_recommend->setVisible(piece.id == recommendedId);
        showWhetherWearable(m_forgeBtn, piece);
    }

    // Passes on where the picture is on the screen, so that the flight can begin there. The row
    // itself and both of its buttons end up here.
    void onTapped() override { m_wardrobe->choose(m_uuid, m_picNode->toWorld({})); }

private:
    void bindLayout(LayoutBinder& layout) override {
        EquipmentRow::bindLayout(layout);
        layout.member("m_Recommend", m_recommend);
        layout.handler("onForgeBtnClick", this, &EquipNewUseCell::onTapped);
        layout.handler("onViewBtnClick", this, &EquipNewUseCell::onTapped);
    }

    std::string m_uuid;
    EquipNewUseView* m_wardrobe = nullptr;
    CCSafeObject<Node> m_recommend;
};

// Takes the id of the queue by value, as the answer comes after this function has returned. The
// armoury is looked up only then, and the news is posted after the collecting has been started.
void offerToCollect(int qid) {
    YesNoDialog::show(textFor(Text::askToCollectForged), [qid] {
        int armoury = city().getMaxLvBuildByType(BuildingType::Armoury);
        queues().autoHavestEquip(qid);
        post(News::productsTaken, boxed(armoury));
    });
}

}  // namespace

bool EquipNewUseView::init(int site, Mode mode) {
    if (!setLayout("EquipNewUseView")) return false;
    m_site = site;
    m_mode = mode;
    // The cast also makes a negative site too large, so one check covers both ends; such a site
    // gets no title.
    if (size_t(site) < siteNames.size()) {
        setTitleName(textFor(siteNames[site]));
        m_noEquipLabel->setString(textFor(Text::nothingWornHere, textFor(siteNames[site])));
    }
    if (site == EquipmentInfo::longSite) m_properties.markAsGrown(4);
    // Clips the list to its frame, since onPlayDropTable lets it come in from 500 above its place.
    auto* window = CCClipNode::create(m_infoList->getContentSize());
    m_infoList->addChild(window);
    m_list = ListView::create(window);

    constexpr float secondsOfFlight = 1.5f;
    fillBy(&EquipNewUseView::refresh);
    // The flight in onPlayPutOnEquip takes 0.5 + 0.3 + 0.2 + 3 * 0.1 = 1.3 seconds, and refresh
    // wipes its picture away. A longer flight needs a longer delay here.
    observe(News::wardrobeChanged, [this] { runAction(sequence({delay(secondsOfFlight), call([this] { refresh(); })})); });
    observe(News::wornPowerChanged, &EquipNewUseView::showPowerChange);
    return true;
}

void EquipNewUseView::bindLayout(LayoutBinder& layout) {
    m_properties.bind(layout, "m_prar{}Label", "m_num{}Label", 5);
    layout.members(BY_NAME(m_noEquipLabel, m_equipNode, m_iconNode, m_particle, m_takeOffBtn, m_nameLabel, m_lvLabel, m_infoList,
                           m_playNode));
    layout.handler("onTakeOffClick", this, &EquipNewUseView::onTakeOffClick);
    layout.handler("qianwangbtn", this, &EquipNewUseView::onGoToClick);
}

Node* EquipNewUseView::getGuideNode(std::string_view) const {
    // Searched from the last row up; indices for which rowAt gives no cell are passed over.
    for (int index = m_list->count() - 1; index >= 0; --index)
        if (auto* row = m_list->rowAt<EquipNewUseCell>(index)) return row->getGuideNode();
    return nullptr;
}

void EquipNewUseView::choose(const std::string& uuid, Vec2 place) {
    // Stops a second tap from sending another exchange while the first is still being played.
    if (!m_canTouch) return;
    if (m_mode == LookingOn) return leave();
    auto& piece = equipment().getPiece(uuid);
    // A piece above the lord's level is refused before anything is locked or sent, so the view
    // stays usable. The guide is cleared too, as the step it pointed to cannot be done.
    if (piece.level > player().level) {
        YesNoDialog::showYesDialog(textFor(Text::wearingNeedsHigherLevel, CC_ITOA(piece.level)));
        return GuideController::share()->setGuide("");
    }
    playSoundEffect("currency");
    // Must come before the request, while the old piece is still the worn one.
    EquipmentController::rememberWorn(m_site);
    // Stays locked until the news of the change has led to refresh and the list has dropped in,
    // 1.8 seconds after that news.
    m_canTouch = false;
    onPlayPutOnEquip(piece.id, place);
    Waiting waiting;
    equipment().startPutOnEquipment(uuid);
    tellGuide("Equip_btn");
}

// Clears the flight's picture first, because showWorn now draws the same piece in its proper
// place.
void EquipNewUseView::refresh() {
    m_playNode->stopAllActions();
    m_playNode->removeAllChildren();
    showWorn();
    m_list->show<EquipNewUseCell>(equipment().FindEquipmentsByType(m_site), equipment().getMyMaxPowerEquip(m_site), this);
    onPlayDropTable();
}

void EquipNewUseView::showWorn() {
    auto& worn = equipment().getPiece(equipment().FindOnEquipBySite(m_site));
    m_noEquipLabel->setVisible(worn.id == 0);
    m_equipNode->setVisible(worn.id != 0);
    // With nothing worn, the hidden node keeps its old contents; they are drawn anew before it is
    // shown again.
    if (worn.id == 0) return;
    showInFrame(m_iconNode, worn.id, 110);
    if (m_site == EquipmentInfo::longSite) showCrystalGlitter(m_particle, worn.color);
    m_nameLabel->setString(textFor(worn.name));
    m_lvLabel->setString(levelText(worn.level));
    m_properties.show(worn);
}

void EquipNewUseView::onPlayDropTable() {
    m_canTouch = false;
    // An earlier drop that is still running would otherwise move the list too and unlock it too
    // soon.
    m_list->stopAllActions();
    m_list->setPosition(0, 500);
    m_list->runAction(sequence({moveTo(0.3f, {}), call([this] { m_canTouch = true; })}));
}

/// Lets the piece fly to the middle of the window, and from there into the place of the worn one.
void EquipNewUseView::onPlayPutOnEquip(int itemId, Vec2 start) {
    auto* picture = Node::create();
    showInFrame(picture, itemId, 110);
    showIcon(m_playNode, "Lord_icon_box.png", 122);
    m_playNode->addChild(picture);
    // The last flight left the node at a scale of 0.9.
    m_playNode->setScale(1);
    auto* stage = m_playNode->getParent();
    m_playNode->setPosition(stage->toNode(start));

    // Points are turned into the coordinates of the flying node's parent, since moveTo works in
    // those and the icon hangs in another part of the layout.
    Vec2 middle{getContentSize().width / 2, getContentSize().height / 2}, target = stage->toNode(m_iconNode->toWorld({}));
    auto* rise = parallel({exponentialInOut(moveTo(0.5f, middle)), exponentialInOut(scaleTo(0.5f, 1.5f))});
    auto* land = parallel({moveTo(0.2f, target), scaleTo(0.2f, 0.8f)});
    auto* sparkle = call([this] { addParticles(m_playNode, "ScienceOut", 8, {}, 1.2f); });
    // Grows to 1.5 on the way to the middle, rests there, shrinks into the place and ends with a
    // small bounce.
    m_playNode->runAction(
        sequence({rise, delay(0.3f), land, sparkle, scaleTo(0.1f, 1), scaleTo(0.1f, 0.85f), scaleTo(0.1f, 0.9f)}));
}

void EquipNewUseView::onTakeOffClick() {
    auto worn = equipment().FindOnEquipBySite(m_site);
    // Nothing is sent when the place is empty or an exchange is still being played.
    if (!m_canTouch || worn.empty()) return;
    playSoundEffect("cancel");
    // As in choose, the refresh after the news gives the touch back.
    m_canTouch = false;
    Waiting waiting;
    equipment().startTakeOffEquipment(worn);
}

/// Crystals are bought, all else is forged.
void EquipNewUseView::onGoToClick() {
    bool isForCrystals = m_site >= EquipmentInfo::longSite;
    // Asked before the lock, so the hint about the missing forge appears even during an animation.
    // Crystals need no forge.
    if (!isForCrystals && Forging::buildingKey() == 0)
        return CCCommonUtils::flyHint("quest_icon_1.png", "", textFor(Text::equipmentNeedsForge));
    if (!m_canTouch) return;
    playSoundEffect("currency");
    // The order decides: finished work in the forge is offered first, even in the mode LookingOn,
    // and only without it does the view close or open the forge's list for this site.
    if (isForCrystals) openFullView(LongJingStoreView::create());
    else if (auto* finished = queues().findDone(QueueType::Forging)) offerToCollect(finished->qid);
    else if (m_mode == LookingOn) leave();
    else openFullView(EquipmentListView::create(m_site));
}

void EquipNewUseView::leave() {
    playSoundEffect("cancel");
    leaveView(this);
}
