#include "game/alliance/commands/EconomyCommands.h"

#include "game/alliance/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// Reads what the player and the alliance own now and how often he may still donate, and tells open screens of it.
void takeStanding(NewsName news, Dictionary* params) {
    readPresent(params, {{"honor", ownAlliance().accPoint}, {"alliancePoint", ownAlliance().alliancepoint}});
    if (params->readIfPresent("remainNum", player().remainNum)) post(News::helpCallsCounted);  // one badge counts these, too
    post(news, params);
    post(News::resourcesChanged);
}

}  // namespace

void AllianceDonateFreshCommand::handleSuccess(Dictionary* params) { takeStanding(News::donationsCame, params); }
void AllianceDonateFreshCommand::handleRefusal(Dictionary*) { post(News::resourcesChanged); }

void DonationCommand::handleSuccess(Dictionary* params) {
    player().readGold(params, "remainGold");
    if (params->has("wood") || params->has("silver")) state().resourceInfo.setResourceData(params);
    if (auto* item = params->as<Dictionary>("dec")) tools().pushAddTool(item);  // what is left of those given
    takeStanding(News::donated, params);
    auto thanks = textFor(Text::donationGains, CC_CMDITOA(m_gains.contribution), CC_CMDITOA(m_gains.alliancePoints));
    CCCommonUtils::flyHint("Contribution_icon.png", "", thanks);
}
void DonationCommand::handleRefusal(Dictionary*) { post(News::resourcesChanged); }

void AllScienceDonateCommand::handleSuccess(Dictionary* params) { academy().endDonate(params); }
void AllScienceDonateRefreshCommand::handleSuccess(Dictionary* params) { academy().endDonateRefresh(params); }
void AllScienceDonateCDCommand::handleSuccess(Dictionary* params) { academy().endCDDonate(params); }

/// Notes what is in stock. What the reply leaves out is not, though another alliance may have had it.
void AllianceShopShowCommand::handleSuccess(Dictionary* params) {
    for (int id : tools().m_allianceShopTools) toolOf(id).allianceShopValue = 0;
    for (auto* goods : recordsOf(params->array("goods")))
        toolOf(goods->integer("goodsId")).allianceShopValue = goods->integer("count");
    params->readIfPresent("alliancePoint", ownAlliance().alliancepoint);
    post(News::allianceShopChanged);
}
