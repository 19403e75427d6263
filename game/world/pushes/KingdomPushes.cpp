/*
 * Turns pushes about the throne, the palaces, the king's choices and the offices into banners, and
 * keeps the local state in step with them. News of who holds or wins a seat goes through Seat,
 * which tells throne from palace and alliance from single lord; the handlers then choose their
 * text by those two flags. The pushes for offices and guardians also write the title onto the
 * player's marches in the world state, and onto the player himself if he is meant. Taking a title
 * away makes no banner.
 */
#include "game/world/pushes/KingdomPushes.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/net/NetController.h"
#include "game/texts/world/WorldNews.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/Palaces.h"
#include "game/world/WorldController.h"

#include <fmt/format.h>

using namespace engine;

namespace {

/// What holds for long can wait while others are told, as when all palaces get their guardians at once.
constexpr int untilOld = 300;

// An empty `banner` is the usual case; only the news of a new kingdom banner passes one.
void proclaim(std::string_view text, std::string_view banner = {}) { announce(text, FlyHintType::Kingdom, untilOld, banner); }

bool isOwnKingdom(const Dictionary* params) { return params->integer("serverId") == player().selfServerId; }

std::string nameOf(const Dictionary* params, const char* key) { return nameInNews(params->text(key)); }

/// What is fought for, and who has it.
struct Seat {
    // The initialisers build on one another and run in the order in which the fields are declared,
    // so that order must stay: `isPalace` needs `palace`, `title` needs `isPalace`, and `holder`
    // needs `byAlliance`. An "l" of 3 gives a palace with the title nameOfPalace(3); an "l" of 0
    // gives the throne and an empty title.
    explicit Seat(const Dictionary* params)
        : palace(params->integer("l")),
          isPalace(palace > 0),
          title(isPalace ? nameOfPalace(palace) : ""),
          byAlliance(!params->text("allianceName").empty()),
          holder(nameOf(params, byAlliance ? "allianceName" : "name")) {}

    int palace;
    bool isPalace;  // else the throne
    std::string title;
    // An alliance goes before a lord: if "allianceName" is filled, "name" is not looked at.
    bool byAlliance;
    std::string holder;
};

// News from another kingdom is sorted out first, so it names the kingdom but never the alliance.
// The title is handed over for the throne too, where it is empty. The alliance's text takes the
// alliance ahead of the ruler, so the order of the arguments differs between the cases.
std::string newsOfKing(const Dictionary* params) {
    Seat seat(params);
    auto king = nameOf(params, "kingName");
    if (!isOwnKingdom(params))
        return textFor(seat.isPalace ? Text::newForeignGuardian : Text::newForeignKing, king, nameOf(params, "kingdomName"),
                       seat.title);
    if (seat.byAlliance)
        return textFor(seat.isPalace ? Text::newGuardianOfAlliance : Text::newKingOfAlliance, seat.holder, king, seat.title);
    return textFor(seat.isPalace ? Text::newGuardian : Text::newKing, king, seat.title);
}

/// Shows a title on all marches of a player; an empty one is none.
void entitleMarches(const std::string& name, std::string MarchInfo::*title, const std::string& id) {
    refetchMap();
    // Marches are found by the name of their owner, and a player may have several, so the search
    // goes on after the first match.
    for (auto& [uuid, march] : world().marches) {
        if (march.owner != name) continue;
        // The pointer to a member lets one loop serve both `officer` and `guardian`.
        march.*title = id;
        march.needRedraw = true;
    }
}

}  // namespace

void PushKingdomKing::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    for (auto& kingdom : world().kingdoms) {
        if (kingdom.id != params->integer("serverId")) continue;
        // News of a palace's guardian come by this push as well, and his name must not replace
        // that of the king.
        if (!Seat(params).isPalace) kingdom.kingName = params->text("kingName");
        // A push without a kingdom name leaves the known one as it is.
        if (auto name = params->text("kingdomName"); !name.empty()) kingdom.name = name;
    }
    proclaim(newsOfKing(params));
}

void PushKingdomName::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto king = nameOf(params, "kingName"), name = nameOf(params, "name");
    // Another kingdom is named by its number ahead of its new name: a "serverId" of 12 is told as
    // "Kingdom#12".
    proclaim(isOwnKingdom(params) ? textFor(Text::kingNamedOurKingdom, king, name)
                                  : textFor(Text::kingRenamedOtherKingdom, king, "Kingdom#" + params->text("serverId"), name));
}

void PushKingdomThroneOwne::handleResponse(Dictionary* message) {
    Seat seat(message->dictionary("params"));
    // This news gets old sooner than the rest, 60 against 300, since the seat can change hands
    // again.
    constexpr int untilOthersTakeIt = 60;
    auto text = seat.isPalace
                    ? textFor(seat.byAlliance ? Text::allianceTookPalace : Text::lordTookPalace, seat.holder, seat.title)
                    : textFor(seat.byAlliance ? Text::allianceTookThrone : Text::lordTookThrone, seat.holder);
    announce(text, FlyHintType::Kingdom, untilOthersTakeIt);
}

void PushKingdomThroneOwnerCountdown::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Without time left there is nothing to count down, and no banner is made.
    if (!(params->number("countdown") > 0)) return;
    Seat seat(params);
    // The countdown comes in milliseconds and is handed on in seconds, 90'000 as 90. The function
    // keeps its own copy of the seat, so it needs neither `params` nor this call's locals when it
    // is asked for the text.
    announceComing(params->integer64("countdown") / 1000, FlyHintType::Kingdom, [seat](int64_t secondsLeft) {
        // Rounded to whole minutes, but never below one: 100 seconds are told as "2", 20 seconds
        // as "1".
        auto minutes = fmt::format("{:.0f}", std::max(double(secondsLeft) / 60, 1.0));
        if (seat.isPalace)
            return textFor(seat.byAlliance ? Text::allianceWinsPalaceIn : Text::lordWinsPalaceIn, seat.holder, minutes,
                           seat.title);
        return textFor(seat.byAlliance ? Text::allianceWinsThroneIn : Text::lordWinsThroneIn, seat.holder, minutes);
    });
}

void PushKingdomWinner::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    Seat seat(params);
    // The times matter only to the winning alliance. They are stored ahead of the check for a
    // holder, so they are kept even when the push names nobody to announce.
    if (isOwnAlliance(params->text("allianceId"))) {
        if (seat.isPalace) player().palaceTimes[seat.palace] = params->number("appointEndTime");
        else player().relinquishEndTime = params->number("relinquishEndTime");
    }
    if (seat.holder.empty()) return;
    // The palace text takes the title first and the holder second, and goes out as a tip; the news
    // of the throne goes out as a kingdom banner.
    if (seat.isPalace)
        announce(textFor(seat.byAlliance ? Text::allianceWonPalace : Text::lordWonPalace, seat.title, seat.holder),
                 FlyHintType::Tip, untilOld);
    else proclaim(textFor(seat.byAlliance ? Text::allianceWonThroneWar : Text::lordWonThroneWar, seat.holder));
}

void PushKingdomThronePic::handleResponse(Dictionary* message) {
    proclaim(textFor(Text::kingRebuiltThrone, nameOf(message->dictionary("params"), "kingName")));
}

void PushKingdomBanner::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    proclaim(textFor(Text::kingChoseBanner, nameOf(params, "kingName")), params->text("banner"));
}

void PushKingdomRes::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto resource = CCCommonUtils::getResourceNameByType(params->integer("resType"));
    // The resource is passed twice because it fills two places in the text.
    proclaim(textFor(Text::kingFavoursResource, nameOf(params, "kingName"), resource, resource));
    transport().doubtState();  // its bonus comes only with the data of a log-in
}

void OfficerAddPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto name = params->text("o"), office = params->text("officer");
    entitleMarches(name, &MarchInfo::officer, office);
    // Here the player is recognised by name, whereas the pushes that clear a title go by "uid".
    if (name == player().name) {
        player().officer = office;
        // The flag is read only together with a new end time; otherwise both keep their old
        // values.
        if (params->readIfPresent("relinquishEndTime", player().relinquishEndTime))
            player().relinquishFlag = params->flag("relinquishFlag");
    }
    // Ids up to the king's get no banner here, though marches and player have their title by now.
    // A new king is announced by PushKingdomKing.
    if (integerOf(office) <= OfficeInfo::king) return;
    // Ids above `lastOfHonour` are told as a brand, those between the king and it as an office
    // received.
    auto text = integerOf(office) > OfficeInfo::lastOfHonour ? Text::lordWasBranded : Text::lordReceivedOffice;
    announce(textFor(text, nameInNews(name), CCCommonUtils::getNameById(office)), FlyHintType::Kingdom, untilOld);
}

void OfficerClearPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    entitleMarches(params->text("o"), &MarchInfo::officer, "");
    if (params->text("uid") == player().uid) player().officer.clear();
}

void GuardianAddPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto name = params->text("o"), guardian = params->text("guardian");
    entitleMarches(name, &MarchInfo::guardian, guardian);
    if (name == player().name) player().guardian = guardian;
    // An empty guardian still has to reach the marches and the player above, where it takes the
    // title away, but it is no news.
    if (guardian.empty()) return;
    auto office = CCCommonUtils::getNameById(guardian) + " " + textFor(Text::palaceGuardian);
    announce(textFor(Text::lordReceivedOffice, nameInNews(name), office), FlyHintType::Kingdom, untilOld);
}

void GuardianClearPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    entitleMarches(params->text("o"), &MarchInfo::guardian, "");
    if (params->text("uid") == player().uid) player().guardian.clear();
}
