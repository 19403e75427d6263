#include "game/items/use/UseToolView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/items/ItemId.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/store/vip/VipUtil.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/map/CityMoves.h"

using namespace engine;

namespace {

int64_t vipSecondsLeft() { return player().vipEndTime - gameTime(); }

}  // namespace

const std::map<std::string_view, UseToolView::Purpose> UseToolView::purposes{
    {"city.move", MoveCity},     {"march.cancel", Recall},      {"march.cancel.rally", RecallRally},
    {"change.nickName", Rename}, {"change.pic", Portrait},      {"use.mate.box", MaterialBox},
    {"use.vip", VipPoints},      {"use.vip.activity", VipTime}, {"lottery.buy1", Chips},
    {"lottery.buy2", Diamonds},
};

bool UseToolView::init(std::string_view kind, Dictionary* params, std::string_view titleKey) {
    auto* purpose = findIn(purposes, kind);
    if (!purpose || !setLayout("UseToolView")) return false;
    m_purpose = *purpose;
    m_params = params ? params : Dictionary::create();

    setTitleName(titleKey.empty() ? ownTitle() : textFor(titleKey));
    if (!isByNumber() && m_purpose != VipTime) giveListRoomOf(m_numTTF);
    m_list = ListView::create(m_infoList);

    everySecond(&UseToolView::onTimer);
    if (isRecall()) schedule(&UseToolView::onSecond, 1);
    observeEvent("msg_refreash_tool_data", &UseToolView::refreashData);
    refillAfter(this, StateKind::Goods, &UseToolView::refreashData);
    return true;
}

void UseToolView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList, m_numTTF)); }

void UseToolView::onExit() {
    if (m_purpose == VipTime && vipSecondsLeft() > 0) VipUtil::showVIPActiveView();
}

// What is shown

std::string UseToolView::ownTitle() const {
    switch (m_purpose) {
        case Recall: return textFor(Text::recallTroops);
        case RecallRally: return textFor(Text::recallRally);
        case Portrait: return textFor(Text::changePortrait);
        default: break;
    }
    auto ids = items();
    return ids.empty() ? "" : toolOf(ids.back()).getName();
}

std::vector<int> UseToolView::items() const {
    switch (m_purpose) {
        case MoveCity:
            if (toolOf(ItemId::FreeMove).getCNT() > 0) return {ItemId::FreeMove, ItemId::Move};
            return {ItemId::Move};
        case Recall: return {ItemId::Recall};
        case RecallRally: return {ItemId::RallyRecall};
        case Rename: return {ItemId::Rename};
        case Portrait: return {ItemId::Portrait};
        case MaterialBox: return {ItemId::MaterialBox};
        case VipPoints: return itemsAtHand(ToolType::Resource, ResourceItem::VipPoints);
        case VipTime: return itemsAtHand(ToolType::SpeedUp, SpeedUp::VipTime);
        case Chips: return itemsAtHand(ToolType::Resource, ResourceItem::Chips);
        case Diamonds: return itemsAtHand(ToolType::Resource, ResourceItem::Diamonds);
    }
}

/// How much the player has of what the items bring.
std::string UseToolView::note() const {
    switch (m_purpose) {
        case VipPoints: return textFor(Text::vipPointsOwned) + CC_CMDITOA(player().score);
        case VipTime: return vipSecondsLeft() > 0 ? textFor(Text::countdownTimeLeft) + CC_SECTOA(vipSecondsLeft()) : "";
        case Chips: return textFor(Text::lotteryChips) + ": " + CC_CMDITOA(state().resourceInfo.chip);
        case Diamonds: return textFor(Text::lotteryDiamonds) + ": " + CC_CMDITOA(state().resourceInfo.diamond);
        default: return {};
    }
}

void UseToolView::refreashData() {
    showItems(items());
    onTimer();
}

void UseToolView::onTimer() { m_numTTF->setString(note()); }

bool UseToolView::checkRecall() {
    if (!isRecall() || MarchRequests::needsRecall(m_params->text("marchId"))) return true;
    CCCommonUtils::flyText(textFor(Text::nobodyToRecall));
    leaveView(this);
    return false;
}

// Using and buying

void UseToolView::onUseTool(int itemId) {
    if (!checkRecall()) return;
    if (isByNumber()) {
        playSoundEffect("currency");
        return useOneOrAsk(itemId);
    }
    if (m_purpose != MaterialBox && m_purpose != VipTime) return pay(itemId);
    Waiting waiting;
    tools().useTool(itemId);
}

/// Carries the action out. The player may have left the view since he has ordered it.
void UseToolView::pay(int itemId) {
    playSoundEffect("diamonds");
    if (m_purpose == Rename) {
        auto* leave = Callback::create(this, [this](Object*) { leaveView(this); });
        tools().useItemChnageName(itemId, m_params->text("nickName"), leave);
        return;
    }
    if (m_purpose == Portrait) tools().useItemChnagePic(itemId, m_params->text("pic"));
    else if (m_purpose == MoveCity)
        CityMoves::afterCityMove({.point = m_params->integer("point"), .goodsId = toolOf(itemId).uuid});
    else MarchRequests::afterMarchCancel(m_params->text("marchId"), itemId);
    goBack();
}

void UseToolView::onClickBuyBtn(int itemId) {
    playSoundEffect("currency");
    bool asks = isRecall() || m_purpose == VipTime;
    if (isByNumber()) askHowMany(itemId);
    else buyAndUse(itemId, purposeOf(itemId), asks ? Text::askToBuyItem : "");
}

ItemPurpose UseToolView::purposeOf(int itemId) {
    if (m_purpose == MaterialBox || m_purpose == VipTime) return plainUse(itemId);
    auto use = [this, kept = Ref(this), itemId] {
        pay(itemId);
        return true;
    };
    return {.use = use, .check = [this, kept = Ref(this)] { return checkRecall(); }};
}

void UseToolView::askHowMany(int itemId) {
    auto& item = toolOf(itemId);
    auto* onYes = Callback::create(this, [=, this](Object* count) { onYes1(itemId, StoreBuyConfirmDialog::countIn(count)); });
    StoreBuyConfirmDialog::showForGold(item, int(item.price), onYes, popups().getTouchPoint());
}

void UseToolView::onYes1(int itemId, int count) {
    playSoundEffect("diamonds");
    buyForUse(itemId, count, plainUse(itemId, count));
    post("buy.confirm.ok.without.tween");
}
