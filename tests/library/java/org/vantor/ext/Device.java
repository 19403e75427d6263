package org.vantor.ext;

/** A class whose initialiser throws. */
public final class Device {
    static {
        if (true) throw new IllegalStateException("no device");
    }
}
