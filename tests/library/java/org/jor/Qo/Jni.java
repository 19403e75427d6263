package org.jor.Qo;

import java.util.HashSet;
import java.util.Set;

/** Most methods that the game calls here are missing, and one throws. */
public final class Jni {
    public static final Set<Integer> notices = new HashSet<>();

    static void pushNotification(int id, int seconds, String body, String sound, String category) { notices.add(id); }
    static void cancelNotification(int id) { notices.remove(id); }
    static void recordCmd(String command) { throw new IllegalStateException("no room"); }
}
