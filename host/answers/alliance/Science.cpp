#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/castle/Research.h"
#include "host/answers/alliance/Donations.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/player/Paying.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"

using namespace engine;
using ServerTime::now, ServerTime::second;

namespace Refusal {
constexpr auto ResearchIsRunning = Text::allianceResearchIsBusy;
}  // namespace Refusal

namespace {

constexpr int64_t pausePerDonation = 20 * ServerTime::minute, timePerLevel = 10 * ServerTime::minute;

struct Option {
    std::string size;
    int resource, amount, gain;  // of progress and of contribution alike
    bool isOffered;
};

int64_t ruleOf(PracticeServer& server, const char* key) {
    return server.settings().dictionary("alliance_science")->integer64(key);
}

/// What may be donated to a research. The larger options are not always offered: each donation brings others.
std::array<Option, 3> optionsFor(PracticeServer& server, const Dictionary& row) {
    int turn = row.integer("id") + server.kept("allianceScience").integer("donations");
    int plain = turn % 2 == 0 ? Resource::Wood : Resource::Food;
    return {{{"low", plain, 1000, 20, true},
             {"mid", Resource::Wood + Resource::Food - plain, 4000, 80, turn % 3 != 0},
             {"high", Resource::Gold, 20, 200, turn % 4 == 1}}};
}

Dictionary* describeOptions(PracticeServer& server, const Dictionary& row) {
    auto* options = recordOf({{"scienceId", row.integer("id")}});
    for (auto& option : optionsFor(server, row)) {
        options->set(option.size + "Res", option.resource);
        options->set(option.size + "Num", option.amount);
        options->set(option.size + "Contribute", option.gain);
        options->set(option.size + "Progress", option.gain);
        options->set(option.size + "Available", option.isOffered ? 1 : 0);
    }
    return options;
}

/// The table's row of the research that a request names, if the alliance can still work on it; else it refuses and returns null.
Dictionary* openResearch(const Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto* row = groupFor("alliancescience")->as<Dictionary>(request.text("scienceId"));
    if (!row) reply.refuse(Refusal::NotFound);
    else if (researchLevelsOf(alliance) < row->integer("points")) reply.refuse(Refusal::NotYet);
    else if (describeAllianceResearch(alliance, *row)->integer("level") >= row->integer("max_lv"))
        reply.refuse(Refusal::LimitReached);
    return reply.isRefusal() ? nullptr : row;
}

bool hasAllStars(const Dictionary& alliance, const Dictionary& row) {
    auto* research = describeAllianceResearch(alliance, row);
    return research->integer("star") >= row.integer("donate") && research->integer("currentPro") >= research->integer("needPro");
}

Dictionary& stateOf(Dictionary& alliance, const Dictionary& row) {
    auto& state = recordAt(recordAt(alliance, "science"), row.text("id"));
    state.set("scienceId", row.integer("id"));
    return state;
}

void addProgress(Dictionary& alliance, const Dictionary& row, int gain) {
    auto* research = describeAllianceResearch(alliance, row);
    int needed = research->integer("needPro"), star = research->integer("star"),
        progress = research->integer("currentPro") + gain;
    for (; progress >= needed && star < row.integer("donate"); ++star) progress -= needed;
    update(stateOf(alliance, row), *recordOf({{"star", star}, {"currentPro", std::min(progress, needed)}}));
}

void start(PracticeServer& server, Dictionary& alliance, const Dictionary& row, const Lord& starter) {
    auto& state = stateOf(alliance, row);
    int64_t end = now() + (state.integer("level") + 1) * timePerLevel;
    update(state, *recordOf({{"startTime", now()}, {"finishTime", end}}));
    alliance.set("running", recordOf({{"id", row.text("id")}, {"ends", end}, {"uid", starter.uid}, {"name", starter.name}}));
    server.push("push.al.science", describeAllianceResearch(alliance, row));
}

/// Lets the leader start research where the player may not.
void letLeaderStart(PracticeServer& server, Dictionary& alliance) {
    if (ownRank(server) >= AllianceRank::Officer || alliance.has("running")) return;
    for (auto& row : recordsIn(*groupFor("alliancescience")))
        if (hasAllStars(alliance, *row)) return start(server, alliance, *row, membersOf(server, alliance.text("uid")).at(0));
}

void showOptions(PracticeServer& server, Dictionary&, const Dictionary& request, Reply& reply) {
    auto* row = groupFor("alliancescience")->as<Dictionary>(request.text("scienceId"));
    if (row) reply.params = describeOptions(server, *row);
    else reply.refuse(Refusal::NotFound);
}

/// Lengthens the pause after a donation. The player may go on until his pauses have added up to a long one.
void lengthenPause(PracticeServer& server) {
    auto& own = membership(server);
    int64_t end = std::max(own.integer64("donateCDTime"), now()) + pausePerDonation, longPause = ruleOf(server, "k6") * second;
    update(own, *recordOf({{"donateCDTime", end}, {"donateAvailable", int(end - now() < longPause)}}));
}

void donate(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto* row = openResearch(alliance, request, reply);
    if (!row) return;
    auto& own = membership(server);
    auto options = optionsFor(server, *row);
    auto chosen = size_t(request.integer("option")) - 1;
    if (chosen >= options.size() || !options[chosen].isOffered) return reply.refuse(Refusal::BadRequest);
    if (hasAllStars(alliance, *row)) return reply.refuse(Refusal::LimitReached);
    if (own.has("donateAvailable") && !own.flag("donateAvailable")) return reply.refuse(Refusal::NotYet);
    auto& option = options[chosen];
    ServerCity city(server);
    if (auto* refusal = pay(server, option.resource, option.amount)) return reply.refuse(refusal);

    addProgress(alliance, *row, option.gain);
    countDonation(server, option.gain, option.gain);
    addAlliancePoints(server, alliance, option.gain);
    addTo(server.kept("allianceScience"), "donations", 1);
    lengthenPause(server);

    reply.params = describeAllianceResearch(alliance, *row);
    update(*reply.params, *copyOf(own, {"point", "accPoint", "donateAvailable", "donateCDTime"}));
    update(*reply.params,
           *recordOf({{"gold", city.gold()}, {"resource", city.resources()}, {"options", describeOptions(server, *row)}}));
    letLeaderStart(server, alliance);
}

void skipPause(PracticeServer& server, Dictionary&, const Dictionary&, Reply& reply) {
    auto& own = membership(server);
    int64_t seconds = (own.integer64("donateCDTime") - now()) / second;
    int64_t secondsPerGold = std::max<int64_t>(ruleOf(server, "k4"), 1);
    if (seconds <= 0) return reply.refuse(Refusal::AlreadyDone);
    ServerCity city(server);
    if (!city.takeGold(std::max<int64_t>(seconds / secondsPerGold, 1))) return reply.refuse(Refusal::NoGold);
    update(own, *recordOf({{"donateCDTime", 0}, {"donateAvailable", 1}}));
    reply.set("gold", city.gold());
}

void research(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto* row = openResearch(alliance, request, reply);
    if (!row) return;
    if (alliance.has("running")) return reply.refuse(Refusal::ResearchIsRunning);
    if (!hasAllStars(alliance, *row)) return reply.refuse(Refusal::NotYet);
    start(server, alliance, *row, ownLord(server));
}

void endPause(PracticeServer& server) {
    if (!ownAlliance(server)) return;
    auto& own = membership(server);
    if (own.text("donateAvailable") != "0" || own.integer64("donateCDTime") > now()) return;
    own.set("donateAvailable", 1);
    pushAllianceUpdate(server);
}

int64_t endOfResearch(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    return alliance && alliance->has("running") ? alliance->dictionary("running")->integer64("ends") : ServerTime::never;
}

void finishResearch(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    Ref<Dictionary> running = alliance ? alliance->as<Dictionary>("running") : nullptr;
    if (!running || running->integer64("ends") > now()) return;
    alliance->remove("running");
    auto* row = rowFor(running->text("id"));
    auto& state = stateOf(*alliance, *row);
    update(state, *recordOf({{"level", state.integer("level") + 1}, {"star", 1}, {"currentPro", 0}}));
    server.push("push.al.science", describeAllianceResearch(*alliance, *row));
    addAllianceEvent(server, *alliance, AllianceEvent::Researched,
                     {running->text("uid"), running->text("name"), running->text("id")});
    letLeaderStart(server, *alliance);
}

double bonusOfResearch(PracticeServer& server, int effect) {
    auto* alliance = ownAlliance(server);
    return alliance ? allianceBonusOf(*alliance, effect) : 0;
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "al.science.fresh", showOptions);
    onAlliance(server, "al.science.donate", donate);
    onAlliance(server, "al.science.donate.cd", skipPause);
    onAlliance(server, "al.science.research", "alliancescience", research);
    server.onTime(endPause);
    server.onDue(endOfResearch, finishResearch);
    addBonusSource(server, bonusOfResearch);
});

}  // namespace
