/*
 * Takes in the server's answers to the moderator commands. Pay goes into the shared ModController
 * and the player's gold, from where the screens read it; a search and an appointment only fly a
 * notice here.
 */
#include "game/unopened/settings/community/ModCommands.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"
#include "game/unopened/settings/community/ModController.h"

using namespace engine;

void MODRewardInfoCommand::handleSuccess(Dictionary* params) {
    moderation().goldAmount = params->integer("modGoldAmount");
    // Both parts are in milliseconds: a last payment at 1,000,000 and an interval of 60,000 make
    // the next one due at 1,060,000.
    moderation().nextGoldTime = params->number("lastModGoldGetTime") + params->number("modGoldGetTimeInterval");
}

void MODRewardCommand::handleSuccess(Dictionary* params) {
    // Marks the next time as unknown, which keeps the button off until MODRewardInfoCommand is
    // answered again.
    moderation().nextGoldTime = 0;
    CCCommonUtils::flyWarning(textFor(Text::moderatorWasPaid, CC_CMDITOA(moderation().goldAmount)));
    player().readGold(params, "gold");
    // Posted after the gold is stored, so that listeners find the new amount.
    post(News::resourcesChanged);
}

MODGetUserInfoCommand::MODGetUserInfoCommand(int serverId, const std::string& name) : BannerCommand("mod.search.user") {
    putParam("serverId", serverId);
    putParam("name", name);
}

void MODGetUserInfoCommand::handleSuccess(Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::moderatorPlayerFound)); }

MODSetCommand::MODSetCommand(int serverId, const std::string& uid) : BannerCommand("mod.set") {
    putParam("serverId", serverId);
    putParam("uid", uid);
}

void MODSetCommand::handleSuccess(Dictionary* params) {
    CCCommonUtils::flyWarning(textFor(Text::moderatorAppointed, CC_ITOA(params->integer("remain"))));
}
