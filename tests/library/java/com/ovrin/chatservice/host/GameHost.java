package com.ovrin.chatservice.host;

public final class GameHost {
    public static native void sendChatMessage(String message, int channel, int sendLocalTime);
    public static native String getLang1ByKey(String key, String argument);
    public static native Object[] getChatLangArray();
}
