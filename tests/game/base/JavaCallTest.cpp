/*
 * Checks calls from C++ into Java against a Java machine played by the host. Each test gives the
 * class test/Device methods with a name, a descriptor and a lambda, then calls them through
 * `callJava`, which finds a method by its name and by the types of arguments and result. A failed
 * call gives an empty result and a line in the log. After each test, no local reference and no
 * exception may be left behind.
 */
#include "game/base/java/JavaCall.h"
#include "host/java/Machine.h"

#include <gmock/gmock.h>
#include <thread>

using testing::ElementsAre;
using testing::Optional;

namespace {

struct Bag : java::Object {
    Bag() : Object("test/Bag") {}
    std::map<std::string, int64_t> content;
};

// The signature stands for this type in a method's descriptor, so it must name the same class as
// `Bag` does.
struct JavaBag : JavaObject {
    using JavaObject::JavaObject;
    static constexpr std::string_view signature = "Ltest/Bag;";
};

class JavaCallTest : public testing::Test {
protected:
    java::Class device{"test/Device"};
    // Counted after `device` is made, as members are initialized in the order they are declared.
    // What the class itself holds is therefore no leak.
    size_t references = java::localReferences();

    void TearDown() override {
        EXPECT_EQ(java::localReferences(), references);
        EXPECT_FALSE(java::environment()->ExceptionCheck());
    }
};

TEST_F(JavaCallTest, CarriesValuesOfEveryKind) {
    device.method("count", "(Ljava/lang/String;ZIJFD)J",
                  [](std::string text, bool flag, int whole, int64_t large, float real, double precise) {
                      return int64_t(text.size()) + flag + whole + large + int64_t(real) + int64_t(precise);
                  });
    device.method("isOn", "()Z", [] { return true; }).method("level", "()I", [] { return -3; });
    device.method("share", "()F", [] { return 0.25f; }).method("exact", "()D", [] { return 1e-9; });
    // The types of the arguments have to give the descriptor ZIJFD after the text. The sum is 4
    // for the length, 1 for true, 10, 2 to the power of 40, then 2 and 3 without their fractions:
    // 20 more than the large number.
    EXPECT_THAT(callJava<int64_t>("test/Device", "count", "four", true, 10, int64_t(1) << 40, 2.5f, 3.5),
                Optional((int64_t(1) << 40) + 20));
    EXPECT_THAT(callJava<bool>("test/Device", "isOn"), Optional(true));
    EXPECT_THAT(callJava<int>("test/Device", "level"), Optional(-3));
    EXPECT_THAT(callJava<float>("test/Device", "share"), Optional(0.25f));
    EXPECT_THAT(callJava<double>("test/Device", "exact"), Optional(1e-9));
}

TEST_F(JavaCallTest, KeepsEveryCharacter) {
    device.method("echo", "(Ljava/lang/String;)Ljava/lang/String;", [](std::string text) { return text; });
    struct Case {
        std::string sent, received;
    };
    // The length 3 is given because a plain literal would end at its zero. The last text breaks
    // off after three of a character's four bytes, and these become one replacement character.
    for (auto& [sent, received] : {Case{"", ""},
                                   {"Große Mauer", "Große Mauer"},
                                   {"城堡 العربية", "城堡 العربية"},
                                   {"😀🏰", "😀🏰"},
                                   {std::string("a\0b", 3), std::string("a\0b", 3)},
                                   {"cut \xF0\x9F\x98", "cut \uFFFD"}}) {
        EXPECT_THAT(callJava<std::string>("test/Device", "echo", sent), Optional(received));
    }
    // The first half of a surrogate pair without its second, which UTF-8 text cannot carry. So the
    // string is made directly in Java, with a length of 2 that leaves out the closing zero.
    const char16_t lonely[] = u"a\xD83D";
    auto* env = java::environment();
    // Lets go of the string made below, which `TearDown` would otherwise count as left over.
    java::LocalFrame frame;
    EXPECT_EQ(textFromJava(env, env->NewString(reinterpret_cast<const jchar*>(lonely), 2)), "a\uFFFD");
}

/// Hears the log from its most ordinary lines on.
struct LogReader {
    // The lines are static because the listener captures nothing. Only one reader may therefore
    // live at a time, and each begins by emptying them.
    LogReader() {
        lines.clear();
        engine::setLogLevel(engine::LogLevel::Info);
        engine::setLogListener([](engine::LogLevel, std::string_view message) { lines.emplace_back(message); });
    }
    ~LogReader() {
        engine::setLogListener(nullptr);
        engine::setLogLevel(engine::LogLevel::Error);
    }
    static inline std::vector<std::string> lines;
};

TEST_F(JavaCallTest, ShowsWhatIsMissingOrFails) {
    LogReader log;
    device.method("ping", "()V", [] {}).method("nothing", "()Ljava/lang/String;", [] { return std::shared_ptr<java::String>(); });
    device.method("fail", "()I", []() -> int { throw java::Exception("java/io/IOException", "no network"); });
    EXPECT_TRUE(callJava("test/Device", "ping"));
    // Asked for twice, but the log below has only one line about it: a missing method is told
    // once.
    for (int again = 0; again < 2; ++again) EXPECT_FALSE(callJava("test/Device", "ping", 1));
    EXPECT_FALSE(callJava("test/Missing", "ping"));
    EXPECT_EQ(callJava<int>("test/Device", "ping"), std::nullopt);
    // A null text from Java is an empty string, not a failed call.
    EXPECT_THAT(callJava<std::string>("test/Device", "nothing"), Optional(std::string()));
    // An exception in Java ends as an empty result and a line in the log. It must also be cleared,
    // or `TearDown` finds it pending.
    EXPECT_EQ(callJava<int>("test/Device", "fail"), std::nullopt);
    EXPECT_THAT(log.lines, ElementsAre("Java has no method static test/Device.ping(I)V", "Java has no class test/Missing",
                                       "Java has no method static test/Device.ping()I",
                                       "Java's test/Device.fail threw java/io/IOException: no network"));
}

TEST_F(JavaCallTest, CallsNobodyWithATextThatJavaHasNoRoomFor) {
    LogReader log;
    device.method("write", "(Ljava/lang/String;Ljava/lang/String;)V", [](std::string, std::string) {});
    auto* env = java::environment();
    auto* usual = env->functions;
    // A copy of the environment's table of functions in which only `NewString` differs, so that
    // everything else works as usual.
    auto full = *usual;
    full.NewString = [](JNIEnv* env, const jchar*, jsize) -> jstring {
        env->ThrowNew(env->FindClass("java/lang/RuntimeException"), "full");
        return nullptr;
    };
    env->functions = &full;
    // One line in the log for two texts: after the first failure the second is not tried.
    EXPECT_FALSE(callJava("test/Device", "write", "four", "five"));
    // The replaced table lives on this function's stack, so the environment must have its own back
    // before the end.
    env->functions = usual;
    EXPECT_THAT(log.lines, ElementsAre("Java takes no text of 4 bytes: java/lang/RuntimeException: full"));
}

TEST_F(JavaCallTest, CallsObjectsItWasGiven) {
    java::Class type("test/Bag");
    // The lambda gets the object itself first; the descriptor names only the arguments after it.
    type.method("put", "(Ljava/lang/String;J)V", [](Bag& self, std::string key, int64_t value) { self.content[key] = value; });
    std::shared_ptr<Bag> sent;
    device.method("newBag", "()Ltest/Bag;", [] { return std::make_shared<Bag>(); });
    device.method("send", "(Ltest/Bag;)V", [&](std::shared_ptr<Bag> bag) { sent = bag; });

    auto bag = callJava<JavaBag>("test/Device", "newBag");
    ASSERT_TRUE(bag);
    EXPECT_TRUE(bag->call("put", "gold", int64_t(5)));
    // A text in place of the number asks for another descriptor, which the class does not have.
    // The gold stays 5.
    EXPECT_FALSE(bag->call("put", "gold", "five"));
    EXPECT_TRUE(callJava("test/Device", "send", *bag));
    // The bag that Java receives is the one filled above, not an empty new one.
    EXPECT_THAT(sent->content, ElementsAre(std::pair("gold", 5)));
}

TEST_F(JavaCallTest, WorksOnOtherThreads) {
    device.method("isOn", "()Z", [] { return true; });
    // A JNI environment belongs to one thread, so the call needs one for this thread. Joining at
    // once ends it before `TearDown` counts.
    std::thread([] { EXPECT_THAT(callJava<bool>("test/Device", "isOn"), Optional(true)); }).join();
}

}  // namespace
