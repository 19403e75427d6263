#include "game/ui/pictures/Flags.h"

#include "game/common/Languages.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"

void showCountryFlag(engine::Node* holder, std::string_view country, float size) {
    if ((country == "TW" || country == "HK") && CCCommonUtils::checkTaiWanFlag()) country = "CN";
    auto picture = CCCommonUtils::changeChinaFlag(country) + ".png";
    showIcon(holder, CCLoadSprite::getSF(picture) ? picture : "UN.png", size)->setVisible(CCCommonUtils::isShowFlagForChinese());
}
