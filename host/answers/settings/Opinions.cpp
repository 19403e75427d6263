#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

// What players are asked: the testers' survey, which never closes, and to rate the game.

namespace {

/// Shows the survey, whose questions `assets/server/` has; the player finds what he has said to them.
void showSurvey(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& said = server.kept("survey");
    update(*reply.params, *copyOf(said, {"name", "serverId"}));
    reply.set("endTime", ServerTime::now() + ServerTime::week);
    for (auto& question : recordsIn(*reply.params->array("suggestion")))
        question->set("suggestion", said.dictionary("comments")->text(question->text("index")));
}

void keepComment(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!findRecord(*server.answerTo("suggestion.get")->array("suggestion"), "index", request.text("index")))
        return reply.refuse(Refusal::NotFound);
    auto& said = server.kept("survey");
    update(said, *copyOf(request, {"name", "serverId"}));
    recordAt(said, "comments").set(request.text("index"), request.text("suggestion"));
}

void stopAskingForRating(PracticeServer& server, const Dictionary&, Reply&) { choicesOf(server).set("scoreSwitch", 0); }

const Answers answers([](PracticeServer& server) {
    server.on("suggestion.get", showSurvey);
    server.on("suggestion.save", keepComment);
    server.on("grade.never.show", stopAskingForRating);
});

}  // namespace
