/*
 * Receives what the app's Java side reports of payments and passes it to `PayController`. The
 * entries that carry a result turn their Java texts into the game's own strings at once and leave
 * the rest to a task given to `onceLaunched`. After a success, that task ends the visit to the
 * store and hands the receipt to the controller's method for that store. After a failure, it ends
 * the visit and then the payment. Store prices take a path of their own, and a few entries only
 * forward to another one.
 */
#include "game/purchase/PaymentExports.h"

#include "engine/base/Log.h"
#include "game/app/GameController.h"
#include "game/app/NativeExports.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/News.h"
#include "game/models/State.h"
#include "game/purchase/News.h"
#include "game/purchase/PayController.h"
#include "game/purchase/StorePrices.h"

using namespace engine;

namespace {

/// Ends the visit to a store that has told how the payment ends. One that covers the game is left only with the player's return,
/// which needs to know where he comes from, and often follows the answer.
void endVisitToStore() {
    // A pause time other than 0 means that the player's return is still to come, so both flags
    // stay set for it. With 0 there is no return to wait for, and they are cleared here.
    bool isReturnToCome = state().pauseTime != 0;
    if (!isReturnToCome) state().isPaying = state().isLeavingForExternal = false;
}

/// Hands the texts of a store's result to the controller. Of all these, only the order's id may be logged.
template <class Method, class... Texts>
void handIn(JNIEnv* java, const char* store, jstring orderId, Method take, Texts... texts) {
    logInfo("JNI: payment {} callback success! order {}", store, textFromJava(java, orderId));
    // The texts are copied before the task is made: `java` and the jstrings are valid only during
    // this call, and the task may outlive it. They must stand in the order of the parameters of
    // `take`. All of them are strings, so the compiler can't notice two that are swapped.
    onceLaunched([take, ... texts = textFromJava(java, texts)] {
        endVisitToStore();
        (payments().*take)(texts...);
    });
}

void endWithoutPayment() {
    onceLaunched([] {
        endVisitToStore();
        payments().endWithoutPayment();
    });
}

}  // namespace

jstring Java_org_jor_Qo_Pay_nativeGetUserUid(JNIEnv* java, jclass type) {
    return Java_org_vantor_ext_Native_nativeGetUID(java, type);
}

void Java_org_jor_Qo_Pay_nativeOnPayCallback(JNIEnv* java, jclass, jint type, jstring message) {
    logInfo("JNI: payment callback, result type:{}", type);
    onceLaunched([type, message = textFromJava(java, message)] {
        endVisitToStore();
        payments().onPayCallback(type, message);
    });
}

void Java_org_jor_Qo_Payment_nativeCallPaySuccess(JNIEnv* java, jclass, jstring orderId, jstring purchaseTime, jstring productId,
                                                  jstring purchaseData, jstring signature) {
    handIn(java, "google", orderId, &PayController::callPaymentCheck, orderId, purchaseTime, productId, purchaseData, signature);
}

void Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeGetGooglePayInfo(JNIEnv* java, jclass type,
                                                                                          jstring orderId, jstring purchaseTime,
                                                                                          jstring productId, jstring purchaseData,
                                                                                          jstring signature, jboolean quiet) {
    // Shown before the receipt is handed in, because `PayController` ends the wait when the server
    // has replied or when nothing could be sent.
    if (!quiet) Java_org_vantor_ext_Native_nativeShowWaitInterface(java, type);
    Java_org_jor_Qo_Payment_nativeCallPaySuccess(java, type, orderId, purchaseTime, productId, purchaseData, signature);
}

void Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeRemoveWaitInterface(JNIEnv* java, jclass type) {
    Java_org_vantor_ext_Native_nativeRemoveWaitInterface(java, type);
}

void Java_org_jor_Qo_Payment_nativeCallPayFailed(JNIEnv*, jclass, jint type, jstring) {
    constexpr int outOfOrder = -1;
    logInfo("JNI: payment callback failed, type:{}", type);
    endWithoutPayment();
    // Queued after the task of `endWithoutPayment`, so that the news is posted for a payment that
    // has already been ended. Other types end the payment without this news.
    if (type == outOfOrder) onceLaunched([] { post(News::paymentFailed); });
}

void Java_com_brask_of_PayGoogle_nativeCallPayInfo(JNIEnv* java, jclass, jstring prices) {
    // Prices wait only for the folders, not for the launch, so they can be kept earlier than a
    // payment can be handled.
    onceFoldersAreSet([prices = textFromJava(java, prices)] { keepStorePrices(prices); });
}

void Java_org_vantor_ext_Native_nativeTstorePaymentSuccess(JNIEnv* java, jclass, jstring txid, jstring receipt, jstring packId) {
    // Queued ahead of the receipt. `takeReceipt` itself sets the state to `Idle` only when it
    // sends nothing.
    onceLaunched([] { payments().setPayState(PayController::Idle); });
    handIn(java, "tstore", txid, &PayController::callPaymentTstoreSendGoods, txid, receipt, packId);
}

void Java_org_vantor_ext_Native_nativeNstorePaymentSuccess(JNIEnv* java, jclass, jstring paymentSeq, jstring nonce,
                                                           jstring packId) {
    handIn(java, "nstore", paymentSeq, &PayController::callPaymentNstoreSendGoods, paymentSeq, nonce, packId);
}

void Java_org_vantor_ext_Native_nativeAmazonPaymentSuccess(JNIEnv* java, jclass, jstring productType, jstring purchaseTime,
                                                           jstring sku, jstring userId, jstring orderId, jstring packId) {
    // The order's id is passed twice: first for the log, then in fifth place, where the
    // controller's method takes it.
    handIn(java, "amazon", orderId, &PayController::callPaymentAmazonSendGoods, productType, purchaseTime, sku, userId, orderId,
           packId);
}

void Java_org_vantor_ext_Native_nativeCafebazaarPaymentSuccess(JNIEnv* java, jclass, jstring orderId, jstring purchaseToken,
                                                               jstring sku, jstring packId) {
    handIn(java, "cafebazaar", orderId, &PayController::callPaymentCafebazaarSendGoods, orderId, purchaseToken, sku, packId);
}

void Java_org_vantor_ext_Native_nativeTencentPaymentSuccess(JNIEnv* java, jclass, jstring orderId, jstring openId,
                                                            jstring packId) {
    handIn(java, "tencent", orderId, &PayController::callPaymentTencentSendGoods, orderId, openId, packId);
}

void Java_org_vantor_ext_Native_nativeAndroidPaymentFail(JNIEnv*, jclass) {
    logInfo("JNI: payment android callback failed");
    endWithoutPayment();
}

void Java_org_vantor_ext_Native_nativeEnableQueryHistoryPurchase(JNIEnv*, jclass) {
    onceLaunched([] { theGame().enableQueryHistoryPurchase(); });
}
