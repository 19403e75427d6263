/*
 * Sends the requests about the player's own research and passes their replies on. The two that ask
 * for the state of research fill the shared record through takeLevels and differ in the news they
 * post. Those that begin, buy or collect a level leave the reply to ScienceController, which
 * changes the record and tells the screens.
 */
#include "game/research/ScienceCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/RefusalText.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

void takeLevels(const Dictionary* params, NewsName news) {
    auto& research = state().scienceInfo;
    // Happens even when the reply has no "science" list; in that case serverLoaded stays as it was
    // and no news goes out. Otherwise the news comes last, so that its listeners find the levels
    // read and the flag set.
    research.initSelf();
    auto* entries = params->as<Array>("science");
    if (!entries) return;
    research.initScienceState(entries);
    research.serverLoaded = true;  // also when there is none yet
    post(news);
}

void enlargeStores(double percent) {
    auto& has = state().resourceInfo;
    for (auto* storage : {&has.storage1, &has.storage2, &has.storage3, &has.storage4, &has.storage5})
        *storage = int64_t(double(*storage) * (1 + percent / 100));
    post(News::resourcesChanged);
}

}  // namespace

void ScienceDataInitCommand::handleSuccess(Dictionary* params) {
    takeLevels(params, News::researchRead);
    // Runs after researchRead has been posted, so a listener to that news can't count on the
    // alliance's figures yet. It also runs when the player's own list is absent.
    academy().initAllianceScienceData(params->as<Array>("allianceScience"));
}

void ScienceDataInitCommand_2::handleSuccess(Dictionary* params) { takeLevels(params, News::researchReadForBuildings); }

ScienceCommand::ScienceCommand(std::string_view name, int researchId, RefusalNotice notice)
    : CommandBase(name), m_researchId(researchId) {
    // The id travels as text, while the number is kept in m_researchId for handling the reply.
    putParam("itemId", std::to_string(researchId));
    setRefusalNotice(notice);
}

ScienceResearchCommand::ScienceResearchCommand(int researchId, int gold)
    : ScienceCommand("science.research", researchId, RefusalNotice::Dialog) {
    putParam("gold", gold);
}

void ScienceResearchCommand::handleSuccess(Dictionary* params) { academy().retResearchScience(params); }

void ScienceDirectlyCommand::handleSuccess(Dictionary* params) { academy().retDirResearchScience(params); }

ScienceResearchFinishCommand::ScienceResearchFinishCommand(int researchId, const std::string& queueUuid)
    : ScienceCommand("science.upgrade", researchId, RefusalNotice::None) {
    putParam("uuid", queueUuid);
}

void ScienceResearchFinishCommand::handleSuccess(Dictionary* params) { academy().retFinishScience(params); }

bool ScienceInstantFinishCommand::handleRecieve(Dictionary* reply) {
    return reply->dictionary("params")->integer("itemId") == m_researchId && CommandBase::handleRecieve(reply);
}

void ScienceInstantFinishCommand::handleSuccess(Dictionary* params) {
    constexpr int storageEffect = 205;
    player().readGold(params, "GOLD");
    if (auto* research = ScienceController::findScience(m_researchId)) research->cd = 0;
    int effect = params->integer("effect");
    if (auto* known = findIn(state().scienceEffect, effect)) *known = float(params->number("value"));
    if (effect == storageEffect) enlargeStores(params->number("value"));
    post(News::researchEnded, boxed(m_researchId));
}

void ScienceInstantFinishCommand::handleRefusal(Dictionary* params) {
    constexpr auto noGold = Text::notEnoughGold;
    if (params->text("errorCode") == noGold) YesNoDialog::gotoPayTips();
    else CCCommonUtils::tellInDialog(refusalText(params->text("errorCode")));
}
