/*
 * Passes the player's id, name and level to the platform for the support desk, and shows help
 * texts within the game. Whoever leads the player out of the game also sets `isLeavingForExternal`
 * in the shared state.
 */
#include "game/ui/dialogs/Support.h"

#include "game/app/GameController.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/common/VipUtil.h"
#include "game/models/State.h"
#include "game/texts/Help.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace CCCommonUtils {

static void tellDeskWhoAsks() { theGame().platformCollectUserInfo(player().uid, player().name, std::to_string(player().level)); }

void showHelpShiftFAQ() {
    tellDeskWhoAsks();
    state().isLeavingForExternal = true;
}

void showHelpShiftFAQ(const std::string& topic) {
    if (rowFor(topic)->text("help_id").empty()) tellDeskWhoAsks();
    // The text is found by the topic's name: "45201" reads "help_45201".
    openPopup(TipsTextView::create(textFor(Text::helpOnTopic), textFor("help_" + topic)));
}

void showBanHelpShift() {
    theGame().quitGame();
    state().isLeavingForExternal = true;
}

Dictionary* getHelpShiftDefaultMeta() {
    auto* meta = Dictionary::create();
    meta->set("VersionName", CCDevice::getVersionName());
    meta->set("VersionCode", CCDevice::getVersionCode());
    return meta;
}

Array* getHelpShiftDefaultTags() {
    auto* tags = Array::create();
    // The VIP tag is given only while the VIP time still runs.
    if (gameTime() < player().vipEndTime) tags->add(fmt::format("VIP {}", VipUtil::getVipLevel(player().score)));
    constexpr int64_t whale = 6'000'000;
    // Who has paid nothing gets no tag here; a total of exactly 6,000,000 is still "paid", and one
    // more makes it "whale".
    if (player().payTotal > 0) tags->add(player().payTotal > whale ? "whale" : "paid");
    tags->add(fmt::format("s{}", player().selfServerId));
    if (state().isXiaoMiPlatForm()) tags->add("mi");
    else tags->add(GlobalData::isGoogle() ? "google" : state().analyticID);
    return tags;
}

}  // namespace CCCommonUtils
