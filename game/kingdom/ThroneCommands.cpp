/*
 * Builds the requests about the wars and rulers of thrones and palaces: the constructors put the
 * shared parameters in, and the concrete classes supply the command's name. Replies on the state
 * of a war are passed on unread as news.
 */
#include "game/kingdom/ThroneCommands.h"

#include "game/base/News.h"
#include "game/kingdom/News.h"

using namespace engine;

// The kingdom travels as "serverId"; a subclass that asks about a single building adds its own
// "pointId".
ThroneStateCommand::ThroneStateCommand(std::string_view name, int kingdom) : BannerCommand(name) {
    putParam("serverId", kingdom);
}

void CrossWorldActivityGetCommand::handleSuccess(Dictionary* params) {
    post(News::throneRoundCame, params);
    post(News::throneRoundsCame, params);
}

void ZodiacActivityGetCommand::handleSuccess(Dictionary* params) { post(News::throneRoundCame, params); }
void ZodiacActivityAllGetCommand::handleSuccess(Dictionary* params) { post(News::throneRoundsCame, params); }

FightBulletinCommand::FightBulletinCommand(std::string_view name, int pointId, int first, int last) : BannerCommand(name) {
    putParam("pointId", pointId);
    putParam("start", first);
    putParam("end", last);
}

RulersCommand::RulersCommand(std::string_view name, int page, int serverId, int pointId) : DialogCommand(name) {
    putParam("page", page);
    putParam("serverId", serverId);
    putParam("pointId", pointId);
}
