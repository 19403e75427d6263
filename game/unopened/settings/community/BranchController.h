#pragma once

#include <jni.h>

/// The bridge to the service of referral links, which lives in Java: it makes the links that players share, and tells what the
/// link carried by which the app was opened. It outlasts a log-out.
class BranchController {
public:
    static BranchController* getInstance();

    void addToBranchData(const std::string& key, const std::string& value) { m_branchData[key] = value; }
    void addToBranchData(const engine::Dictionary* values);

    /// Asks the app for a link. `News::inviteLinkCame` follows with it.
    static void sendToBranch(std::string_view key, std::string_view value);

    // Nothing in the game calls these.
    /// Acts on what a link has carried: an invitation into an alliance ("send") or into the game ("InviteForGift").
    void excute(const std::string& key) const;
    /// What the device remembers under a key.
    static std::string getBranchValue(std::string_view key);
    static void redeemCredit(int amount);
    static int getCredit();

private:
    std::map<std::string, std::string> m_branchData;
};

inline BranchController& referrals() { return *BranchController::getInstance(); }

extern "C" JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetBranchValue(JNIEnv* environment, jclass, jstring key,
                                                                                  jstring value);
