/*
 * Fills the board before posting, so that listeners find the new places.
 */
#include "game/kingdom/RankCommands.h"

#include "game/base/News.h"

using namespace engine;

void RankListCommand::handleSuccess(Dictionary* params) {
    m_refill(*params);
    post(m_news, boxed(getCommand()));
}
