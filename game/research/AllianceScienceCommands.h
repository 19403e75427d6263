/*
 * Defines the requests that concern the alliance's research. A donation request names its command
 * and the ScienceController method that takes the answer, and DonationCommand passes a successful
 * reply on to that method. The request that begins research stands apart from these and derives
 * from CommandBase directly.
 */
#pragma once

#include "game/base/News.h"
#include "game/net/CommandBase.h"
#include "game/research/ScienceController.h"

/// What the requests about donations have in common: their screen hears of every end, so that its buttons come to life again.
class DonationCommand : public CommandBase {
protected:
    using Answer = void (ScienceController::*)(const engine::Dictionary* params);

    DonationCommand(std::string_view name, Answer answer) : CommandBase(name), m_answer(answer) {
        setRefusalNotice(RefusalNotice::Banner);
    }
    // The controller is fetched when the reply arrives, not when the request is made, so the
    // request holds no pointer to it.
    void handleSuccess(engine::Dictionary* params) override { (ScienceController::getInstance()->*m_answer)(params); }
    // Only the failure is announced here; after a success, any news has to come from the
    // controller's method.
    void handleFailure() override { post("msg_science_donate"); }

private:
    Answer m_answer;
};

class AllScienceDonateCommand : public DonationCommand {
public:
    AllScienceDonateCommand(int researchId, int option) : DonationCommand("al.science.donate", &ScienceController::endDonate) {
        putParam("scienceId", researchId);
        putParam("option", option);
    }
};

class AllScienceDonateRefreshCommand : public DonationCommand {
public:
    explicit AllScienceDonateRefreshCommand(int researchId)
        : DonationCommand("al.science.fresh", &ScienceController::endDonateRefresh) {
        putParam("scienceId", researchId);
    }
};

class AllScienceDonateCDCommand : public DonationCommand {
public:
    // Carries no research id, so the request isn't tied to one piece of research.
    AllScienceDonateCDCommand() : DonationCommand("al.science.donate.cd", &ScienceController::endCDDonate) {}
};

/// Begins the alliance's research of a next level.
class AllScienceResearchCommand : public CommandBase {
public:
    explicit AllScienceResearchCommand(int researchId) : CommandBase("al.science.research") {
        putParam("scienceId", researchId);
        setRefusalNotice(RefusalNotice::Banner);
    }
};
