/*
 * Draws four figures from the shared fight data, first as they stand and again after the server's
 * answer. The answer is written into that shared data and not into this node, so a node made later
 * starts with the newest figures.
 */
#include "game/events/kingdoms/KingdomFightFigures.h"

#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/models/Fields.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"

using namespace engine;

KingdomFightFigures::KingdomFightFigures() {
    setLayout("KingdomFightFigures");
    setAnchorPoint({0, 0});
    // The layout must be set before this, as it binds the labels that are written here.
    showFigures();
    fillBy(&KingdomFightFigures::askForScores);
}

void KingdomFightFigures::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_userScore, m_userRank, m_kingdomScore, m_kingdomRank));
}

void KingdomFightFigures::askForScores() {
    sendAndThen(new CrossServerScoreCommand("user"), this, &KingdomFightFigures::takeScores);
}

void KingdomFightFigures::takeScores(NetResult* result) {
    auto& fight = events().kingdomFight;
    // Each entry pairs a key of the answer with the shared field that it fills; showFigures() then
    // reads the same fields.
    readAll(result->getParams(), {{"userScore", fight.ckfUserScore},
                                  {"userRank", fight.ckfUserRank},
                                  {"kingdomScore", fight.ckfKingdomScore},
                                  {"kingdomRank", fight.ckfKingdomRank}});
    showFigures();
}

void KingdomFightFigures::showFigures() {
    auto& fight = events().kingdomFight;
    // A rank of 0 or less means no rank and gets the placeholder, while a score of 0 is shown as
    // it is.
    auto rankText = [](int rank) { return rank > 0 ? CC_CMDITOA(rank) : noFigure; };
    m_userScore->setString(CC_CMDITOA(fight.ckfUserScore));
    m_userRank->setString(rankText(fight.ckfUserRank));
    m_kingdomScore->setString(CC_CMDITOA(fight.ckfKingdomScore));
    m_kingdomRank->setString(rankText(fight.ckfKingdomRank));
}
