package com.ovrin.chatservice.controller;

/** The chat's screens, as far as the game notices them. */
public final class ServiceInterface {
    public static boolean isOpen;

    static void showChatActivityFromGame(int longestHorn, int channel, int pause, boolean keepsPlace, boolean takesPictures,
                                         boolean isHorn) {
        isOpen = true;
    }
    static void exitChatActivityFromGame() { isOpen = false; }
}
