package org.vantor.core;

/** How an app drives the game. All of it is called on one thread, the game's, which has the graphics context. */
public final class Core {
    static {
        System.loadLibrary("tavrel");
    }

    private Core() {}

    public static final int LOG_DEBUG = 0, LOG_INFO = 1, LOG_WARNING = 2, LOG_ERROR = 3;

    /** Hears what the game tells its developers. A phone throws away what is written to the error output. */
    public interface LogListener {
        /** On the thread on which it happened, which may be one of the app's own. */
        void onLine(int level, String line);
    }

    private static volatile LogListener logListener;

    /** At any time and on any thread, best before everything else. Null for none. */
    public static void setLogListener(LogListener listener) {
        logListener = listener;
        passLogOn(listener != null);
    }

    private static native void passLogOn(boolean on);

    /** The game calls this. */
    private static void log(int level, String line) {
        LogListener listener = logListener;
        if (listener != null) listener.onLine(level, line);
    }

    /** The least level that is logged: LOG_INFO at first. */
    public static native void setLogLevel(int level);

    /**
     * Where the packed assets lie, and where the game may write. Once in the app's process, before the launch. The log says what
     * is wrong with a folder; then neither is set.
     */
    public static native void setFolders(String assets, String data);

    /** Sets a member of game/base/Settings.h by its name, before the launch. False when there is none, or it takes no such value. */
    public static native boolean setSetting(String name, String value);

    /**
     * Starts the game on a screen of so many pixels, also again after it has ended. False when it has no folders or no graphics
     * context, or runs already: the log says which.
     */
    public static native boolean launch(int width, int height, float dotsPerInch);

    /** An OpenGL ES 2 context with 8 stencil bits is current: the first one, or one in place of a lost one. */
    public static native void contextCreated();

    public static native void resize(int width, int height);

    /** Lets the game live up to this moment and draws it: once for each picture of the screen. False when no game runs. */
    public static native boolean frame();

    public static final int TOUCH_DOWN = 0, TOUCH_MOVE = 1, TOUCH_UP = 2, TOUCH_CANCEL = 3;

    /** In pixels from the upper left corner. */
    public static native void touch(int phase, int finger, float x, float y);

    public static final int KEY_BACK = 0, KEY_ENTER = 1, KEY_BACKSPACE = 2, KEY_DELETE = 3, KEY_LEFT = 4, KEY_RIGHT = 5,
            KEY_UP = 6, KEY_DOWN = 7, KEY_HOME = 8, KEY_END = 9;

    public static native void key(int key);

    /** What was typed takes the place of what was composed. An empty text lets that stand: the word is done. */
    public static native void text(String typed);

    /**
     * The word that the keyboard is still putting together. The player sees it, and it counts as typed if he sends or closes the
     * text, but the next call of `compose` or `text` replaces it.
     */
    public static native void compose(String unfinished);

    public static final int KEYBOARD_NONE = -1, KEYBOARD_TEXT = 0, KEYBOARD_NUMBER = 1, KEYBOARD_DECIMAL = 2,
            KEYBOARD_PHONE = 3, KEYBOARD_EMAIL = 4, KEYBOARD_URL = 5, KEYBOARD_PASSWORD = 6;

    /** To be asked after each frame. What is typed on KEYBOARD_PASSWORD the phone must neither suggest nor remember. */
    public static native int wantedKeyboard();

    /** The keyboard covers so many pixels of the screen's lower end; 0 when it has gone. */
    public static native void keyboardChanged(int height);

    /** The player has left for another app. Until he is back, frames draw nothing, but take in what stores and the chat tell. */
    public static native void enterBackground();

    public static native void enterForeground();
}
