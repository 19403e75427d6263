/*
 * Picks a flag's picture by country code and shows it as an icon.
 */
#include "game/ui/pictures/Flags.h"

#include "game/common/texts/Languages.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"

std::string pictureOfFlag(std::string_view country) {
    // The code is replaced before the file name is made from it.
    if ((country == "TW" || country == "HK") && CCCommonUtils::checkTaiWanFlag()) country = "CN";
    auto picture = CCCommonUtils::changeChinaFlag(country) + ".png";
    return CCLoadSprite::getSF(picture) ? picture : "UN.png";
}

void showCountryFlag(engine::Node* holder, std::string_view country, float size) {
    // The holder is emptied even when the flag is then hidden.
    showIcon(holder, pictureOfFlag(country), size)->setVisible(CCCommonUtils::isShowFlagForChinese());
}
