/** Calls the exports that it is given, right after the library has been loaded. */
public final class CallsTooEarly {
    public static void main(String[] exports) {
        System.loadLibrary("tavrel");
        for (String export : exports) {
            System.err.println(export);
            Phone.callWithZeros(export);
        }
    }
}
