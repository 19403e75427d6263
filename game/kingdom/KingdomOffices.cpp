/*
 * Keeps the table of offices and fills in who holds them. The constructor reads the offices,
 * takeHolders adds the holders from a server reply, and the lookups then work on these same
 * records. The split into king, officers and servants rests on the order of the table, not on
 * separate lists.
 */
#include "game/kingdom/KingdomOffices.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/News.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/Kingdoms.h"

using namespace engine;

KingdomOffices::KingdomOffices() {
    for (auto* row : recordsOf(groupFor("office"))) m_offices.emplace_back(OfficeInfo::create())->parse(row);
}

bool KingdomOffices::isPlayerKingOf(int kingdom) {
    return OfficeInfo::isKing(player().officer) && kingdom == ownKingdom() && !state().isCrossFight;
}

bool KingdomOffices::mayChooseKingOf(int kingdom) {
    // The right to choose lasts until relinquishEndTime, measured in map time.
    return isAllianceLeader() && kingdom == ownKingdom() && player().relinquishEndTime > mapTime();
}

void KingdomOffices::takeHolders(const Dictionary* params) {
    // Every office is emptied first, so that a lord who has lost his doesn't linger when the reply
    // leaves it out.
    for (auto& office : m_offices) office->setHolder(Dictionary::create());
    for (auto* holder : recordsOf(params->array("officers")))
        if (auto* office = find(holder->integer("positionId"))) office->setHolder(holder);
    if (king()) king()->kingdomName = params->text("kingdomName");
    m_areKnown = true;
}

OfficeInfo* KingdomOffices::find(int officeId) const {
    auto found = std::ranges::find_if(m_offices, [=](auto& office) { return office->id == officeId; });
    return found == m_offices.end() ? nullptr : found->get();
}

KingdomOffices::Offices KingdomOffices::officers() const {
    // Cuts the servants off the end and the king off the front. With one king, six officers and
    // eight servants, 15 - 8 leaves 7, and skipping one gives 6. Another order of the table would
    // break this.
    return Offices(m_offices).first(m_offices.size() - servants().size()).subspan(king() ? 1 : 0);
}

KingdomOffices::Offices KingdomOffices::servants() const {
    // Runs from the first servant to the end, so everything behind him counts as a servant; it is
    // empty if there is none.
    return {std::ranges::find_if(m_offices, [](auto& office) { return office->isServant; }), m_offices.end()};
}

std::string KingdomOffices::noteOnHolder(const std::string& uid, const std::string& name) const {
    auto held = std::ranges::find_if(m_offices, [&](auto& office) { return office->uid == uid; });
    return held == m_offices.end() ? "" : textFor(Text::lordHoldsOffice, name, (*held)->name);
}

// With an appointTime of 1000 and a game time of 1600 this gives 600; at 900 it gives -100, so the
// office is still open. An appointTime of 0 sets no bar.
int64_t secondsBarred(const OfficeInfo& office) { return office.appointTime > 0 ? gameTime() - int64_t(office.appointTime) : 0; }

void askToDismiss(OfficeInfo* office) {
    // The safe pointer keeps the record alive while the dialog is open and the reply is on its
    // way.
    auto dismiss = [office = CCSafeObject<OfficeInfo>(office)] {
        sendAndWait(KingdomExecCommand::remove(office->uid, office->id), office.get(), [office](Object*) {
            // The record is emptied here, before the news, so that listeners already find the
            // office vacant.
            office->setHolder(Dictionary::create());
            post(News::officerDismissed, boxed(office->id));
        });
    };
    // The uid is copied now, as the shared record may get another holder while the king hesitates.
    // The command reads the uid only on confirmation and would then name the wrong lord.
    auto isHeldBySame = [office = CCSafeObject<OfficeInfo>(office), uid = office->uid] { return office->uid == uid; };
    if (auto* dialog = YesNoDialog::show(textFor(Text::askToDismissLord, office->playerName, office->name), dismiss))
        dialog->holdsWhile(isHeldBySame);
}
