#include "game/unopened/settings/community/BranchController.h"

#include "game/alliance/joining/Applying.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/Lists.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/unopened/settings/invitations/InviteCommands.h"

using namespace engine;

namespace {

constexpr auto app = "org/jor/Qo/Jni";

/// Asks whether to apply to the alliance that a link names, "inviter_alliance_id". The link alone must not make the player apply.
void offerAlliance(const std::string& value) {
    auto parts = CCCommonUtils::splitString(value, "_");
    if (parts.size() < 3) return;
    YesNoDialog::show(parts[0] + "邀请加入" + parts[1], [=] { answerCall(parts[2], parts[1]); });
}

/// Accepts an invitation, "code|device". Only beginners can be invited, and nobody by himself.
void acceptInvitation(const std::string& value) {
    auto parts = CCCommonUtils::splitString(value, "|");
    if (parts.empty()) return;
    CCCommonUtils::flyWarning(parts[0]);
    if (city().getMainCityLv() <= highestCastleOfInvited && parts.size() == 2 && parts[1] != CCDevice::getDeviceUid())
        (new InviteAcceptCommand(parts[0]))->sendAndRelease();
}

}  // namespace

BranchController* BranchController::getInstance() {
    static BranchController instance;
    return &instance;
}

void BranchController::addToBranchData(const Dictionary* values) {
    if (!values) return;
    for (auto& [key, value] : *values) addToBranchData(key, values->text(key));
}

void BranchController::excute(const std::string& key) const {
    auto* found = findIn(m_branchData, key);
    if (!found) return;
    if (key == "send") offerAlliance(*found);
    if (key == "InviteForGift") acceptInvitation(*found);
}

std::string BranchController::getBranchValue(std::string_view key) { return deviceStore().text(key); }

void BranchController::sendToBranch(std::string_view key, std::string_view value) {
    if (!callJava(app, "doSetBranch", key, value)) logInfo("JNI: AppLibHelper method doSetBranch not found!");
}

void BranchController::redeemCredit(int amount) {
    if (!callJava(app, "redeemCredit", amount)) logInfo("JNI: AppLibHelper method redeemCredit not found!");
}

int BranchController::getCredit() { return callJava<int32_t>(app, "getCredit").value_or(0); }

/// Takes over what a link names. The value may name a device, and so is not logged.
void Java_org_vantor_ext_Native_nativeSetBranchValue(JNIEnv* environment, jclass, jstring key, jstring value) {
    onceLaunched([key = textFromJava(environment, key), value = textFromJava(environment, value)] {
        logInfo("branchKey: {}", key);
        referrals().addToBranchData(key, value);
    });
}
