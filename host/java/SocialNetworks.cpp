#include "host/java/SocialNetworks.h"

#include "engine/system/Tasks.h"
#include "game/app/FBUtilies.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/java/Machine.h"

namespace {

/// An SDK answers when the call that asked has long returned.
void failLater(void (*tellGame)()) {
    engine::runOnMainThread([tellGame] {
        YesNoDialog::showYesDialog("The social network can't be reached.");  // in place of the SDK's own message
        tellGame();
    });
}

}  // namespace

SocialNetworks::SocialNetworks() {
    m_facebook.method("isLogin", "()Z", [] { return false; });
    m_facebook.method("Login", "()Z", [] {
        failLater([] { java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, false, "", ""); });
        return true;
    });
    m_googlePlus.method("GooglePlusIsLogin", "()Z", [] { return false; });
    m_googlePlus.method("GooglePlusLogin", "()V", [] {
        failLater([] { java::callNative(Java_com_brask_of_util_MyGooglePlusUtil_nativeSetIsLogin, false, ""); });
    });
}
