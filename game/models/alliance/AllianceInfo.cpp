#include "game/models/alliance/AllianceInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/Bonuses.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/Alliance.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// What the data table has for an alliance level; empty for a level that it does not know.
std::string forLevel(int level, const char* attribute) {
    auto levels = CCCommonUtils::splitString(itemFor("alliance_level")->text(attribute), ";");
    return level >= 1 && size_t(level) <= levels.size() ? levels[level - 1] : std::string();
}

void tellNewLevel() {
    auto name = forLevel(ownAlliance().allianceLevel, "name");
    if (!name.empty()) CCCommonUtils::flyHint("icon_lianmeng.png", "", textFor(Text::allianceTitleReached, textFor(name)));
}

void readFortresses(const Array* list, std::map<int, AllianceInfo::Fortress>& fortresses) {
    for (auto* data : recordsOf(list)) {
        if (!data->has("uid")) continue;
        int count = data->integer("count");
        auto name = data->text("name");
        if (name.empty()) name = AllianceTerritoryInfo::standardName(TerritoryType::Fortress, count);
        fortresses[count] = {data->text("uid"), name};
    }
}

}  // namespace

void AllianceInfo::updateAllianceInfo(const Dictionary* data) {
    if (!data) return;
    if (createTime == 0) createTime = state().getTimeStamp();
    const int oldLevel = allianceLevel;
    rallyPoint = 0;
    prompt = data->integer("prompt") >= 1;
    readPresent(data, {{"alliancename", name},
                       {"fightpower", fightpower},
                       {"giftexp1", giftexp1},
                       {"giftexp2", giftexp2},
                       {"giftexp3", giftexp3},
                       {"giftexp4", giftexp4},
                       {"giftexp5", giftexp5},
                       {"giftexp6", giftexp6},
                       {"uid", uid},
                       {"abbr", abbr},
                       {"language", language},
                       {"curMember", curMember},
                       {"maxMember", maxMember},
                       {"icon", icon},
                       {"applied", applied},
                       {"learderName", leaderName},
                       {"learderUid", leaderUid},
                       {"country", country},
                       {"recruit", recruit},
                       {"rallyPoint", rallyPoint},
                       {"leaderPoint", leaderPoint},
                       {"rank", rank},
                       {"giftlevel", giftLevel},
                       {"currentlevel", currentlevel},
                       {"nextlevel", nextlevel},
                       {"intro", intro},
                       {"point", point},
                       {"accPoint", accPoint},
                       {"donateAvailable", donateAvailable},
                       {"donateCDTime", gameClock(donateCDTime)},
                       {"jointime", gameClock(joinTime)},
                       {"alliancepoint", alliancepoint},
                       {"announce", announce},
                       {"territoryNum", territoryNum},
                       {"allianceLevel", allianceLevel},
                       {"abbrRename", abbrRename},
                       {"helpcount", helpcount},
                       {"reicon", reicon},
                       {"rankone", rankName1},
                       {"ranktwo", rankName2},
                       {"rankthree", rankName3},
                       {"rankfour", rankName4},
                       {"rankfive", rankName5},
                       {"militaryNum", militaryNum},
                       {"applyCount", applyCount},
                       {"serverId", serverId},
                       {"powerRestriction", powerRestriction},
                       {"castleRestriction", castleRestriction}});
    readFortresses(data->array("territory"), territory);

    if (data->has("territoryNum")) post("al.data.back");
    if (oldLevel > 0 && allianceLevel != oldLevel) tellNewLevel();
    if (data->has("allianceScience") && uid == ownAlliance().uid)
        academy().initAllianceScienceData(data->as<Array>("allianceScience"));
}

void AllianceInfo::reset() {
    for (auto* text : {&name, &uid, &abbr, &language, &icon, &leaderName, &leaderUid, &country, &intro, &announce}) text->clear();
    curMember = maxMember = rank = helpcount = castleRestriction = 0;
    fightpower = createTime = powerRestriction = 0;
    applied = true;
    recruit = 1;
    serverId = -1;
    territory.clear();

    academy().onQuitAlliance();
    if (state().isHudCreated) hud().changeChatChannel(ChatChannel::Country);
    chat().forgetAllianceMessages();
    player().isfirstJoin = 0;
    ChatServiceVantor::resetPlayerFirstJoinAlliance();
    ChatServiceVantor::resetPlayerIsInAlliance();
}

int AllianceInfo::getSelfAllianceNum() const {
    bool isOwn = player().isInAlliance() && uid == ownAlliance().uid;
    return isOwn ? int(float(maxMember) + CCCommonUtils::getEffectValueByNum(Effect::AllianceMembers)) : maxMember;
}

std::string AllianceInfo::getAllianceIcon() const { return flagPicture(icon.empty() ? forLevel(allianceLevel, "icon") : icon); }
