/*
 * Lists the alliance's banners on two tabs, the finished ones and those that need troops. They
 * come from the caller or from the server, whose reply arrives as news and replaces `m_banners`.
 * Each tab is a filtered copy that `bannersOn` makes whenever the tab is shown, so `m_banners`
 * keeps all of them in the order they came. `reFresh` chooses a tab and fills it, while `showTab`
 * only fills the one it is given.
 */
#include "game/alliance/territory/AllianceBannerManagerView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

// The values are the places of the check boxes in `m_tabs.bind`, so both must keep the same order.
enum BannerTab { Finished, InNeed };
using enum AllianceBuildingRef::State;

/// The most urgent first.
TerritoryBuildings bannersOn(int tab, const TerritoryBuildings& all) {
    TerritoryBuildings banners;
    // Goes through all banners once for each state, so they are grouped in the order of the states
    // written here and keep their own order within a state. Rising, Falling, Damaged, Falling
    // becomes Falling, Falling, Rising, Damaged. A state that is in neither list appears on no
    // tab.
    for (int state : tab == Finished ? std::vector{Empty, Manned} : std::vector{Falling, Unfinished, Rising, Damaged, Mending})
        std::ranges::copy_if(all, std::back_inserter(banners), [=](auto& banner) { return banner->stat == state; });
    return banners;
}

// One banner's row. `setData` fills it and may be called again for another banner, so it sets
// every text that depends on the banner.
class AllianceBannerInfoCell : public ListRow {
public:
    AllianceBannerInfoCell() {
        setLayout("Tower_overviewcell.csb");
        m_textBeilunxian->setString("(" + textFor(Text::bannerOnResource) + ")");
        onTap(m_textBeilunxian, [] { YesNoDialog::showYesDialog(textFor(Text::bannerOnResourceHint)); });
        // The tile is read at the tap and not when the row is made, so it is that of the banner
        // shown by then.
        onTap(m_imageFangdajing, [this] { openWorldTileAtHome(m_tileIndex); });
    }

    void setData(const AllianceTerritoryInfo* banner) {
        m_tileIndex = banner->pointId;
        // Full defence is not enough while the banner is unfinished. With a `territoryFlagMax` of
        // 5000, a manned banner with 5000 is whole, but one with 4999 is not, nor is an unfinished
        // one with 5000.
        bool isWhole = banner->curDef >= state().territoryFlagMax && banner->stat != Unfinished;
        showIcon(m_imageShata, isWhole ? "jianta_yes.png" : "jianta_no.png", 110);
        m_textZhuangtai->setString(territoryStateText(TerritoryType::Banner, banner->stat));
        m_textBeilunxian->setVisible(banner->resFlag);
        m_textJianzhuzhi->setString(CC_CMDITOA(banner->curDef));
        m_textZuobiao->setString(placeText(m_tileIndex, nativeKingdom()));
        m_textZhandouli->setString(CC_CMDITOA(banner->power));
        m_textBuduishu->setString(CC_CMDITOA(banner->troopNum));
        // No distance is shown during a cross fight. Otherwise the fraction is cut off, so 12.9
        // shows as 12.
        m_textJullishu->setString(state().isCrossFight ? ""
                                                       : CC_ITOA(int(kilometresTo(m_tileIndex))) + textFor(Text::kilometres));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Image_shata", m_imageShata);
        layout.member("Text_zhuangtai", m_textZhuangtai);
        layout.member("Text_beilunxian", m_textBeilunxian);
        layout.member("Text_jianzhuzhi", m_textJianzhuzhi);
        layout.member("Text_buduishu", m_textBuduishu);
        layout.member("Text_jullishu", m_textJullishu);
        layout.member("Text_zuobiao", m_textZuobiao);
        layout.member("Text_zhandouli", m_textZhandouli);
        layout.member("Image_fangdajing", m_imageFangdajing);
    }

    int m_tileIndex = 0;
    CCSafeObject<Node> m_imageShata;
    CCSafeObject<Label> m_textZhuangtai, m_textBeilunxian, m_textJianzhuzhi, m_textBuduishu, m_textJullishu, m_textZuobiao,
        m_textZhandouli;
    CCSafeObject<ControlButton> m_imageFangdajing;
};

}  // namespace

bool AllianceBannerManagerView::init(const TerritoryBuildings& banners) {
    if (!setLayout("Tower_overview.csb")) return false;
    setTitleName(textFor(Text::territoryBanners));
    alliances().closeWithMembership(this);
    m_banners = banners;
    // The list and the tabs must be there before `reFresh`, which marks a tab and fills the list.
    m_list = ListView::create(m_panel1);
    m_tabs.bind(this, {m_checkBox2, m_checkBox3}, [this](int tab) {
        playSoundEffect("currency");
        showTab(tab);
        // Only a tap on a tab goes back to the start. New data comes through `showTab` alone,
        // which doesn't ask for that.
        m_list->scrollToStart();
    });
    reFresh();
    follow(News::freshState, &AllianceBannerManagerView::askForBanners);
    observe(News::territoryCame, &AllianceBannerManagerView::updateType);
    return true;
}

void AllianceBannerManagerView::bindLayout(LayoutBinder& layout) {
    layout.member("CheckBox_2", m_checkBox2);
    layout.member("CheckBox_3", m_checkBox3);
    layout.member("Text_4", m_text4);
    layout.member("Panel_1", m_panel1);
}

void AllianceBannerManagerView::onEnter() {
    // Banners given by the caller are shown as they are, without a request.
    if (m_banners.empty()) askForBanners();
}

void AllianceBannerManagerView::onExit() { hud().onChangeShowRes(UIComponent::CityBars); }

void AllianceBannerManagerView::askForBanners() {
    if (player().isInAlliance()) (new AllianceTerritoryShowCommand)->sendAndRelease();
}

void AllianceBannerManagerView::updateType(Dictionary& reply) {
    // This must be read before the banners are replaced. The first banners to arrive let `reFresh`
    // choose the tab; later ones only fill the tab that the player is on.
    bool isFirst = m_banners.empty();
    m_banners = TerritoryOverview(reply).of(TerritoryKind::Banners);
    if (isFirst) reFresh();
    else showTab(m_tabs.selected());
}

void AllianceBannerManagerView::reFresh() {
    // Banners in need come first whenever there are some. When there are none, the finished ones
    // are marked, unless the player is already on the tab for those in need, where he stays and
    // sees an empty list.
    m_tabs.mark(bannersOn(InNeed, m_banners).empty() && m_tabs.selected() != InNeed ? Finished : InNeed);
    showTab(m_tabs.selected());
}

void AllianceBannerManagerView::showTab(int tab) {
    auto banners = bannersOn(tab, m_banners);
    // Banners that stand nowhere on the map have no tile to open or to measure to. They go before
    // the count is written, so the number agrees with the rows.
    std::erase_if(banners, [](auto& banner) { return banner->pointId == TerritoryOverview::nowhere; });
    m_text4->setString(CC_ITOA(banners.size()));
    m_list->show<AllianceBannerInfoCell>(banners);
}
