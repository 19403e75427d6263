package org.vantor.ext;

public final class Native {
    public static native void nativePostNotification(String name);
    public static native void nativeAPKpackageName(String name);
    public static native void nativeSetAdReferrer(String referrer);
    public static native void nativeSetConfig(String key, String value);
    public static native String nativeGetConfig(String key);
    public static native String nativeGetNickname();
    public static native int nativeGetLevel();
    public static native void quitGame();
    public static native void nativeNstorePaymentSuccess(String payment, String proof, String pack);
}
