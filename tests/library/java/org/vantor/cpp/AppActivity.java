package org.vantor.cpp;

public final class AppActivity {
    public static native void nativeInitPlugins();
}
