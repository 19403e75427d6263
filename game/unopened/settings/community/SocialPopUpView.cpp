/*
 * Lists the game's pages in social networks as rows with an icon, a text and a button that opens
 * the address. linksForPlayer picks the rows by language and store channel, and each row then
 * looks its address up in the data table under the link's service name. The view posts news when
 * it is destroyed.
 */
#include "game/unopened/settings/community/SocialPopUpView.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/News.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/RemovedPopup.h"

using namespace engine;

namespace {

// Shown only to Korean players, and in Chinese stores.
constexpr auto joinKoreanFanCafe = "한국 유저 팬까페에 가입하세요！", chineseLike = "赞";

struct Link {
    const char* service;  // its attribute in "social_links" of the data table
    std::string description;
    const char* icon;
};

// Four links are shown to everyone. Korean adds the cafe and makes five, whatever the channel.
// Otherwise google and forum make six, except in the three named channels, which keep to four.
// Channel names are compared exactly, capitals included.
std::vector<Link> linksForPlayer() {
    auto& language = localization().getLanguageFileName();
    auto& channel = state().analyticID;
    std::vector<Link> links{
        {"facebook", textFor(Text::communityFacebook), "icon_facebook.png"},
        {"twitter", textFor(Text::communityTwitter), "icon_Twitter.png"},
        {"youtube", textFor(Text::communityYoutube), "icon_youtube.png"},
        {"vk", textFor(Text::communityVk), language == "ru" ? "icon_vk_ru.png" : "icon_vk_general.png"},
    };
    if (language == "ko") {
        links.push_back({"cafe", joinKoreanFanCafe, "social_kr.png"});
    } else if (channel != "tstore" && channel != "amazon" && channel != "AppStore") {
        links.push_back({"google", textFor(Text::communityGoogle), "icon_google.png"});
        links.push_back({"forum", textFor(Text::communityForum), "icon_Telvo.png"});
    }
    return links;
}

class SocialBtnCell : public ListRow {
public:
    SocialBtnCell() { setLayout("SocialBtnCell"); }

    void setData(const Link& link) {
        // Looked up when the row is filled and kept for the tap, which comes later.
        m_address = rowFor("social_links")->text(link.service);
        m_descTxt->setString(link.description);
        showIcon(m_icon, link.icon, 60);
        CCCommonUtils::setButtonTitle(m_goBtn, state().isChinaPlatForm() ? chineseLike : textFor(Text::communityVisit));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_icon, m_descTxt, m_goBtn));
        layout.handler("onGoBtnClick", this, &SocialBtnCell::onGoBtnClick);
    }

    void onGoBtnClick() { theGame().goTurntoUrl(m_address); }

    Sheets m_sheets{Sheet::common(308)};
    std::string m_address;
    CCSafeObject<Node> m_icon;
    CCSafeObject<Label> m_descTxt;
    CCSafeObject<ControlButton> m_goBtn;
};

}  // namespace

bool SocialPopUpView::init() {
    // The base class brings m_list, so its init must succeed before rows are shown.
    if (!SettingsList::init(Text::communityPages)) return false;
    m_list->show<SocialBtnCell>(linksForPlayer());
    return true;
}

// Posted from the destructor, so it goes out however the view was closed.
SocialPopUpView::~SocialPopUpView() { post(News::screenGone, boxed(RemovedPopup::community)); }
