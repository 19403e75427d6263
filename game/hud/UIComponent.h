#pragma once

#include "engine/scene/Scene.h"
#include "game/hud/HudNodes.h"
#include "game/ui/popups/PopupBaseView.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Label;
}
class FlyCBuildView;
class HudAlerts;
class HudAreas;
class HudBadges;
class HudChat;
class HudCoordinates;
class HudEffects;
class HudEntries;
class HudEvents;
class HudGuide;
class HudKingdomFight;
class HudPlayer;
class HudPower;
class HudQuestBar;
class HudQueues;
class HudResources;
class HudTitleBar;
class HudTouches;
enum class ForgeShortcut : int;
namespace ViewHelp {
enum Topic : int;
}

/// What lies around every scene: the player's resources, queues and buttons, and the titles of full views.
///
/// It is the door to the parts that do the work, each a class of its own with its members of the layout "gameUI".
class UIComponent : public engine::Layer, public engine::LayoutOwner {
public:
    /// The HUD, which is built on first use.
    static UIComponent* getInstance();
    static void purgeData();
    UIComponent();
    ~UIComponent() override;

    /// Whether Java's chat covers the game. The HUD does nothing meanwhile, and catches up when that chat closes.
    static bool isBehindJavaChat();
    /// Shows the player's data anew.
    void refreshUIComponent();
    /// Shows what may change at any second, such as events that begin.
    void updateTime();
    /// Shows at once whether the city burns, not only with the next second.
    void showCityFireBtn() { updateTime(); }

    // Scenes
    /// Slides its parts onto the screen, or off it.
    void UIMove(bool in);
    /// Hides all of it until the next scene.
    void UIHide();
    /// Lists the city's building queues, or takes them away.
    void updateBuildState(bool refill);
    /// Does nothing: the city's first queue is always there.
    void onOpenShowBuildQueue2() {}
    /// Lists the marches on the world map.
    void onCreateCropSceneUI();
    /// Calls off the move of a building, if the player has begun one.
    void onCancelMoveBuild();
    void showClickEff(engine::Vec2 place);

    // Full views
    void showPopupView(HudTitle title);
    void setPopupTitleName(std::string_view title);
    void showCloseBtn(bool visible);
    void hideReturnBtn();
    /// Offers the way from one view of the forge to another.
    void showEquipOrBagBtn(ForgeShortcut shortcut);
    /// Offers the help text of a view.
    void setCopyBtnVisible(bool visible, ViewHelp::Topic help);
    /// Shows the resources above a view that spends them, or the usual bars again.
    void showResourceBar(bool visible);
    /// Loads the pictures of the mail list.
    void loadMailResource();
    /// Begins the marking of mails, with none marked yet.
    void changeMailDelState();
    /// Closes the view in front; without one, goes home or asks to quit.
    void onPopupReturnClick();
    /// Closes all views and goes to the city.
    void OnHomeBackBtnClick();

    // Resources
    void updateResStatus();
    void showResBar();
    /// Which bars of resources are shown. Nothing asks for those of the dragons.
    enum Bars : int { CityBars = -1, DragonBars = 1, WoodAndFoodBars = 2 };
    void onChangeShowRes(int bars);
    /// Shows the player's badges in the place of his militia, or the militia again.
    void setDragonNodeVisible(bool visible);
    /// Takes the gold's animation away.
    void showFlygold();
    /// Lets the icon of a resource call attention to itself.
    void playIconByType(int type);
    /// Does nothing: gold is bought in the gold store.
    void showGoldBuyPanel() {}

    // The player
    /// Shows the player's level, power and experience anew.
    void setUserData();
    /// Shows what a finished building has brought.
    void showFlyCBView(int experience, int power);
    void showFlyCBViewPower(int power);

    // World map
    /// Arranges the coordinates, and shows the kingdom with them while the player is in another than his own. The map writes the
    /// place itself into the texts below.
    void setSerchCoordState();
    void setServerText(int serverId);
    /// Tells of new bookmarks.
    void setFavoriteIconVisible(bool visible);
    void showShakeGuideLayer();
    void removeShakeGuide();
    void hideFlyArrow();

    // Tutorial and quests
    /// Hides what the player does not know yet, and shows the rest.
    void CheckGuideUIShow();
    /// What a step of the tutorial points at, such as "UI_goods". Null for other names, and while it is not there.
    engine::Node* getNodeByIndex(std::string_view name);
    /// Lets the hand of a quest point at a button: 1 the store, 4 the alliance, 5 the village, 6 the search, 7 the way home.
    void onMoveAndPlay(int button);
    /// Puts off the moment at which the quest bar calls for attention.
    void checkShowQuestPrc();

    // Chat, mail and alliance
    /// Shows the newest line of a chat, see ChatChannel.
    void changeChatChannel(int channel);
    /// Shows the newest line of a chat without a change of channel, from the game's own chat or from Java's.
    void updateChatInfo(int channel);
    void refreshChatInfo(int channel);
    void showCountryIcon(bool country);
    void updateMailNum();
    /// Recommends an alliance soon.
    void showAllianceTip();
    /// Lights the testers' button once a comment is there.
    void setTestFBFlame();

    // Nothing in the game calls these.
    /// Allows or forbids the quest bar.
    void showUIQuestNode(bool allowed);
    /// Takes the title bar's ground and the bottom bar away, or brings them back.
    void hidePopupBG();
    void updateGold(int64_t gold);
    void updateLongJing(int64_t crystals);
    void hideQuestRect();

    // What others point at, send rewards to, or write into; empty where the layout lacks it
    CCSafeObject<engine::Node> m_woodIcon, m_stoneIcon, m_ironIcon, m_foodIcon, m_silverIcon;
    CCSafeObject<engine::Node> m_store, m_collectNode;
    CCSafeObject<engine::Node> m_inUiTitle, m_popupReturnBtn, m_googlePlayNode;
    CCSafeObject<engine::Node> m_buildNode;
    CCSafeObject<engine::Label> m_xCoordText, m_yCoordText, m_zCoordText;  // "m_zCoordText": the kingdom
    // The notice of the next feature to unlock
    CCSafeObject<engine::Node> gongneng_jiesuo, suo_dakai, suo_guanbi;
    CCSafeObject<engine::Label> gongneng_txt;
    // What the world map leaves touches to
    CCSafeObject<engine::Node> sosuo_dikuang, xinggong_di, m_qibingNode, m_miniBG, m_coordBG, m_faveBG, m_skillBG, m_goHomeBtn;
    CCSafeObject<engine::Node> allance_wanfa, wanfa_btn, wanfa_icon;

    int questPromptSeconds = 0;  // since the player did something; after some, the next quest calls for attention

private:
    void build();
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void listenToNews();
    template <class Part, class Handler>
    void observe(NewsName news, Part* part, Handler handler);
    bool onBackKey();
    bool closeInScene();
    void onSceneChanged();
    /// Fills all parts from fresh data.
    void refreshInit();
    /// Follows what the clock changes, each second.
    void onEnterFrame();
    void showWhatWaits();

    HudNodes m_nodes;
    CCSafeObject<HudAreas> m_areas;
    CCSafeObject<HudTitleBar> m_titleBar;
    CCSafeObject<HudResources> m_resources;
    CCSafeObject<HudPlayer> m_player;
    CCSafeObject<HudPower> m_power;
    CCSafeObject<HudQueues> m_queues;
    CCSafeObject<HudEvents> m_events;
    CCSafeObject<HudCoordinates> m_coordinates;
    CCSafeObject<HudChat> m_chat;
    CCSafeObject<HudQuestBar> m_questBar;
    CCSafeObject<HudBadges> m_badges;
    CCSafeObject<HudAlerts> m_alerts;
    CCSafeObject<HudKingdomFight> m_kingdomFight;
    CCSafeObject<HudEntries> m_entries;
    CCSafeObject<HudTouches> m_touches;
    CCSafeObject<HudEffects> m_effects;
    CCSafeObject<HudGuide> m_guide;
    CCSafeObject<FlyCBuildView> m_banner;
};

inline UIComponent& hud() { return *UIComponent::getInstance(); }
