#include "game/kingdom/court/CountryChooseFlagView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Languages.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sound/SoundController.h"

using namespace engine;

namespace {

constexpr auto bannerTapped = "select_banner_cell";

std::vector<std::string> offeredBanners() {
    auto banners = CCCommonUtils::splitString(
        "UN US KR GB RU ID TH AE VN TR FR IN DE TW IT CN CA ES PL PH MY BR AU RO NL EG IR BG SE HU BE AT RS CH HK HR SK UA MX FI "
        "PT LT ZA NZ GR DK CZ IL IE SG NO JP SI MM LV CL EE MK AZ AR SA YE KH CP BY PE BD KZ TN AL AM LI PA SY DZ KW VE BH LA LU "
        "EC UZ PK AO PS",
        " ");
    if (CCCommonUtils::checkTaiWanFlag()) std::erase_if(banners, [](auto& code) { return code == "TW" || code == "HK"; });
    return banners;
}

class CountryFlagCell : public ListRow {
public:
    CountryFlagCell() { setLayout("CountryFlagCell"); }

    void setData(const std::string& banner, const std::string& selected) {
        m_banner = banner;
        showIcon(m_head, banner + ".png", 124);
        m_selectNode->setVisible(banner == selected);
    }
    void onTapped() override { post(bannerTapped, boxed(m_banner)); }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("m_selectNode", m_selectNode);
        layout.member("m_head", m_head);
    }

    std::string m_banner;
    CCSafeObject<NineSlice> m_selectNode;
    CCSafeObject<Node> m_head;
};

}  // namespace

bool CountryChooseFlagView::init() {
    if (!setLayout("CountryChooseFlagView")) return false;
    setTitleName(textFor("110091"));
    m_list = ListView::create(m_listContainer);
    choose("");
    observe(bannerTapped, &CountryChooseFlagView::choose);

    auto* command = new KingdomBannerCommand;
    command->setSuccessCallback(Callback::create(this, &CountryChooseFlagView::takeCurrent));
    command->sendAndRelease();
    return true;
}

void CountryChooseFlagView::bindLayout(LayoutBinder& layout) {
    layout.member("m_listContainer", m_listContainer);
    layout.member("m_changeBtn", m_changeBtn);
    layout.handler("onChangeClick", this, &CountryChooseFlagView::onChangeClick);
}

/// A late answer leaves the king's choice as it is.
void CountryChooseFlagView::takeCurrent(NetResult* result) {
    m_current = result->getParams()->text("banner");
    choose(m_selected.empty() ? m_current : m_selected);
}

void CountryChooseFlagView::choose(const std::string& banner) {
    m_selected = banner;
    m_changeBtn->setEnabled(!m_selected.empty() && m_selected != m_current);
    m_list->show<CountryFlagCell>(offeredBanners(), m_selected);
}

void CountryChooseFlagView::onChangeClick() {
    YesNoDialog::show(textFor("110092"), Callback::create(this, &CountryChooseFlagView::change));
}

void CountryChooseFlagView::change() {
    auto* command = KingdomExecCommand::changeBanner(m_selected);
    command->setSuccessCallback(Callback::create(this, [this, banner = m_selected](Object*) {
        SoundController::sharedSound()->playEffects("cancel");
        if (isRunning()) PopupViewController::getInstance()->goBackPopupView();
        post("kingdom_banner_change", boxed(banner));  // the view behind hears it only once it is back
    }));
    command->waitOver();
    command->sendAndRelease();
}
