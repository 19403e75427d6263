#include "game/alliance/joining/AllianceFacts.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/text/WrittenText.h"

using namespace engine;

std::string allianceNameLine(const AllianceInfo& alliance) {
    auto name = readable(alliance.name, longestShownName);
    return alliance.abbr.empty() ? name : fmt::format("({}) {}", readable(alliance.abbr, longestShownName), name);
}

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
    name->setString(allianceNameLine(alliance));
    leader->setString(textFor(Text::allianceLeaderName, readable(alliance.leaderName, longestShownName)));
    members->setString(fmt::format("{}/{}", alliance.curMember, alliance.getSelfAllianceNum()));
    power->setString(CC_CMDITOA(alliance.fightpower));
    language->setString(textFor(alliance.language.empty() ? Text::allianceLanguageAny : alliance.language));
}
