package org.jor.Qo;

import com.smartfoxserver.v2.entities.data.ISFSObject;
import java.util.ArrayList;
import java.util.List;
import java.util.Map;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;
import org.vantor.ext.Native;

/** The socket client, with a server behind it that knows one player and agrees to everything. It has a thread of its own. */
public final class Net {
    public static final String PLAYER = "Ælfred 👑";
    public static final List<String> commands = new ArrayList<>();
    public static ISFSObject login;
    public static final ExecutorService socket = Executors.newSingleThreadExecutor();

    private static volatile boolean isConnected;

    static boolean isNetWorkOK() { return true; }
    public static boolean isConnected() { return isConnected; }
    static ISFSObject getSFSObject() { return new ISFSObject(); }

    static void connect(String host, int port, String zone) {
        socket.execute(() -> {
            isConnected = true;
            Native.nativePostNotification("NConnected");
        });
    }

    static void disconnect() { isConnected = false; }

    /** The server is out of reach for a moment. */
    public static void breakLine() {
        isConnected = false;
        socket.execute(() -> Native.nativePostNotification("NConnectionLost"));
    }

    static void login(ISFSObject params, String user, String password) {
        login = params;
        socket.execute(() -> deliver("login", Map.of()));
        socket.execute(() -> deliver("init", player()));
    }

    static void send(String command, ISFSObject params) {
        commands.add(command);
        socket.execute(() -> deliver(command, command.equals("login.init") ? player() : Map.of()));
    }

    /** Little more than lets a player into his city, as docs/embedding.md has it. */
    public static Map<String, ?> player() {
        return Map.of(
            "db_timezone_offset", System.currentTimeMillis() / 1000,
            "user", Map.of("uid", "7", "name", PLAYER, "level", 2, "serverId", 1),
            "dataConfig", Map.of("function_on", Map.of("k2", 1)),  // the app shows the chat
            "building", List.of(Map.of("uuid", "castle", "itemId", 400000, "pos", 0, "level", 2),
                                Map.of("uuid", "village", "itemId", 406000, "pos", 20, "level", 1)));
    }

    public static void deliver(String command, Map<String, ?> params) {
        nativeOnResponse(built(Map.of("cmd", command, "params", params)));
    }

    private static long built(Object container) {
        if (container instanceof List<?> list) {
            long array = nativeCCArray();
            for (Object element : list) nativeAddCCObjectToCCArray(array, built(element));
            return array;
        }
        long dictionary = nativeCCDictionary();
        ((Map<?, ?>) container).forEach((key, value) -> {
            if (value instanceof Map || value instanceof List) nativeAddCCObjectToCCDictionary(dictionary, "" + key, built(value));
            else nativeAddStringToCCDictionary(dictionary, "" + key, "" + value);
        });
        return dictionary;
    }

    private static native long nativeCCDictionary();
    private static native long nativeCCArray();
    private static native void nativeAddStringToCCDictionary(long dictionary, String key, String value);
    private static native void nativeAddCCObjectToCCDictionary(long dictionary, String key, long object);
    private static native void nativeAddCCObjectToCCArray(long array, long object);
    private static native void nativeOnResponse(long dictionary);
}
