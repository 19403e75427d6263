#include "game/base/LocalController.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

enum Result : int { Redeemed = 0, Unknown = 1, UsedBefore = 2 };

/// Redeems a code, in large letters or small ones, once for each player. Its gifts come by mail.
void redeem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto code = request.text("code");
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
    auto reward = server.world("gift_codes").text(code);
    auto& used = server.kept("gift_codes");
    if (reward.empty()) return reply.set("result", int(Unknown));
    if (used.has(code)) return reply.set("result", int(UsedBefore));
    used.set(code, true);
    sendMail(server, noticeOf(textFor("mail_gift_code_title"), textFor("mail_gift_code_text"), reward));
    reply.set("result", int(Redeemed));
}

const Answers answers([](PracticeServer& server) { server.on("activation.code", redeem); });

}  // namespace
