#include "game/world/popups/FishingInfo.h"

#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/tiles/menus/TileActions.h"

using namespace engine;

FishingInfo* FishingInfo::create(const WorldCityInfo& tile) {
    auto* dialog = make<FishingInfo>(tile);
    return dialog->init() ? dialog : nullptr;
}

bool FishingInfo::init() {
    if (!TileMarchDialog::init("FishInfo")) return false;
    auto& bait = tools().getToolInfoById(ItemId::Bait);
    bool hasBait = bait.getCNT() > 0;
    showIcon(buyu_icon, hasBait ? CCCommonUtils::getIcon(ItemId::Bait) : "icon_zuanshi.png", 30);
    buyu_huafei->setString(hasBait ? "1" : CC_ITOA(int(bait.price)));
    return true;
}

void FishingInfo::bindLayout(LayoutBinder& layout) {
    TileMarchDialog::bindLayout(layout);
    layout.members(BY_NAME(buyu_icon, buyu_huafei));
    layout.handler("onClickButtonFish", this, &FishingInfo::onClickButtonFish);
}

void FishingInfo::onClickButtonFish() {
    playSoundEffect("attack");
    sendMarch(MethodFishing);
    closeThis();
}
