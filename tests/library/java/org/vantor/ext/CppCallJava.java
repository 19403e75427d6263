package org.vantor.ext;

/** A class whose initialiser throws. */
public final class CppCallJava {
    static {
        if (true) throw new IllegalStateException("no platform");
    }
}
