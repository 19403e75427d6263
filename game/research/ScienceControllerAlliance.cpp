/*
 * Keeps the alliance's half of the research: sends donations and orders to research, and merges
 * the server's answers into `allianceScienceMap`. `readAllianceTree` has to fill that map first,
 * because answers update entries found there by `scienceId` and add none. After a change the
 * handlers add up `allianceEffectMap` afresh and post news, by which the screens learn of it. What
 * can be given to a piece goes stale sooner than its progress, so `m_currentOptions` records
 * separately whose options still hold.
 */
#include "game/alliance/commands/EconomyCommands.h"
#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberLists.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Sent.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/Research.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// How far research has got is also told without what can be given to it.
bool hasOptions(const Dictionary* data) { return data->has("lowNum"); }

/// Sends a command whose failure the screen of donations hears, too, so that its buttons come to life again.
void sendAboutDonation(ScienceController* sender, CommandBase* command) {
    command->setFailCallback(Callback::create(sender, [](Object*) { post(News::researchDonationAnswered); }));
    command->sendAndRelease();
}

}  // namespace

// Hidden entries go into neither map, so that later news of them finds nothing to update. Neither
// map is emptied here: a second run without clearing would list the ids of each floor twice.
void ScienceController::readAllianceTree() {
    for (auto* item : recordsOf(groupFor("alliancescience"))) {
        AllianceScienceInfo research(item);
        if (research.hide != 0) continue;
        allianceFloorMap[research.floor].push_back(research.scienceId);
        allianceScienceMap[research.scienceId] = research;
    }
}

AllianceScienceInfo* ScienceController::allianceScienceOf(const Dictionary* data) {
    return findIn(allianceScienceMap, data->integer("scienceId"));
}

int ScienceController::getTotalAllScPoints() const {
    int levels = 0;
    for (auto& [id, research] : allianceScienceMap) levels += research.level;
    return levels;
}

// Goes by the finish time alone. Once that has passed, the answer is 0, even if the new level has
// not arrived yet.
int ScienceController::findResearchingAlSc() const {
    for (auto& [id, research] : allianceScienceMap)
        if (research.finishTime > gameTime()) return id;
    return 0;
}

void ScienceController::startDonate(int researchId, int option, Callback* onSuccess) {
    // The advance needs the resource and the amount of the gift, so they are looked up in the
    // options held at this moment, before the command is built.
    auto gift = AllianceSciences::optionOf(AllianceSciences::get(researchId), option);
    auto* command = new AllScienceDonateCommand(researchId, option);
    command->setAdvance(AdvancePayment::ofResources({{gift.resource, gift.amount}}));
    command->setSuccessCallback(onSuccess);
    command->setFailCallback(hearing(this, &ScienceController::onDonationFailed));
    command->waitOver();
    command->sendAndRelease();
}

/// Forgets the options when an answer was lost: the donation may have brought others.
void ScienceController::onDonationFailed(NetResult* result) {
    // With a lost connection nobody here knows whether the donation went through. After other
    // errors the options stay as they are.
    if (result->getErrorCode() == NetResult::ConnectionLost) forgetOptions();
    post(News::researchDonationAnswered);
}

void ScienceController::startDonateRefresh(int researchId) {
    sendAboutDonation(this, new AllScienceDonateRefreshCommand(researchId));
}

void ScienceController::costCDDonate() { sendAboutDonation(this, new AllScienceDonateCDCommand); }

bool ScienceController::startResearchAllSc(int researchId) {
    // The piece asked for counts, too: if it is under way itself, the order is refused just the
    // same.
    if (findResearchingAlSc() > 0) {
        CCCommonUtils::flyWarning(textFor(Text::allianceResearchIsBusy, ""));
        return false;
    }
    return sent(new AllScienceResearchCommand(researchId));
}

void ScienceController::takeOptions(AllianceScienceInfo& research, const Dictionary* options) {
    research.SetInfoFromServer(options, true);
    m_currentOptions.insert(research.scienceId);
}

/// Forgets the options until the server tells them anew.
void ScienceController::forgetOptions() {
    // Marks and figures go together, for all pieces at once, so that no old gift remains where
    // `areOptionsCurrent` says no.
    m_currentOptions.clear();
    for (auto& [id, research] : allianceScienceMap) {
        research.highRes = research.midRes = research.lowRes = -1;
        research.highNum = research.midNum = research.lowNum = 0;
        research.highContribute = research.midContribute = research.lowContribute = 0;
        research.highProgress = research.midProgress = research.lowProgress = 0;
    }
}

void ScienceController::initAllianceScienceData(const Array* items) {
    if (!items) return;
    // Only the marks are dropped here. A record without options leaves the old figures in place,
    // but they no longer count as current.
    m_currentOptions.clear();
    for (auto* data : recordsOf(items)) {
        auto* research = allianceScienceOf(data);
        if (!research) continue;
        if (hasOptions(data)) takeOptions(*research, data);
        research->UpdatePushInfo(data);
    }
    addUpAllianceEffects();
    post(News::allianceResearchRead);
}

void ScienceController::addUpAllianceEffects() {
    // Starting from nothing lets this run after each change without counting a level twice. For
    // example, a piece with `para1` "3;7" and `para2` "5" adds 5 to effects 3 and 7; another with
    // "7" and "2" brings effect 7 to 7.
    allianceEffectMap.clear();
    for (auto& [id, research] : allianceScienceMap)
        for (int effect : numbersIn<int>(research.para1, ";")) allianceEffectMap[effect] += float(numberOf(research.para2));
}

void ScienceController::pushUpdateAllInfo(const Dictionary* params) {
    if (auto* research = allianceScienceOf(params)) {
        research->UpdatePushInfo(params);
        addUpAllianceEffects();
    }
    // The news goes out even for an id that the tree does not hold; then nothing has been changed.
    post(News::allianceResearchChanged, boxed(params->integer("scienceId")));
}

void ScienceController::endDonate(const Dictionary* params) {
    // Has to come before `takeOptions` below, or it would wipe out the options that this very
    // answer brings.
    forgetOptions();
    ownAlliance().donateAvailable = 1;  // the player has donated: a pause that he had is over
    readPresent(params, {{"point", ownAlliance().point}, {"donateAvailable", ownAlliance().donateAvailable}});
    constexpr int64_t second = 1000;  // less than that is no pause
    // An answer of 999 leaves the former time untouched, while 1000 is taken over.
    if (params->integer64("donateCDTime") >= second) readAll(params, {{"donateCDTime", gameClock(ownAlliance().donateCDTime)}});
    if (params->readIfPresent("accPoint", ownAlliance().accPoint)) post(News::donatedPointsChanged);
    takePayment(params);

    if (auto* research = allianceScienceOf(params)) {
        // Without options in the answer the piece stays unmarked, and `startDonateRefresh` has to
        // ask for them.
        if (auto* options = params->as<Dictionary>("options")) takeOptions(*research, options);
        research->UpdatePushInfo(params);
        addUpAllianceEffects();
    }
    post(News::researchDonationAnswered);
    post(News::allianceResearchChanged, boxed(params->integer("scienceId")));
}

void ScienceController::endDonateRefresh(const Dictionary* params) {
    // Here the answer itself holds the options; in the answer to a donation they lie one level
    // deeper, under "options".
    if (auto* research = allianceScienceOf(params)) takeOptions(*research, params);
    post(News::researchDonationAnswered);
}

void ScienceController::endCDDonate(const Dictionary* params) {
    player().readGold(params, "gold");
    readAll(params, {{"donateCDTime", gameClock(ownAlliance().donateCDTime)}});
    ownAlliance().donateAvailable = 1;
    post(News::researchDonationAnswered);
}

void ScienceController::onQuitAlliance() {
    allianceEffectMap.clear();
    forgetOptions();
    // The entries themselves stay, as they come from the tree and not from the alliance; the next
    // alliance's data is read into them. With `finishTime` at 0, `findResearchingAlSc` finds
    // nothing any more.
    for (auto& [id, research] : allianceScienceMap) {
        research.level = research.star = 0;
        research.currentPro = research.needPro = research.startTime = research.finishTime = 0;
        research.para1 = research.para2 = research.nextPara2 = "";
    }
}
