/*
 * Passes the server's answers about events on to ActivityController and tells the screens of
 * refusals through News. The exchange commands let the controller judge an answer: if it returns
 * false, they call callFail, although the request itself went through.
 */
#include "game/events/ActivityCommands.h"

#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

void GetACTBossCommand::handleSuccess(Dictionary* params) {
    if (!m_whereabouts.hasGoneOn()) openWorldTile(params->integer("id"));
}

ActPopTimesCommand::ActPopTimesCommand() : CommandBase("act.popup") { putParam("times", state().mixedInfoValue); }

void ActivityEventCommand::handleSuccess(Dictionary* params) {
    if (auto* event = params->as<Dictionary>("scoreAct")) events().updateCurrentEvent(event);
    // Sent even when the answer holds no "scoreAct", so listeners can't take it as a sign that an
    // event is on.
    post(News::scoreEventCame);
}

void GetAct6ExcDataCommand::handleSuccess(Dictionary* params) {
    if (!events().endGetAct6Data(params)) callFail(NetResult::createWithFail(params));
}

void GetAct6ExcDataCommand::handleFailure() { post(News::offersRefused); }

void Act6RefreshCommand::handleSuccess(Dictionary* params) {
    // endAct6Refresh gets nothing but this dictionary, so the event's id has to travel in it.
    params->set("m_actId", m_actId);
    if (events().endAct6Refresh(params)) return;
    transport().doubtState();  // without new offers, were they paid for?
    callFail(NetResult::createWithFail(params));
}

void Act6RefreshCommand::handleFailure() { post(News::renewalRefused, boxed(m_actId)); }

void Act6ExcCommand::handleSuccess(Dictionary* params) {
    if (!events().endAct6Exchange(params)) callFail(NetResult::createWithFail(params));
}

void Act6ExcCommand::handleFailure() { post(News::exchangeRefused, boxed(events().entryOfOffer(m_id, m_type))); }
