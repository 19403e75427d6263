/*
 * Builds the HUD from parts that share one table of layout nodes, and passes the game's calls on
 * to them. What is done here itself concerns several parts at once: the order of building, the
 * news that they hear, the back key, changes of scene and the work of each second. The parts that
 * the layout's buttons call are made before the layout is loaded, the others after it, when the
 * table has been filled. One shared object serves all callers until purgeData() drops it.
 */
#include "game/hud/UIComponent.h"

#include "engine/input/EventDispatcher.h"
#include "engine/widgets/Label.h"
#include "game/alliance/News.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/unlocks/UnlockSystemController.h"
#include "game/castle/MainLayer.h"
#include "game/channel/News.h"
#include "game/channel/PluginChannel.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/events/News.h"
#include "game/hud/FlyCBuildView.h"
#include "game/hud/HudAreas.h"
#include "game/hud/HudEffects.h"
#include "game/hud/HudEntries.h"
#include "game/hud/HudGuide.h"
#include "game/hud/HudTitleBar.h"
#include "game/hud/HudTouches.h"
#include "game/hud/News.h"
#include "game/hud/parts/HudAlerts.h"
#include "game/hud/parts/HudBadges.h"
#include "game/hud/parts/HudChat.h"
#include "game/hud/parts/HudCoordinates.h"
#include "game/hud/parts/HudEvents.h"
#include "game/hud/parts/HudKingdomFight.h"
#include "game/hud/parts/HudPlayer.h"
#include "game/hud/parts/HudPower.h"
#include "game/hud/parts/HudQuestBar.h"
#include "game/hud/parts/HudQueues.h"
#include "game/hud/parts/HudResources.h"
#include "game/initdata/News.h"
#include "game/items/News.h"
#include "game/lord/News.h"
#include "game/mail/News.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/settings/News.h"
#include "game/store/News.h"
#include "game/store/offers/MainButtonsView.h"
#include "game/troops/News.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/News.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/map/TilePanels.h"
#include "game/world/News.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int questPromptInterval = 7;  // seconds
constexpr int mailSheet = 6;

CCSafeObject<UIComponent> shared;

}  // namespace

UIComponent* UIComponent::getInstance() {
    if (!shared) {
        // Stored before build() runs, so that a part asking for the HUD meanwhile gets this one
        // instead of starting a second.
        shared = make<UIComponent>();
        shared->build();  // not in the constructor: the parts already ask for the HUD
    }
    state().isHudCreated = true;  // a log-out may have made a new state meanwhile
    return shared;
}

// The next getInstance() builds a new HUD with new parts and nodes, so don't keep pointers to the
// old ones across this call.
void UIComponent::purgeData() {
    shared = nullptr;
    state().isHudCreated = false;
}

UIComponent::UIComponent() = default;
UIComponent::~UIComponent() = default;

void UIComponent::build() {
    // These have to exist before the layout is loaded, because bindLayout() connects buttons to
    // them. The quest bar comes first, since the entries take a reference to it. The table of
    // nodes is still empty here: a constructor that looked up a member would log an error and get
    // an empty node.
    m_questBar = make<HudQuestBar>(m_nodes);
    m_entries = make<HudEntries>(m_nodes, *m_questBar);
    m_titleBar = make<HudTitleBar>(m_nodes);
    m_queues = make<HudQueues>(m_nodes);
    // Loading reaches bindLayout(), which fills m_nodes. The parts made below can look up their
    // members at once.
    CCBLoadFile("gameUI", this, this);

    m_areas = make<HudAreas>(m_nodes, *m_questBar);
    m_resources = make<HudResources>(m_nodes);
    m_player = make<HudPlayer>(m_nodes);
    m_power = make<HudPower>(m_nodes);
    m_events = make<HudEvents>(m_nodes);
    m_coordinates = make<HudCoordinates>(m_nodes);
    m_chat = make<HudChat>(m_nodes);
    m_badges = make<HudBadges>(m_nodes);
    m_alerts = make<HudAlerts>(m_nodes);
    m_kingdomFight = make<HudKingdomFight>(m_nodes);
    m_effects = make<HudEffects>(m_nodes);
    m_guide = make<HudGuide>(m_nodes);
    // Needs both the entries and the chat, so it can't be made any earlier.
    m_touches = make<HudTouches>(m_nodes, *m_entries, *m_chat);

    m_banner = FlyCBuildView::create();
    // The banner may be missing. The HUD goes on without it, which is why showFlyCBView() and
    // showFlyCBViewPower() check for it again.
    if (m_banner) m_nodes["m_bannerNode"]->addChild(m_banner);

    auto* touches = TouchListener::createSwallowing();
    // A hidden HUD claims no touches and leaves them to the scene. The ones that it does claim are
    // swallowed.
    touches->onBegan = [this](Touch* touch) { return isVisible() && m_touches->onTouchBegan(touch); };
    touches->onEnded = [this](Touch* touch) { m_touches->onTouchEnded(touch); };
    touches->onCancelled = [this](Touch* touch) { m_touches->onTouchCancelled(touch); };
    EventDispatcher::shared().addListener(touches, this);
    // False leaves the key to others: that is the answer for all keys but Back, and for Back when
    // onBackKey() declines it.
    EventDispatcher::shared().addKeyListener(this, [this](Key key) { return key == Key::Back && onBackKey(); });
    // Has to follow the making of the parts, since each row in there takes the pointer of one.
    listenToNews();
    fillBy(this, &UIComponent::refreshUIComponent);
    // Rewards bring many items at once, and each is news. The first forge calls for the lord, too.
    Refills::getInstance()->add(this, StateKind::Equipment | StateKind::Buildings, MethodId(&HudPlayer::updateHeadTips),
                                functionOf(m_player.get(), &HudPlayer::updateHeadTips));
    everySecond(this, &UIComponent::onEnterFrame);
    UIHide();
}

void UIComponent::bindLayout(LayoutBinder& layout) {
    // Must come first: bind() reads the table that this fills, and would otherwise report the
    // names as missing.
    m_nodes.take(layout);
    // The type of each pointer decides which kind is asked for. A node of another kind is replaced
    // in the table by an empty one, so later lookups by that name get the empty one, too.
    m_nodes.bind("m_woodIcon", m_woodIcon, "m_stoneIcon", m_stoneIcon, "m_ironIcon", m_ironIcon, "m_foodIcon", m_foodIcon,
                 "m_silverIcon", m_silverIcon, "m_store", m_store, "m_collectNode", m_collectNode, "m_inUiTitle", m_inUiTitle,
                 "m_popupReturnBtn", m_popupReturnBtn, "m_googlePlayNode", m_googlePlayNode, "m_buildNode", m_buildNode);
    m_nodes.bind("m_xCoordText", m_xCoordText, "m_yCoordText", m_yCoordText, "m_zCoordText", m_zCoordText);
    m_nodes.bind("gongneng_jiesuo", gongneng_jiesuo, "suo_dakai", suo_dakai, "suo_guanbi", suo_guanbi, "gongneng_txt",
                 gongneng_txt);
    m_nodes.bind("sosuo_dikuang", sosuo_dikuang, "xinggong_di", xinggong_di, "m_qibingNode", m_qibingNode, "m_miniBG", m_miniBG,
                 "m_coordBG", m_coordBG, "m_faveBG", m_faveBG, "m_skillBG", m_skillBG, "m_goHomeBtn", m_goHomeBtn,
                 "allance_wanfa", allance_wanfa, "wanfa_btn", wanfa_btn, "wanfa_icon", wanfa_icon);

    // The names in quotes are the layout's and have to match it exactly. Two of them,
    // onGoldBuyBtnClick and onGoldBtnClick, lead to the same entry.
    layout.handler("onGoldBuyBtnClick", m_entries.get(), &HudEntries::onGoldBuyBtnClick);
    layout.handler("onGoldBtnClick", m_entries.get(), &HudEntries::onGoldBuyBtnClick);
    layout.handler("Btnxingkong", m_entries.get(), &HudEntries::btnZodiac);
    layout.handler("onMailClick", m_entries.get(), &HudEntries::onMailClick);
    layout.handler("onStatusClick", m_entries.get(), &HudEntries::onStatusClick);
    layout.handler("onActivityClick", m_entries.get(), &HudEntries::onActivityClick);
    layout.handler("onAchievementClick", m_entries.get(), &HudEntries::onAchievementClick);
    layout.handler("gameChange", m_entries.get(), &HudEntries::gameChange);
    // Goes to the HUD itself, as calling off a move concerns the city as well as the HUD's
    // message.
    layout.handler("onCloseNodeClick", this, &UIComponent::onCancelMoveBuild);
    layout.handler("onCDExpansion", m_queues.get(), &HudQueues::onCDExpansion);

    layout.handler("onPopupReturnClick", m_titleBar.get(), &HudTitleBar::onPopupReturnClick);
    layout.handler("copyClick", m_titleBar.get(), &HudTitleBar::onCopyClick);
    layout.handler("onCloseBtnClick", m_titleBar.get(), &HudTitleBar::onCloseBtnClick);
    layout.handler("onEquipBagBtnClick", m_titleBar.get(), &HudTitleBar::onEquipBagBtnClick);
    layout.handler("onEquipCrtBtnClick", m_titleBar.get(), &HudTitleBar::onEquipCrtBtnClick);
    layout.handler("onWriteMailBtnClick", m_titleBar.get(), &HudTitleBar::onWriteMailBtnClick);
    layout.handler("onDelMailOPClick", m_titleBar.get(), &HudTitleBar::onDelMailOPClick);
    layout.handler("onDelAllMailClick", m_titleBar.get(), &HudTitleBar::onDelAllMailClick);
    layout.handler("onCancelDelMailClick", m_titleBar.get(), &HudTitleBar::onCancelDelMailClick);
}

void UIComponent::onEnter() {
    // The HUD can be entered more than once, and without this each time would add another set of
    // buttons.
    m_nodes["m_mainButtons"]->removeAllChildren();
    m_nodes["m_mainButtons"]->addChild(MainButtonsView::create());
    unlocks().updateResPreSed();
    // Each entering sets the channel anew: the alliance's for a member, the country's for
    // everybody else.
    changeChatChannel(player().isInAlliance() ? ChatChannel::Alliance : ChatChannel::Country);
    // The parts hear news only while the HUD is shown. Portrait, stamina, VIP status and the
    // threat may have changed in the meantime, so they are read again here.
    m_player->onChangePic();
    m_effects->onShowFrameEff();
    m_player->onUpdateStamine();
    m_player->refreshVIPStatus();
    m_resources->showFlygold();
    ChatServiceVantor::postUIShow();
    m_player->updateHeadTips();
}

void UIComponent::onExit() {
    m_effects->onHideFrameEff();
    m_player->stopWaiting();
    // The counterpart of loadMailResource(): the same sheet, this time with false.
    CCLoadSprite::doResourceByCommonIndex(mailSheet, false);
}

/// Has a part hear news while the HUD is shown.
template <class Part, class Handler>
void UIComponent::observe(NewsName news, Part* part, Handler handler) {
    ::observe(this, news, functionOf(part, handler));
}

// Ties each piece of news to the part that answers it. The work is usually the part's alone; the
// HUD itself listens where several parts or the city button are concerned.
void UIComponent::listenToNews() {
    observe(News::firstDataRead, this, &UIComponent::refreshInit);
    observe(News::sceneChanged, this, &UIComponent::onSceneChanged);
    observe(News::resourcesChanged, m_resources.get(), &HudResources::onCityResoureceUpdate);
    observe(News::militiaChanged, m_resources.get(), &HudResources::onUpdateMilitiaMan);
    observe(News::workBegan, m_queues.get(), &HudQueues::onCreateCropSceneUI);
    observe(News::workEnded, m_queues.get(), &HudQueues::onCreateCropSceneUI);
    observe(News::tileMenuChanged, m_queues.get(), &HudQueues::onCreateCropSceneUI);
    observe(News::staminaChanged, m_player.get(), &HudPlayer::onUpdateStamine);
    observe(News::portraitChanged, m_player.get(), &HudPlayer::onChangePic);
    observe(News::vipChanged, m_player.get(), &HudPlayer::refreshVIPStatus);
    observe(News::powerGained, m_power.get(), &HudPower::playAddPowerAni);
    observe(News::threatChanged, m_effects.get(), &HudEffects::onShowFrameEff);
    observe(News::experienceFlies, m_effects.get(), &HudEffects::onPlayExpParticle);
    observe(News::powerFlies, m_effects.get(), &HudEffects::onPlayPowerParticle);
    for (auto news : {News::questGone, News::questsChanged}) observe(news, m_questBar.get(), &HudQuestBar::onQuestStateUpdate);
    for (auto news : {News::mailsChanged, News::savedMailsChanged, News::mailDeleted, News::mailContentCame})
        observe(news, m_badges.get(), &HudBadges::updateMailNum);
    // This news carries whether mails are being marked, which arrives as isEditing.
    observe(News::mailSelectionOpened, m_titleBar.get(), &HudTitleBar::onMailEditChange);
    for (auto news : {News::helpCallsCounted, News::warsCounted}) observe(news, m_badges.get(), &HudBadges::updateHelpData);
    observe(News::newGoodsCounted, m_badges.get(), &HudBadges::refreshGoodsStatus);
    observe(News::cityFireChanged, this, &UIComponent::showCityFireBtn);
    observe(News::viewOpened, m_events.get(), &HudEvents::placeOffers);
    observe(News::moveMarked, m_events.get(), &HudEvents::onShowMoveBuild);
    observe(News::feedbackListCame, m_events.get(), &HudEvents::setTestFBFlame);
    observe(News::postShared, m_events.get(), &HudEvents::pushFeedSuccess);
    observe(News::shownPackChanged, m_events.get(), &HudEvents::resetGoldActivityBox);
    observe(News::kingdomFightLeft, m_kingdomFight.get(), &HudKingdomFight::leaveCKFServer);
}

/// Closes what is in front. False while the key is somebody else's.
bool UIComponent::onBackKey() {
    // While the tutorial has a current step, the key isn't the HUD's.
    if (!GuideController::share()->getCurGuideID().empty()) return false;
    // In the Dragon scene the HUD answers the key only to close an open view.
    if (isInScene(SceneController::Dragon) && !isAnyViewOpen()) return false;
    // With a view open, closeInScene() isn't even called, so whatever is open behind the view
    // stays. Without one it gets the first try, and only if it finds nothing does the key act like
    // the return button, which may lead home or ask about quitting.
    if (isAnyViewOpen() || !closeInScene()) onPopupReturnClick();
    return true;
}

/// Closes the front one of what is open in the scene without being a view. False when there is none.
bool UIComponent::closeInScene() {
    auto* map = WorldMapView::instance();
    auto* castle = shownCity();
    // One press closes one thing: the room in the city is tried only if no panel of the map was
    // closed, and the move of a building only after both. Map and city may each be null.
    if ((map && map->panels().closeFront()) || (castle && castle->leaveRoom())) return true;
    if (!m_nodes.isVisible("m_MoveBuildMsgNode")) return false;
    onCancelMoveBuild();
    return true;
}

void UIComponent::onSceneChanged() {
    int scene = currentScene();
    // The HUD may have been hidden until now, and a hidden one takes no touches.
    setVisible(true);
    m_areas->onSceneChanged(scene);
    if (scene == SceneController::City) m_events->offerFeedback();
    if (scene == SceneController::World) m_coordinates->changeMiniMapIcon();
    onCreateCropSceneUI();
    m_badges->updateHelpData();  // the player may have seen the alliance's news in the view that has closed
    // Brings alerts and events up to date at once instead of waiting for the next second.
    updateTime();
}

// Both have to hold: the setting is exactly 1 and the chat is on the screen at this moment.
bool UIComponent::isBehindJavaChat() { return state().android_native_chat == 1 && ChatServiceVantor::isChatShowing; }

void UIComponent::refreshInit() {
    // The call is dropped, not put off: nothing is noted here for the time when the chat closes.
    if (isBehindJavaChat()) return;
    logInfo("UIComponent::refreshInit");
    showResBar();
    updateResStatus();
    setUserData();
    showWhatWaits();
}

void UIComponent::showWhatWaits() {
    m_questBar->onQuestStateUpdate();
    m_badges->updateMailNum();
    m_badges->updateHelpData();
    m_badges->refreshGoodsStatus();
}

void UIComponent::refreshUIComponent() {
    logInfo("UIComponent::refreshUIComponent");
    refreshInit();
}

// Runs once a second, not once a frame, because build() registers it with everySecond(). Counters
// in here therefore count seconds.
void UIComponent::onEnterFrame() {
    PluginChannel::getInstance()->startToPay();
    updateTime();
    m_kingdomFight->crossServerTip();  // not each time that a view closes: at a log-out none may open
    // Counts before it compares: after a reset the calls give 1, 2 and so on, and the one that
    // gives 7 prompts the player and starts over.
    if (++questPromptSeconds >= questPromptInterval) {
        questPromptSeconds = 0;
        m_questBar->playQuestRect();
        post(News::playerHesitates);
    }
    m_events->showFeedbackTime();
    // The quest bar itself hears this news, as listenToNews() arranges, and so gets a chance to
    // fill. It is repeated each second while the bar stays empty and no view is open.
    if (m_questBar->isEmpty() && !isAnyViewOpen()) {
        logDebug("QUEST_STATE_UPDATE");
        post(News::questsChanged);
    }
    m_events->callToSiege();
    m_questBar->showBadge();
    m_badges->checkVillages();
    m_nodes.setVisible("gamevip_hongdian", GlobalData::checkVipCanOpen());
}

// Besides the tick, a change of scene and the opening or closing of a view call this, so that
// alerts needn't lag behind by up to a second.
void UIComponent::updateTime() {
    m_alerts->check();
    m_events->updateTime();
}

// Callers need to know only the HUD for these, not its parts. The work and its rules are in the
// part that is named.
void UIComponent::UIMove(bool in) { m_areas->UIMove(in); }
void UIComponent::UIHide() { m_areas->UIHide(); }
void UIComponent::showUIQuestNode(bool allowed) { m_areas->showUIQuestNode(allowed); }
void UIComponent::updateBuildState(bool refill) { m_queues->updateBuildState(refill); }
void UIComponent::onCreateCropSceneUI() { m_queues->onCreateCropSceneUI(); }
void UIComponent::showClickEff(Vec2 place) { m_effects->showClickEff(place); }

void UIComponent::onCancelMoveBuild() {
    // The visible message stands for a move under way. That makes this harmless to call at any
    // time, as touches, views and the back key do, and a second call finds the message hidden and
    // does nothing.
    if (!m_nodes.isVisible("m_MoveBuildMsgNode")) return;
    city().CancelMoveBuild();
    m_nodes.hide({"m_MoveBuildMsgNode"});
}

/// Makes room for a full view, and calls off the move of a building: the player has turned to something else.
void UIComponent::showPopupView(HudTitle title) {
    // Done while the message still shows, since its visibility decides whether there is a move to
    // call off.
    onCancelMoveBuild();
    updateTime();
    m_areas->showPopupView(title);
}
void UIComponent::setPopupTitleName(std::string_view title) { m_titleBar->setPopupTitleName(title); }
void UIComponent::showCloseBtn(bool visible) { m_nodes.setVisible("m_closeBtn", visible); }
void UIComponent::hideReturnBtn() { m_nodes.hide({"m_popupReturnBtn"}); }
void UIComponent::hidePopupBG() {
    m_areas->hidePopupBG();
    updateTime();
}
void UIComponent::showEquipOrBagBtn(ForgeShortcut shortcut) { m_titleBar->showEquipOrBagBtn(shortcut); }
void UIComponent::setCopyBtnVisible(bool visible, ViewHelp::Topic help) { m_titleBar->setCopyBtnVisible(visible, help); }
void UIComponent::showResourceBar(bool visible) { m_areas->showResourceBar(visible); }
// onExit() gives the sheet up again, so this has to be called anew after the HUD has been left.
void UIComponent::loadMailResource() { CCLoadSprite::doResourceByCommonIndex(mailSheet, true); }
void UIComponent::changeMailDelState() { m_titleBar->changeMailDelState(); }
void UIComponent::onPopupReturnClick() { m_titleBar->onPopupReturnClick(); }
void UIComponent::OnHomeBackBtnClick() { m_titleBar->OnHomeBackBtnClick(); }

void UIComponent::updateResStatus() {
    m_player->showLevel();
    m_resources->updateResStatus();
}
// Sets the player's own amount, not just a label, so pass the new total and not a difference.
void UIComponent::updateGold(int64_t gold) { player().setGold(gold); }
void UIComponent::updateLongJing(int64_t crystals) { player().setCrystal(crystals); }
void UIComponent::showResBar() { m_resources->showResBar(); }
void UIComponent::onChangeShowRes(int bars) { m_resources->onChangeShowRes(bars); }
// Whatever the name says, this switches the badges that HudAreas looks after.
void UIComponent::setDragonNodeVisible(bool visible) { m_areas->showBadges(visible); }
void UIComponent::showFlygold() { m_resources->showFlygold(); }
void UIComponent::playIconByType(int type) { m_resources->playIconByType(type); }

void UIComponent::setUserData() {
    m_player->showLevel();
    m_power->showPower();
    m_player->followExperience();
}
void UIComponent::showFlyCBView(int experience, int power) {
    // The power part is told of the gain even if there is no banner. showFlyCBViewPower() leaves
    // this out and only shows the banner.
    m_power->expectGain(power);
    if (m_banner) m_banner->onShowInfo(experience, power);
}
void UIComponent::showFlyCBViewPower(int power) {
    // Whole numbers up to 16,777,216 pass through a float unchanged.
    if (m_banner) m_banner->onShowPowerInfo(float(power));
}

void UIComponent::setSerchCoordState() { m_coordinates->setSerchCoordState(); }
void UIComponent::setServerText(int serverId) { m_coordinates->setServerText(serverId); }
void UIComponent::setFavoriteIconVisible(bool visible) { m_nodes.setVisible("m_newFavoriteIcon", visible); }
void UIComponent::showShakeGuideLayer() { m_guide->showShakeGuideLayer(); }
void UIComponent::removeShakeGuide() { m_guide->removeShakeGuide(); }
void UIComponent::hideFlyArrow() { m_guide->hideFlyArrow(); }

void UIComponent::CheckGuideUIShow() { m_areas->CheckGuideUIShow(); }
// Can be null: for an unknown name, for the arrow while there is no world map, and for the march
// button while the queue has no fitting row. Callers have to check.
Node* UIComponent::getNodeByIndex(std::string_view name) { return m_guide->getNodeByIndex(name); }
// Takes the numbers of HudGuide::Button: 5, for example, points at m_skillNode. Others are
// ignored.
void UIComponent::onMoveAndPlay(int button) { m_guide->onMoveAndPlay(button); }
void UIComponent::checkShowQuestPrc() { m_questBar->checkShowQuestPrc(); }
void UIComponent::hideQuestRect() { m_questBar->hideQuestRect(); }

// The channel is a value of ChatChannel, as in onEnter().
void UIComponent::changeChatChannel(int channel) { m_chat->changeChatChannel(channel); }
void UIComponent::updateChatInfo(int channel) { m_chat->updateChatInfo(channel); }
void UIComponent::refreshChatInfo(int channel) { m_chat->refreshChatInfo(channel); }
void UIComponent::showCountryIcon(bool country) { m_chat->showCountryIcon(country); }
void UIComponent::updateMailNum() { m_badges->updateMailNum(); }
void UIComponent::showAllianceTip() { m_badges->showAllianceTip(); }

// The arrival of the feedback list triggers the same work through listenToNews(), without passing
// through here.
void UIComponent::setTestFBFlame() { m_events->setTestFBFlame(); }
