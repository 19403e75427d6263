/*
 * Hands requests for logging in and spending to `CrazyHttp` and has the replies logged. Each kind
 * has its own id, so a newer request takes the place of an older one of the same kind only.
 */
#include "engine/base/Log.h"
#include "engine/system/Json.h"
#include "game/castle/CrazyHttp.h"
#include "game/castle/CrazyParam.h"

using namespace engine;

namespace {

/// It is never asked: `CrazyHttp` only notes requests, and answers with an empty object.
constexpr auto developersServer = "http://127.0.0.1:8080/";
enum RequestId : int { LogIn, SpendWood, SpendFood, SpendCoin };

void spend(RequestId id, int count) {
    // Doubled braces come out single: a `count` of 5 gives {"uid":1,"count":5}.
    CrazyHttp::getInstance()->httpRequest(developersServer, fmt::format(R"({{"uid":1,"count":{}}})", count), id,
                                          &CrazyParam::rsp_common);
}

}  // namespace

void CrazyParam::req_login() { CrazyHttp::getInstance()->httpRequest(developersServer, R"({"uid":1})", LogIn, &rsp_login); }
void CrazyParam::req_spentWood(int count) { spend(SpendWood, count); }
void CrazyParam::req_spentFood(int count) { spend(SpendFood, count); }
void CrazyParam::req_spentCoin(int count) { spend(SpendCoin, count); }

void CrazyParam::rsp_login(std::string_view reply) { rsp_common(reply); }

void CrazyParam::rsp_common(std::string_view reply) {
    logInfo("crazy param: {}", reply);
    // Anything but 0 from `jsonErrorIn` counts as an error. Replies to a log-in pass through here,
    // too.
    if (int error = jsonErrorIn(reply)) logWarning("crazy CrazyParam rsp_login parse error: {}", error);
}
