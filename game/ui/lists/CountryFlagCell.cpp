/*
 * Shows one country's flag, name and selection mark, and answers a tap by posting its code under
 * the news name last given to setData. The cell leaves its own mark as it is, so a new choice is
 * seen only after setData runs again.
 */
#include "game/ui/lists/CountryFlagCell.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Languages.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

std::vector<std::string> CountryFlagCell::countries() {
    auto codes = CCCommonUtils::splitString(
        "UN US KR GB RU ID TH AE VN TR FR IN DE TW IT CN CA ES PL PH MY BR AU RO NL EG IR BG SE HU BE AT RS CH HK HR SK UA MX FI "
        "PT LT ZA NZ GR DK CZ IL IE SG NO JP SI MM LV CL EE MK AZ AR SA YE KH CP BY PE BD KZ TN AL AM LI PA SY DZ KW VE BH LA LU "
        "EC UZ PK AO PS",
        " ");
    // Both codes go together, and the others keep their order.
    if (CCCommonUtils::checkTaiWanFlag()) std::erase_if(codes, [](auto& code) { return code == "TW" || code == "HK"; });
    return codes;
}

void CountryFlagCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_selectNode, m_head, m_name)); }

void CountryFlagCell::setData(const std::string& country, const std::string& chosen, const std::string& news) {
    m_country = country;
    m_news = news;
    showIcon(m_head, country + ".png", 124);
    m_name->setString(textFor(country));
    // Set on each call, so that a reused cell loses the mark of its former country.
    m_selectNode->setVisible(country == chosen);
}

void CountryFlagCell::onTapped() { post(NewsName(m_news), boxed(m_country)); }
