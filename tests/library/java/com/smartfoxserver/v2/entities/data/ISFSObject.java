package com.smartfoxserver.v2.entities.data;

import java.util.HashMap;

/** Holds the parameters of a command, as far as a log-in needs it. */
public final class ISFSObject extends HashMap<String, Object> {
    void putUtfString(String key, String value) { put(key, value); }
    void putInt(String key, int value) { put(key, value); }
    void putLong(String key, long value) { put(key, value); }
    void putBool(String key, boolean value) { put(key, value); }
}
