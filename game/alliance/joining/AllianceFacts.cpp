/*
 * Turns an alliance's record into the short texts and the flag that cards show. The free functions
 * make single texts and can be used without a layout. `AllianceFacts` must be bound first, as
 * `show` writes to its nodes unchecked; it can then be called again for each change of the record.
 */
#include "game/alliance/joining/AllianceFacts.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

std::string allianceNameLine(const AllianceInfo& alliance) {
    return alliance.abbr.empty() ? alliance.name : fmt::format("({}) {}", alliance.abbr, alliance.name);
}

std::string membersText(const AllianceInfo& alliance) { return shareText(alliance.curMember, alliance.getSelfAllianceNum()); }

std::string allianceLanguageText(const std::string& language) {
    // The language itself serves as the key of its text, so a new language needs an entry under
    // that very string.
    return textFor(language.empty() ? Text::allianceLanguageAny : language);
}

// The names are those in the layout and differ from the fields in places: `power` is "m_forceTxt"
// there, and `members` is "m_allianceNumTxt".
void AllianceFacts::bind(LayoutBinder& layout) {
    layout.member("m_allianceIcon", flag);
    layout.member("m_nameTxt", name);
    layout.member("m_leaderTxt", leader);
    layout.member("m_allianceNumTxt", members);
    layout.member("m_forceTxt", power);
    layout.member("m_language", language);
}

void AllianceFacts::show(const AllianceInfo& alliance) {
    showAllianceFlag(flag, alliance.getAllianceIcon(), 124);
    showFitted(name, allianceNameLine(alliance));
    showFitted(leader, textFor(Text::allianceLeaderName, alliance.leaderName));
    members->setString(membersText(alliance));
    power->setString(CC_CMDITOA(alliance.fightpower));
    language->setString(allianceLanguageText(alliance.language));
}
