#include "game/alliance/joining/Applying.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/ui/popups/Whereabouts.h"

using namespace engine;

void applyTo(AllianceInfo* alliance, std::function<void(bool)> onAgreed) {
    auto* command = new ApplyAllianceCommand(alliance->uid);
    command->waitOver();
    sendAndThen(command, [alliance = Ref(alliance), place = Whereabouts(), onAgreed](Dictionary*) {
        bool hasJoined = player().getAllianceId() == alliance->uid;
        bool hasGoneOn = place.hasGoneOn();
        alliance->applied = !hasJoined;
        if (onAgreed) onAgreed(hasJoined);
        if (hasJoined) enterAlliance(hasGoneOn);
    });
}

void enterAlliance(bool hasGoneOn) { hasGoneOn ? alliances().greetAlliance() : alliances().joinAllianceSuccess(); }

bool hasRestrictions(const AllianceInfo& alliance) {
    return alliance.recruit == 0 && (alliance.castleRestriction != 0 || alliance.powerRestriction != 0);
}
