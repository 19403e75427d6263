/*
 * Draws two pages for moderators: one counts down to the next pay and fetches it, the other finds
 * players to appoint and shows who moderates a kingdom. Commands leave their answers in the shared
 * moderation() object or hand them to callbacks here, and the pages redraw from those. A search
 * must succeed before an appointment can be sent, and a kingdom must be chosen before its
 * moderators are asked for.
 */
#include "game/unopened/settings/community/MODView.h"

#include "engine/widgets/ProgressBar.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"
#include "game/unopened/settings/community/ModCommands.h"
#include "game/unopened/settings/community/ModController.h"
#include "game/world/model/KingdomList.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

PlayerInfo* playerOf(const Dictionary* data) {
    auto* player = make<PlayerInfo>();
    player->updateInfo(data);
    return player;
}

class ServerCell : public ListRow {
public:
    ServerCell() { setLayout("MODServerCell"); }

    void setData(const ServerListInfo& kingdom) {
        m_nameText->setString(kingdom.name);
        // The choice is read only when the row is filled, so the list must be shown again after
        // chosenServerId changes, as chooseKingdom does.
        m_chosenBg->setVisible(kingdom.id == moderation().chosenServerId);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_chosenBg, m_nameText)); }

    CCSafeObject<NineSlice> m_chosenBg;
    CCSafeObject<Label> m_nameText;
};

class MODCell : public ListRow {
public:
    MODCell() { setLayout("MODCellCCB"); }

    void setData(const PlayerInfo* player) {
        showPortrait(m_head, player->uid, player->pic, player->picVer, 92);
        showFitted(m_searchNameText, nameWithAlliance(player->isInAlliance() ? player->allianceInfo.abbr : "", player->name));
        m_serverTxt->setString(textFor(Text::kingdomCaption) + " " + CC_ITOA(player->selfServerId));
        m_levelTxt->setString(levelText(player->level));
        m_expTxt->setString(shareText(player->exp, player->maxExp));
        m_expBar->setPercent(percentOf(player->exp, player->maxExp));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_head, m_searchNameText, m_serverTxt, m_levelTxt, m_expBar, m_expTxt));
    }

    CCSafeObject<Node> m_head;
    CCSafeObject<Label> m_searchNameText, m_serverTxt, m_levelTxt, m_expTxt;
    CCSafeObject<ProgressBar> m_expBar;
};

}  // namespace

bool MODView::init() {
    if (!setLayout("MODView")) return false;
    CCBLoadFile("MODFires", this);
    setTitleName(textFor(Text::moderatorPage));
    m_seniorNode->setVisible(player().gmFlag == PlayerGrade::SeniorModerator);
    // The moderation object is shared between screens and may hold an earlier time. Zero keeps the
    // button off and the text empty until the server has answered.
    moderation().nextGoldTime = 0;
    everySecond(&MODView::showPay);
    fillBy(&MODView::getRewardData);
    return true;
}

void MODView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_timeText, m_rewardBtn, m_seniorNode));
    layout.handler("onClickReward", this, &MODView::onClickReward);
    layout.handler("onClickMODManager", this, &MODView::onClickMODManager);
    layout.handler("onClickMODList", this, &MODView::onClickMODList);
}

void MODView::getRewardData() { sendAndWait(new MODRewardInfoCommand(), m_rewardBtn, this, &MODView::showPay); }

// Runs every second, and after MODRewardInfoCommand has been answered. Times are in milliseconds:
// if the pay is 90,500 ahead of the map's clock, the text counts 90 seconds. At 0 or less the text
// empties and the button works. An unknown time of 0 makes left negative as well, so the button
// tests for it separately.
void MODView::showPay() {
    auto left = int64_t(moderation().nextGoldTime - mapTime());
    m_rewardBtn->setEnabled(moderation().nextGoldTime != 0 && left <= 0);
    m_timeText->setString(left > 0 ? textFor(Text::moderatorIsPaidIn, CC_SECTOA(left / 1000), CC_CMDITOA(moderation().goldAmount))
                                   : "");
}

// A successful payment resets nextGoldTime to 0, so the button stays off until getRewardData has
// fetched the next time.
void MODView::onClickReward() { sendAndWait(new MODRewardCommand(), m_rewardBtn, this, &MODView::getRewardData); }

void MODView::onClickMODManager() { openFullView(MODManagerPopUpView::create(MODManagerPopUpView::Add)); }

void MODView::onClickMODList() { openFullView(MODManagerPopUpView::create(MODManagerPopUpView::List)); }

bool MODManagerPopUpView::init(Tab tab) {
    if (!setLayout("MODMangerPopUpView")) return false;
    CCBLoadFile("MODFires", this);
    setTitleName(textFor(Text::appointModerator));
    // -1 means that no kingdom is chosen yet, and makes showTab pick the first one. This and the
    // three lists must be ready before a tab is selected below, because chooseKingdom uses them.
    moderation().chosenServerId = -1;
    m_card = ListView::create(m_infoNode);
    m_moderators = ListView::create(m_modContainer);
    m_kingdoms = ListView::create(m_listContainer);
    m_kingdoms->onRowTap([this](int index) { chooseKingdom(index); });
    for (auto& box : {m_kingdomInput, m_nameInput}) box->setReturnButton(m_searchBtn);
    m_tabs.bind(this, {m_addBtn, m_listBtn}, &MODManagerPopUpView::showTab);
    m_tabs.select(tab);
    follow(News::freshState, &MODManagerPopUpView::askForModerators);
    return true;
}

void MODManagerPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_addBtn, m_listBtn, m_tabNode1, m_kingdomInput, m_nameInput, m_searchBtn, m_infoNode, m_tabNode2,
                           m_listContainer, m_modContainer));
    layout.handler("onClickSearch", this, &MODManagerPopUpView::onClickSearch);
    layout.handler("onClickAssignment", this, &MODManagerPopUpView::onClickAssignment);
}

void MODManagerPopUpView::showTab(int tab) {
    m_tabNode1->setVisible(tab == Add);
    m_tabNode2->setVisible(tab == List);
    if (tab == List && moderation().chosenServerId == -1) chooseKingdom(0);
}

void MODManagerPopUpView::chooseKingdom(int index) {
    auto& kingdoms = world().kingdoms;
    // While no kingdoms are loaded, index 0 fails here too. The choice then stays -1, and showTab
    // tries again at the next visit to the list.
    if (index >= int(kingdoms.size())) return;
    moderation().chosenServerId = kingdoms[index].id;
    m_kingdoms->show<ServerCell>(kingdoms);
    m_moderators->show({});  // those of another kingdom
    askForModerators();
}

// Also runs when fresh state comes in, which may be before a kingdom is chosen; then nothing is
// sent.
void MODManagerPopUpView::askForModerators() {
    int kingdom = moderation().chosenServerId;
    if (kingdom == -1) return;
    sendAndWait(new MODGetServerModInfoCommand(kingdom), m_modContainer, this, [=, this](NetResult* result) {
        // The reply is checked against the choice of the moment: after taps on kingdom 3 and then
        // 7, a late answer for 3 is dropped instead of filling the list of 7.
        if (kingdom == moderation().chosenServerId) getDataBack(result);
    });
}

void MODManagerPopUpView::getDataBack(NetResult* result) {
    ListRows rows;
    auto found = recordsOf(result->getParams()->array("result"));
    // The last record of the reply becomes the top row.
    for (auto* moderator : found | std::views::reverse) rows.add<MODCell>(playerOf(moderator));
    m_moderators->show(std::move(rows));
}

// Flies at most one notice, the missing name before the missing kingdom. A kingdom that reads as 0
// counts as missing.
bool MODManagerPopUpView::checkServerAndName() const {
    auto* complaint = m_nameInput->getText().empty()              ? Text::moderatorNameMissing
                      : integerOf(m_kingdomInput->getText()) == 0 ? Text::moderatorKingdomMissing
                                                                  : nullptr;
    if (complaint) CCCommonUtils::flyWarning(textFor(complaint));
    return !complaint;
}

void MODManagerPopUpView::onClickSearch() {
    if (!checkServerAndName()) return;
    // The earlier find is dropped before the request goes out, so nobody can be appointed from an
    // old result while the new search runs.
    showFound(nullptr);
    sendAndHear(new MODGetUserInfoCommand(intOf(m_kingdomInput->getText()), m_nameInput->getText()), this,
                &MODManagerPopUpView::searchBack);
}

void MODManagerPopUpView::searchBack(NetResult* result) {
    showFound(result->isSuccess() ? playerOf(result->getParams()) : nullptr);
}

/// Shows whom the latest search has found, or nobody: whoever is shown may be appointed.
void MODManagerPopUpView::showFound(PlayerInfo* player) {
    m_found = player;
    ListRows card;
    if (player) card.add<MODCell>(player);
    m_card->show(std::move(card));
}

void MODManagerPopUpView::onClickAssignment() {
    // The ids come from the found record, so editing the boxes after a search does not change who
    // is appointed; they only have to be filled. Without a find, the check is not reached and no
    // complaint flies.
    if (m_found && checkServerAndName()) (new MODSetCommand(m_found->selfServerId, m_found->uid))->sendAndRelease();
}
