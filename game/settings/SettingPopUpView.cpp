/*
 * Shows a popup of settings, where a tapped row opens another view or logs the player out, along
 * with a clock line renewed each second. The rows come from a table built once in init: an entry
 * pairs a text key and an icon with a plain function, which the row copies and calls on a tap. The
 * account entry stands first, and the tutorial relies on that place to find it.
 */
#include "game/settings/SettingPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayersBuild.h"
#include "game/base/text/TimeTexts.h"
#include "game/channel/PluginChannel.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/settings/accounts/SetAccountView.h"
#include "game/settings/CDkeyPopUpView.h"
#include "game/settings/community/ShieldUnlockPopUpView.h"
#include "game/settings/options/MusicSettingView.h"
#include "game/settings/options/PushSettingViews.h"
#include "game/texts/lord/Community.h"
#include "game/ui/News.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/RemovedPopup.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr auto accountStep = "Set_bangding";

struct Tile {
    const char *name, *icon;
    void (*open)();
};

// The step name told here is the one getGuideNode answers to; the two have to stay alike.
void openAccount() {
    openFullView(SetAccountView::create());
    tellGuide(accountStep);
}

std::vector<Tile> generateShowSetting() {
    std::vector<Tile> tiles{
        {Text::playerAccount, "set_zhanghao.png", openAccount},
        {Text::receiveNotifications, "set_tuisong.png", [] { openPopup(PushSettingTempView::create()); }},
        {Text::openSoundSettings, "set_shengyin.png", [] { openPopup(MusicSettingView::create()); }},
        {Text::blockedPlayers, "set_pingbi.png", [] { openFullView(ShieldUnlockPopUpView::create()); }},
    };
    if (CDkeyPopUpView::isOffered())
        tiles.push_back({Text::giftCode, "shezhi_jihuoma.png", [] { openPopup(CDkeyPopUpView::create()); }});
    // Optional tiles are appended after the fixed four, so the account tile keeps index 0, which
    // getGuideNode needs.
    bool isMainEdition = state().gameVersion == 0;
    if (isPlayersBuild() && isMainEdition)
        tiles.push_back({Text::logOut, "set_logout.png", [] { PluginChannel::getInstance()->logout(); }});
    return tiles;
}

class SettingCell : public ListRow {
public:
    SettingCell() { setLayout("SettingCell"); }

    void setData(const Tile& tile) {
        m_open = tile.open;
        m_itemName->setString(textFor(tile.name));
        showIcon(m_iconNode, tile.icon, 120);
    }

    void onTapped() override { m_open(); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_itemName)); }

    Sheets m_sheets{Sheet::common(308)};
    // A plain pointer suffices because the lambdas in the tile table capture nothing; one with a
    // capture would not convert.
    void (*m_open)() = nullptr;
    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_itemName;
};

}  // namespace

bool SettingPopUpView::init() {
    if (!setLayout("SettingView")) return false;
    setTitleName(textFor(Text::playerSettings));
    // The container is bound by setLayout, so the list can't be made earlier.
    m_list = ListView::create(m_listContainer);
    m_list->show<SettingCell>(generateShowSetting());
    everySecond(&SettingPopUpView::onTimer);
    return true;
}

void SettingPopUpView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_listContainer, m_timeText)); }

SettingPopUpView::~SettingPopUpView() { post(News::screenGone, boxed(RemovedPopup::settings)); }

// Null for a step that isn't the account one.
Node* SettingPopUpView::getGuideNode(std::string_view name) const { return name == accountStep ? m_list->rowAt(0) : nullptr; }

void SettingPopUpView::onTimer() {
    auto line = textFor(Text::currentGameTime) + " " + CCCommonUtils::timeStampToUTCDate(gameTime());
    m_timeText->setString(player().isGameMaster() ? line + " xml:" + state().xmlVersion : line);
}
