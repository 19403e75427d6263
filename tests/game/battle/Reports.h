/*
 * Builds battle reports out of plain lists of troops and opens them in the battle scene. A report
 * is passed on through the shared RoleConfig, which the scene reads, so just one can be replayed
 * at a time.
 */
#pragma once

#include "game/app/SceneController.h"
#include "game/battle/BattleScene.h"
#include "host/server/Records.h"

/// Made-up reports to replay, for tests and measurements.
namespace Reports {

// A troop numbered left + fallen soldiers before the battle.
struct Troop {
    int armyId;
    int left, fallen;
};

inline engine::Array* linesOf(const std::vector<Troop>& troops) {
    auto* lines = engine::Array::create();
    for (auto [armyId, left, fallen] : troops) lines->add(recordOf({{"armId", armyId}, {"num", left}, {"dead", fallen}}));
    return lines;
}

/// Of Rowena's attack on Garrick.
inline MailInfo* ofAttack(const std::vector<Troop>& own, const std::vector<Troop>& others, bool isWon) {
    auto* report = MailInfo::create();
    report->uid = "made_up";
    report->type = MailType::Battle;
    report->createTime = 1234;
    report->atkUser = recordOf({{"uid", "100000417"}, {"name", "Rowena"}});
    report->defUser = recordOf({{"uid", "garrick"}, {"name", "Garrick"}});
    // Copies the uid of one of the two lords set above. Whoever replaces a lord afterwards has to
    // set the winner as well if it should follow.
    report->winner = (isWon ? report->atkUser : report->defUser)->text("uid");
    report->isReadContent = report->isBattleContent = true;
    report->atkReport = linesOf(own);
    report->defReport = linesOf(others);
    // Shown in the result as 8,000 wood and 9,500 food.
    report->reward = listOf({recordOf({{"t", 0}, {"v", 8000}}), recordOf({{"t", 3}, {"v", 9500}})});
    return report;
}

/// Two rallies of fifty lords, each with soldiers of all types, most of them of one rank.
inline MailInfo* ofLargestBattle() {
    constexpr int helpers = 49;
    std::vector<Troop> army;
    // Of each kind 9 x 400 + 40,000 = 43,600 are left, so with the 100 fallen of each of the 40
    // troops a lord has 178,400 soldiers, and fifty lords have 8,920,000.
    for (int kind : {107000, 107100, 107200, 107300})
        for (int rank = 1; rank <= 10; ++rank) army.push_back({kind + rank, rank == 10 ? 40'000 : 400, 100});
    auto* report = ofAttack(army, army, true);
    // Both sides share one array, so each lord added below helps both.
    report->atkHelpReport = report->defHelpReport = engine::Array::create();
    for (int lord = 0; lord < helpers; ++lord) report->atkHelpReport->add(recordOf({{"armyInfo", linesOf(army)}}));
    return report;
}

/// Null in any other scene.
inline BattleScene* shownReplay() { return shownScene<BattleScene>(); }

inline BattleScene* replay(MailInfo* report) {
    // To be filled before the change of scene, since the battle is made from it.
    auto& config = *RoleConfig::shareConfig();
    config.sharedReport = report;
    config.reportUid = report->uid;
    config.pveResult = nullptr;
    scenes().gotoScene(SceneController::Battle);
    return shownReplay();
}

}  // namespace Reports
