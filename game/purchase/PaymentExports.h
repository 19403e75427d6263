#pragma once

#include <jni.h>

// What the app's stores ask of the game, and tell it.
extern "C" {

JNIEXPORT jstring JNICALL Java_org_jor_Qo_Pay_nativeGetUserUid(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_jor_Qo_Pay_nativeOnPayCallback(JNIEnv*, jclass, jint type, jstring message);

// Google Play
JNIEXPORT void JNICALL Java_org_jor_Qo_Payment_nativeCallPaySuccess(JNIEnv*, jclass, jstring orderId, jstring purchaseTime,
                                                                    jstring productId, jstring purchaseData, jstring signature);
/// A payment that Google Play reports. Unless it is `quiet`, the player waits for the server.
JNIEXPORT void JNICALL Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeGetGooglePayInfo(
    JNIEnv*, jclass, jstring orderId, jstring purchaseTime, jstring productId, jstring purchaseData, jstring signature,
    jboolean quiet);
JNIEXPORT void JNICALL Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeRemoveWaitInterface(JNIEnv*, jclass);
/// `type` is -1 when the store is out of order.
JNIEXPORT void JNICALL Java_org_jor_Qo_Payment_nativeCallPayFailed(JNIEnv*, jclass, jint type, jstring message);
JNIEXPORT void JNICALL Java_com_brask_of_PayGoogle_nativeCallPayInfo(JNIEnv*, jclass, jstring prices);

// The other stores
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeTstorePaymentSuccess(JNIEnv*, jclass, jstring txid, jstring receipt,
                                                                             jstring packId);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeNstorePaymentSuccess(JNIEnv*, jclass, jstring paymentSeq, jstring nonce,
                                                                             jstring packId);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeAmazonPaymentSuccess(JNIEnv*, jclass, jstring productType,
                                                                             jstring purchaseTime, jstring sku, jstring userId,
                                                                             jstring orderId, jstring packId);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeCafebazaarPaymentSuccess(JNIEnv*, jclass, jstring orderId,
                                                                                 jstring purchaseToken, jstring sku,
                                                                                 jstring packId);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeTencentPaymentSuccess(JNIEnv*, jclass, jstring orderId, jstring openId,
                                                                              jstring packId);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeAndroidPaymentFail(JNIEnv*, jclass);
/// The store is ready for the orders that were never confirmed to be sent again.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeEnableQueryHistoryPurchase(JNIEnv*, jclass);
}
