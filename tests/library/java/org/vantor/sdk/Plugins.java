package org.vantor.sdk;

/** A channel that knows the player as soon as it is asked, and does nothing else. */
public final class Plugins {
    public static final String TICKET = "ticket 5";
    private static final int READY = 0, LOGGED_IN = 2;

    static boolean hasPlugin(String plugin) { return plugin.equals("user"); }
    static void loadAllPlugins() { nativeOnResult("user", READY, "", ""); }

    static String call(String plugin, String function, String arguments) {
        if (function.equals("login")) nativeOnResult(plugin, LOGGED_IN, TICKET, "");
        return function.equals("getUserID") ? "zoe" : "";
    }

    private static native void nativeOnResult(String plugin, int code, String message, String info);
}
