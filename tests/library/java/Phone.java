/** What a phone has and this Java lacks. */
final class Phone {
    static {
        System.loadLibrary("phone");
    }

    /** Makes a graphics context current that draws into memory. The one before is lost. */
    static native boolean makeContext(int width, int height);

    static native int[] pixels(int width, int height);

    /** Calls an export of the game, whatever its parameters, with 0 and null. */
    static native void callWithZeros(String symbol);
}
