/*
 * Plays the Java side of several log-in SDKs: the constructor registers methods that read or
 * change the log-in flags at once and queue their answers as later main-thread calls to the game's
 * exported functions. The methods capture this, so the object must stay at its address while they
 * can be called.
 */
#include "host/java/SocialNetworks.h"

#include "engine/system/Json.h"
#include "engine/system/Tasks.h"
#include "game/app/NativeExports.h"
#include "game/channel/FBUtilies.h"
#include "host/java/Machine.h"
#include "host/server/Records.h"

using namespace engine;

namespace {

/// Answers later: an SDK does so when the call that asked has long returned.
template <class Export, class... Arguments>
void tellLater(Export function, Arguments... arguments) {
    // Arguments are copied into the task, but a const char* copies only the pointer, so pass
    // literals or other text that outlives the wait.
    runOnMainThread([=] { java::callNative(function, arguments...); });
}

void postLater(const char* news, std::string text) {
    tellLater(Java_org_vantor_ext_Native_nativePostNotificationArgs, news, std::move(text));
}

}  // namespace

SocialNetworks::SocialNetworks() {
    m_facebook.method("isLogin", [this] { return m_isAtFacebook; });
    m_facebook.method("Login", [this] {
        logInAtFacebook();
        // True comes back even when the log-in fails; the outcome follows through
        // nativeSetIsLogin.
        return true;
    });
    m_facebook.method("callFacebookLogout", [this] { m_isAtFacebook = false; });
    m_facebook.method("getFriendsList", [] {
        tellLater(Java_org_jor_drel_halvend_sns_FBUtil_nativeSendFriendsList,
                  R"([{"id": "900100201", "name": "Sam Neighbour"}])");
        tellLater(Java_org_jor_drel_halvend_sns_FBUtil_nativeSendInviteFriendsList,
                  R"([{"id": "900100202", "name": "Kim Cousin"}])");
    });

    m_googlePlus.method("GooglePlusIsLogin", [this] { return m_isAtGoogle; });
    m_googlePlus.method("GooglePlusLogin", [this] {
        // A failed attempt also ends an earlier log-in.
        m_isAtGoogle = canBeReached;
        tellLater(Java_com_brask_of_util_MyGooglePlusUtil_nativeSetIsLogin, canBeReached, canBeReached ? accountId : "");
    });

    // The platform number is ignored: Google's flag, shared with the class above, answers for all.
    m_platforms.method("isConnected_Platform", [this](int) { return m_isAtGoogle; });
    m_platforms.method("logout_Platform", [this](int) { m_isAtGoogle = false; });
    m_platforms.method("login_Platform", [this](int) {
        m_isAtGoogle = canBeReached;
        answerLogIn("login_sucess_google", "login_failed_google", "google");
    });
    m_platforms.method("loginSNS",
                       [this](std::string platform) { answerLogIn("login_sucess_other", "login_failed_other", platform); });

    m_app.method("doSetBranch", [](std::string, std::string value) {
        // Keeps what precedes the first bar: "abc|x" gives "abc", and a value without a bar stays
        // whole.
        postLater("branch", "https://links.example.com/" + value.substr(0, value.find('|')));
    });
}

void SocialNetworks::logInAtFacebook() {
    m_isAtFacebook = canBeReached;
    tellLater(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, canBeReached, canBeReached ? accountId : "",
              canBeReached ? accountName : "");
}

void SocialNetworks::answerLogIn(const char* success, const char* failure, const std::string& platform) const {
    // A failure carries the same account fields; only msgId differs.
    auto* answer = recordOf(
        {{"msgId", canBeReached ? success : failure}, {"userId", accountId}, {"userName", accountName}, {"platform", platform}});
    postLater("onResponsed3rdPlatform", writeJson(answer));
}
