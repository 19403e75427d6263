import com.ovrin.chatservice.controller.ServiceInterface;
import com.ovrin.chatservice.host.GameHost;
import com.ovrin.chatservice.model.LanguageItem;
import com.sun.net.httpserver.HttpServer;
import java.net.InetSocketAddress;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Arrays;
import java.util.Collections;
import java.util.List;
import java.util.Map;
import java.util.Queue;
import java.util.concurrent.ConcurrentLinkedQueue;
import java.util.concurrent.Future;
import java.util.concurrent.FutureTask;
import java.util.concurrent.locks.LockSupport;
import java.util.function.BooleanSupplier;
import java.util.stream.IntStream;
import org.jor.Qo.Jni;
import org.jor.Qo.Net;
import org.vantor.core.Core;
import org.vantor.cpp.AppActivity;
import org.vantor.ext.Native;
import org.vantor.sdk.Plugins;

/** Visits of a player, from loading the library to leaving the game for good. */
public final class Plays {
    static final int WIDTH = 160, HEIGHT = 284;
    static final String EMOJI = "Zoë 🏰";
    static final int COME_BACK_NOTICE = 987;
    static final Queue<String> log = new ConcurrentLinkedQueue<>();
    static volatile boolean hasServerList;
    static int[] city;

    public static void main(String[] folders) {
        Core.setLogListener((level, line) -> log.add(level + " " + line));
        onNewThread(() -> {
            callTooEarly();
            Core.setFolders(folders[0], "/dev/null/data");
            checkRefusal("no folders are set.");
            setUp(folders[0], folders[1]);
            checkRefusal("contextCreated has not been called.");
            launch();
            logIn();
            city = Phone.pixels(WIDTH, HEIGHT);
        });
        onNewThread(() -> {
            pauseAndLoseTheContext();
            callFromAnotherThread();
            payInTheBackground(Path.of(folders[1], "settings.json"));
            chat();
            chatFromAnotherThread();
            receiveMuchAtOnce();
            quit();
        });
        onNewThread(() -> {
            setUp(folders[0], folders[1]);
            launch();
            logIn();
            quit();
        });
        onNewThread(() -> {
            setUp(folders[0], folders[1]);
            launchOnItsSide();
            quit();
        });
        System.exit(0);
    }

    interface Part {
        void run() throws Exception;
    }

    /** A phone draws on another thread whenever it has made the game's window anew. */
    static void onNewThread(Part part) {
        Thread graphics = new Thread(() -> {
            try {
                part.run();
            } catch (Throwable failure) {
                failure.printStackTrace();
                System.exit(1);
            }
        });
        graphics.start();
        try {
            graphics.join();
        } catch (InterruptedException impossible) {
        }
    }

    /** A launch is refused for this reason, and the loop of an app that overlooks it ends at once. */
    static void checkRefusal(String reason) {
        log.clear();
        check(!Core.launch(WIDTH, HEIGHT, 80), "no launch: " + reason);
        check(log.contains("3 The game can't be launched: " + reason), "the log says why: " + reason + " It says " + log);
        check(!Core.frame(), "no frames without a game");
    }

    static void callTooEarly() {
        checkRefusal("no folders are set.");
        check(Native.nativeGetLevel() == 0, "no level yet");
        Native.nativeAPKpackageName(EMOJI);
        Native.nativeSetAdReferrer("banner");
        AppActivity.nativeInitPlugins();
        Net.deliver("push.nothing", Map.of());
    }

    static void setUp(String assets, String data) throws Exception {
        Core.setFolders(assets, data);
        check(Native.nativeGetConfig("android_packageName").equals(EMOJI), "what came early is in the store");
        check(Core.setSetting("serverListPort", "" + serveServerList()), "settings by name");
        check(!Core.setSetting("colour", "red") && !Core.setSetting("serverListPort", "80b"), "what is no setting is refused");
        Core.setSetting("firstServer", "localhost");
    }

    static void launch() {
        newContext();
        check(Core.launch(WIDTH, HEIGHT, 80), "the launch");
        check(!Core.launch(WIDTH, HEIGHT, 80), "one game at a time");
    }

    /** The player turns his phone only when the game is there. */
    static void launchOnItsSide() {
        int height = 2 * WIDTH;
        check(Phone.makeContext(WIDTH, height), "a graphics context");
        Core.contextCreated();
        check(Core.launch(height, WIDTH, 80), "a launch on its side");
        Core.resize(WIDTH, height);
        play(100);
        int[] screen = Phone.pixels(WIDTH, height);
        int edge = 16 * WIDTH;
        for (int begin : List.of(0, screen.length - edge)) {
            IntStream pixels = Arrays.stream(screen, begin, begin + edge);
            check(pixels.distinct().count() > 1, "the upright screen has no bars");
        }
    }

    static int serveServerList() throws Exception {
        byte[] list = """
            {"lastLoggedServer": "1", "serverList": [{"id": "1", "ip": "127.0.0.1", "port": "9933", "zone": "Z", "state": "free"}]}
            """.getBytes();
        HttpServer web = HttpServer.create(new InetSocketAddress("localhost", 0), 0);
        web.createContext("/", exchange -> {
            exchange.sendResponseHeaders(200, list.length);
            exchange.getResponseBody().write(list);
            exchange.close();
            hasServerList = true;
        });
        web.start();
        return web.getAddress().getPort();
    }

    static void logIn() {
        hasServerList = false;
        Net.login = null;
        play(30);
        check(Native.nativeGetLevel() == 0, "nobody is in before he has logged in");
        tapUntil(190, 150, () -> hasServerList, "the guest's button asks for the servers");
        tapUntil(320, 150, () -> Net.login != null, "the way in logs in");
        check(EMOJI.equals(Net.login.get("packageName")), "an emoji reaches the server");
        check("banner".equals(Net.login.get("referrer")), "what Java tells once holds for each game");
        check(Plugins.TICKET.equals(Net.login.get("ext")), "so does the channel's log-in");
        playUntil(() -> Native.nativeGetLevel() == 2, "the castle arrives");
        check(Native.nativeGetNickname().equals(Net.PLAYER), "an emoji comes from the server and back");
        playUntil(Plays::hasLeftLoadingScene, "the city is entered");
        play(120);
    }

    /** Only a player who is in the game is asked to come back. */
    static boolean hasLeftLoadingScene() {
        play(150);
        Core.enterBackground();
        boolean isAsked = Jni.notices.contains(COME_BACK_NOTICE);
        Core.enterForeground();
        return isAsked;
    }

    static void pauseAndLoseTheContext() {
        check(Arrays.stream(city).distinct().count() > 500, "the city is drawn");
        Net.commands.clear();
        Core.enterBackground();
        newContext();
        Core.enterForeground();
        check(Jni.notices.isEmpty(), "the notice is taken back");
        Core.frame();
        int[] after = Phone.pixels(WIDTH, HEIGHT);
        int same = 0;
        for (int i = 0; i < city.length; ++i) same += city[i] == after[i] ? 1 : 0;
        check(same > city.length * 0.8, "a new context shows the same city, not only " + same + " pixels of it");
        playUntil(() -> Net.commands.contains("login.init"), "the state is fetched again");
    }

    static void callFromAnotherThread() throws Exception {
        FutureTask<String> calls = new FutureTask<>(() -> {
            Native.nativeSetConfig("from", "elsewhere");
            return Native.nativeGetConfig("from");
        });
        new Thread(calls).start();
        playUntil(calls::isDone, "another thread is heard");
        check(calls.get().equals("elsewhere"), "its calls keep their order");

        FutureTask<String> duringLongCall = new FutureTask<>(() -> {
            Native.nativeSetConfig("from", "far");
            return Native.nativeGetConfig("from");
        });
        Core.setLogListener((level, line) -> {
            new Thread(duringLongCall).start();
            LockSupport.parkNanos(500_000_000);
        });
        Core.launch(WIDTH, HEIGHT, 80);  // which is refused
        Core.setLogListener((level, line) -> log.add(level + " " + line));
        check(duringLongCall.get().equals("far"), "also when one call of the game's takes long");

        FutureTask<String> question = new FutureTask<>(Native::nativeGetNickname);
        new Thread(question).start();
        check(question.get().equals(Net.PLAYER), "it needs no frame for an answer");
    }

    /** A phone may end the app there, and some stores tell of a payment only once. */
    static void payInTheBackground(Path disk) throws Exception {
        Core.enterBackground();
        Thread store = new Thread(() -> Native.nativeNstorePaymentSuccess("paid late", "proof", "9001"));
        store.start();
        store.join();
        Core.frame();
        check(Files.readString(disk).contains("paid late"), "the next frame has a payment on disk");
        Core.enterForeground();
    }

    static void chat() {
        check(GameHost.getLang1ByKey("115277", EMOJI).contains(EMOJI), "a text with an emoji filled in");
    }

    /** The chat service's screens are in front meanwhile. */
    static void chatFromAnotherThread() throws Exception {
        tapUntil(320, 116, () -> ServiceInterface.isOpen, "the chat opens");
        Core.enterBackground();
        check(Jni.notices.isEmpty(), "who chats is not asked to come back");
        Net.breakLine();
        playUntil(() -> !Net.isConnected(), "the line breaks");
        playUntil(Net::isConnected, "it is made anew for the chat");
        FutureTask<Object[]> visit = new FutureTask<>(() -> {
            GameHost.sendChatMessage(EMOJI, 0, 1);
            chat();
            return GameHost.getChatLangArray();
        });
        new Thread(visit).start();
        playUntil(visit::isDone, "the chat's questions are answered");
        Object[] texts = visit.get();
        LanguageItem confirm = (LanguageItem) texts[38];
        check(texts.length == 253 && confirm.key.equals("confirm") && !confirm.langValue.isEmpty(), "the chat's texts");
        playUntil(() -> Net.commands.contains("chat.country"), "its message is sent");
        Core.enterForeground();
    }

    /** The socket's thread builds messages while the game lives on. */
    static void receiveMuchAtOnce() {
        Map<String, ?> params = Map.of("rows", Collections.nCopies(20, Map.of("id", 5, "name", EMOJI)));
        Core.setLogLevel(Core.LOG_WARNING);
        Future<?> flood = Net.socket.submit(() -> {
            for (int message = 0; message < 5000; ++message) Net.deliver("push.nothing", params);
        });
        playUntil(flood::isDone, "all messages are taken");
        Core.setLogLevel(Core.LOG_INFO);
    }

    static void quit() {
        Native.quitGame();
        check(!Core.frame() && !Core.frame(), "the game ends");
        check(!Net.isConnected(), "the line ends with the game");
        Net.deliver("init", Net.player());  // as it is with what was on its way
        check(Native.nativeGetLevel() == 0, "there is no player any more");
        Native.quitGame();  // an activity whose game has ended may do so: that must not end the next one
    }

    static void newContext() {
        check(Phone.makeContext(WIDTH, HEIGHT), "a graphics context");
        Core.contextCreated();
    }

    /** The place is in the design's units. */
    static void tapUntil(float x, float y, BooleanSupplier isDone, String what) {
        float scale = WIDTH / 640f;
        playUntil(() -> {
            for (int phase : List.of(Core.TOUCH_DOWN, Core.TOUCH_UP)) Core.touch(phase, 0, x * scale, HEIGHT - y * scale);
            play(40);  // of taps in quick succession only the first counts
            return isDone.getAsBoolean();
        }, what);
    }

    static void playUntil(BooleanSupplier isDone, String what) {
        long end = System.currentTimeMillis() + 120_000;
        while (!isDone.getAsBoolean()) {
            check(System.currentTimeMillis() < end, what);
            play(1);
        }
    }

    /** On a screen that shows a good hundred pictures a second. */
    static void play(int pictures) {
        for (int picture = 0; picture < pictures; ++picture) {
            check(Core.frame(), "the game goes on");
            LockSupport.parkNanos(8_000_000);
        }
    }

    static void check(boolean holds, String what) {
        if (!holds) throw new AssertionError(what);
    }
}
