/*
 * Carries out the use of an item from the bag, from the first tap to the request. begin turns away
 * hindered items, sends some to screens of their own, and leads the rest to sureToUseTool, with or
 * without a question. That one checks again and calls onUseTool, which decides by type, then
 * through useInItsOwnWay, then by id, and falls back on usePlainly. The item is kept only as
 * m_itemId and looked up at each step, since its count may change while a dialog is open.
 */
#include "game/items/bag/BagItemUse.h"

#include "game/alliance/territory/AllianceMoveCityConfirmView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/status/CityFire.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/window/ChatView.h"
#include "game/common/Bonuses.h"
#include "game/common/texts/Names.h"
#include "game/events/ActivityController.h"
#include "game/items/bag/ComposeView.h"
#include "game/items/ItemEffects.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/MailService.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/Whereabouts.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/CityMoves.h"
#include "game/world/popups/TreasureMapView.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

void openHornChat() {
    constexpr int withHorn = 1;
    if (!chat().getIsNoticeOpen()) return;
    if (state().android_native_chat == 1) ChatServiceVantor::showChatActivityFromGame(ServiceChannel::Country, true);
    else openFullView(ChatView::create(ChatChannel::Country, "", withHorn));
}

void writeGiftMail(int wrapping) {
    // Only this wrapping needs an alliance; the other gifts go straight to the letter.
    if (wrapping == ItemId::AllianceGift && !player().isInAlliance())
        YesNoDialog::showYesDialog(textFor(Text::itemNeedsAlliance));
    else popups().addPopupInViewWithAnim(MailWritePopUpView::createWithGift("", 0, wrapping));
}

void moveToAlliance() {
    if (player().isInAlliance()) openPopup(AllianceMoveCityConfirmView::create());
    else CCCommonUtils::flyText(textFor(Text::joinAllianceFirst));
}

void moveBuilding() {
    // Buildings are moved in the city, so an open world map ends this with a warning and leaves
    // the popups alone.
    if (WorldMapView::instance()) return CCCommonUtils::flyWarning(textFor(Text::buildingsMoveInCity));
    popups().removeAllPopupView();
    city().OpenMoveBuild();
}

}  // namespace

void BagItemUse::begin() {
    if (tellIfHindered()) return;
    switch (m_itemId) {
        case ItemId::Horn: return openHornChat();
        case ItemId::Gift:
        case ItemId::GiftBox:
        case ItemId::AllianceGift: return writeGiftMail(m_itemId);
        // Leaves early because offerRepair puts its own question, or says that none is needed.
        case ItemId::WallRepair: return offerRepair();
    }
    if (m_itemId >= ItemId::FirstTreasureMap && m_itemId <= ItemId::LastTreasureMap) {
        if (!tellIfInCrossFight()) openPopup(TreasureMapView::create(item().color, m_itemId));
        return;
    }
    // An item with useall 1 comes here only when there are at least two; a single one goes on to
    // the question below.
    if (isUsedInNumbers()) return openPopup(ToolNumSelectView::create(m_itemId));
    // A piece and AllianceMove lead to a screen or a hint of their own in onUseTool, so a question
    // would only come in between.
    bool needsNoQuestion = m_itemId == ItemId::FirstBox || m_itemId == ItemId::AllianceMove || !item().getActId().empty() ||
                           item().type == ToolType::Piece;
    if (needsNoQuestion) return sureToUseTool();
    // The guide hears of a renaming as soon as the question is put, for other items only from
    // sureToUseTool.
    if (m_itemId == ItemId::Rename) tellGuide("GD_use");
    confirm();
}

ToolInfo& BagItemUse::item() const { return toolOf(m_itemId); }

// With none left the answer is true without a message; tellIfUnusable is asked only about an item
// that is there.
bool BagItemUse::tellIfHindered() const { return item().getCNT() < 1 || tellIfUnusable(item()); }

bool BagItemUse::isUsedInNumbers() const { return item().useall == 1 && item().getCNT() > 1; }

void BagItemUse::ask(const std::string& question, void (BagItemUse::*onYes)()) {
    YesNoDialog::show(question, Callback::create(this, onYes));
}

void BagItemUse::confirm() { ask(textFor(Text::askToUseItem, item().getName()), &BagItemUse::sureToUseTool); }

void BagItemUse::offerRepair() {
    // A full wall counts as whole: at 1000 of 1000 there is nothing to repair, at 999 the question
    // comes.
    if (CityFire::defence() < CityFire::defenceOfWall()) {
        playSoundEffect("currency");
        confirm();
    } else {
        YesNoDialog::showYesDialog(textFor(Text::wallNeedsNoRepair));
    }
}

void BagItemUse::sureToUseTool() {
    playSoundEffect("determine");
    // Checked again, because the last item may have gone while the question was open.
    if (tellIfHindered()) return;
    onUseTool();
    tellGuide("GD_use");
    // Comes after the use, as usePlainly still needs the button for its waiting sign.
    if (m_itemId == ItemId::Fireworks || m_itemId == ItemId::GrandFireworks) popups().removeAllPopupView();
}

void BagItemUse::onUseTool() {
    constexpr int gathering = 8;
    if (item().type == ToolType::Piece) return openPopup(ComposeView::create(m_itemId));
    if (item().type == ToolType::WorldItem || item().type == ToolType::AllianceMonster) {
        if (!tellIfInCrossFight()) CityMoves::gotoAddWorldItems(m_itemId);
        return;
    }
    // True ends the matter even if no screen was opened, so these items never reach the switch
    // below.
    if (useInItsOwnWay(item())) return;
    switch (m_itemId) {
        case ItemId::AllianceMove: return moveToAlliance();
        case ItemId::WoodBoost: return offerBoost(BuildingType::Wood);
        case ItemId::FoodBoost: return offerBoost(BuildingType::Food);
        case ItemId::IronBoost: return offerBoost(BuildingType::Iron);
        case ItemId::StoneBoost: return offerBoost(BuildingType::Stone);
        case ItemId::BuildingMove: return moveBuilding();
        case ItemId::GatheringBoost:
            // A running effect is repeated only after a yes; without one the item is used at once.
            return CCCommonUtils::hasSpeedEffect(gathering) ? ask(textFor(Text::askToRepeatEffect), &BagItemUse::usePlainly)
                                                            : usePlainly();
    }
    auto activity = item().getActId();
    // Only a token that names an activity opens that activity; other items with such an id are
    // used plainly.
    if (activity.empty() || item().type != ToolType::Token) return usePlainly();
    events().createRwdViewByActId(activity);
}

void BagItemUse::usePlainly() {
    Waiting waiting(m_button);
    tools().useTool(m_itemId);
}

void BagItemUse::offerBoost(int buildingType) {
    auto name = CCCommonUtils::getNameById(std::to_string(buildingType));
    // Kept in a member because the answer to the question comes later and onBoostBuild takes no
    // arguments. Zero or less means that no building can be boosted.
    m_boostBuilding = city().getCanBoostBuild(buildingType);
    if (m_boostBuilding <= 0) return CCCommonUtils::flyWarning(textFor(Text::noBuildingToBoost, name));
    ask(textFor(Text::askToBoostBuilding, std::to_string(city().getFunbuildById(m_boostBuilding).level), name),
        &BagItemUse::onBoostBuild);
}

/// Boosts a building. The boost and the count are shown ahead of the reply; a refusal takes both back.
void BagItemUse::onBoostBuild() {
    // The item was there when the question was put but may be gone by the time of the answer.
    if (item().getCNT() < 1) return;
    sendAndWait(startBoost(m_boostBuilding, m_itemId), m_button);
    post(News::buildingBoosted, boxed(m_boostBuilding));
}

// True means that nothing is left to do, also when the count is zero and nothing opened. False
// hands the item back to onUseTool.
bool useInItsOwnWay(const ToolInfo& item) {
    switch (item.itemId) {
        case ItemId::Portrait: openPopup(ChangePicView::create()); return true;
        case ItemId::Rename:
            if (item.getCNT() > 0) openPopup(ChangeNickNameView::create());
            return true;
        case ItemId::RandomMove:
            if (item.getCNT() < 1) return true;
            // The place is noted now, when the move is requested. Once it is done, the popups are
            // closed only if the player has not gone on elsewhere.
            CityMoves::afterCityMove({.goodsId = item.uuid}, [place = Whereabouts()] {
                if (!place.hasGoneOn()) popups().removeAllPopupView();
            });
            return true;
        default: return false;
    }
}
