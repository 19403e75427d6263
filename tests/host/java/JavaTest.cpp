/*
 * Tests a Java machine imitated in C++ through the ordinary JNI functions. The fixture defines a
 * class test/Purse out of lambdas and fields, and the tests look its members up by name and
 * signature and call them as native code would. They cover values and arrays in both directions,
 * the exceptions left by failed lookups, misuse reported as std::logic_error, and the counting of
 * references. The last tests need no fixture and deal with threads and with calls from Java into
 * native functions.
 */
#include "host/java/CallRecorder.h"
#include "host/java/Machine.h"

#include <gmock/gmock.h>
#include <stdexcept>
#include <thread>

using testing::ElementsAre;

namespace {

struct Purse : java::Object {
    explicit Purse(int coins) : Object("test/Purse"), coins(coins) {}
    int coins;
};

// The order of the fields matters. The class is created before FindClass asks for it, and the
// local frame is opened before `type` is obtained, so that this reference belongs to the frame.
// The constructor's body runs after them all and adds the members.
class JavaTest : public testing::Test {
protected:
    JavaTest() {
        purse.constructor("(I)V", [](int coins) { return std::make_shared<Purse>(coins); })
            .method("add", "(IFLjava/lang/String;)J",
                    [](Purse& self, int coins, float factor, std::string) -> int64_t {
                        return self.coins += int(float(coins) * factor);
                    })
            .method("largest", "([Ljava/lang/Object;)Ljava/lang/Object;",
                    [](std::vector<std::shared_ptr<Purse>> purses) {
                        return *std::max_element(purses.begin(), purses.end(),
                                                 [](auto& a, auto& b) { return a->coins < b->coins; });
                    })
            .method("sorted", "([I)[I",
                    [](std::vector<int> numbers) { return std::sort(numbers.begin(), numbers.end()), numbers; })
            .method("steal", "()V", [] { throw java::Exception("java/lang/SecurityException", "stop, thief"); })
            .field("coins", "I", &Purse::coins)
            .field("OWNER", "Ljava/lang/String;", &owner);
    }
    jobject newPurse(int coins) { return env->NewObject(type, env->GetMethodID(type, "<init>", "(I)V"), coins); }

    java::Class purse{"test/Purse"};
    std::string owner = "Ada";
    JNIEnv* env = java::environment();
    java::LocalFrame frame;
    jclass type = env->FindClass("test/Purse");
};

TEST_F(JavaTest, CallsMethodsOfObjects) {
    // Must exist before the first purse is made, or the constructor's call would be missing from
    // the list.
    java::CallRecorder recorder;
    jobject object = newPurse(10);
    jstring reason = env->NewStringUTF("gift");
    jmethodID add = env->GetMethodID(env->GetObjectClass(object), "add", "(IFLjava/lang/String;)J");
    // The product is cut to a whole number before it is added: 4 * 0.5 gives 2, and 10 + 2 is 12.
    // The next call adds 1 * 3 and arrives at 15, which also shows that the object keeps its state
    // between calls.
    EXPECT_EQ(env->CallLongMethod(object, add, 4, 0.5f, reason), 12);
    jvalue values[] = {{.i = 1}, {.f = 3}, {.l = nullptr}};
    EXPECT_EQ(env->CallLongMethodA(object, add, values), 15);
    EXPECT_THAT(recorder.take(), ElementsAre("Purse.<init>(10)", "Purse.add(4, 0.5, \"gift\")", "Purse.add(1, 3, null)"));

    jfieldID coins = env->GetFieldID(type, "coins", "I");
    env->SetIntField(object, coins, 99);
    EXPECT_EQ(env->GetIntField(object, coins), 99);
    env->SetStaticObjectField(type, env->GetStaticFieldID(type, "OWNER", "Ljava/lang/String;"), reason);
    EXPECT_EQ(owner, "gift");
}

TEST_F(JavaTest, MissingMembersLeaveAnException) {
    // A failed lookup must return null and leave an exception pending. It is read first and then
    // cleared, as the next lookup may not be made while one is pending.
    auto exceptionAfter = [&](const void* found) {
        EXPECT_FALSE(found);
        auto exception = java::objectOf(env->ExceptionOccurred());
        env->ExceptionClear();
        return exception ? exception->toString() : "none";
    };
    EXPECT_EQ(exceptionAfter(env->FindClass("test/Nothing")), "java/lang/NoClassDefFoundError: test/Nothing");
    // The name exists in these three cases, but the return type is wrong in the first, and in the
    // other two a static member is looked for among those of objects.
    EXPECT_EQ(exceptionAfter(env->GetStaticMethodID(type, "steal", "()Z")), "java/lang/NoSuchMethodError: test/Purse.steal()Z");
    EXPECT_EQ(exceptionAfter(env->GetMethodID(type, "steal", "()V")), "java/lang/NoSuchMethodError: test/Purse.steal()V");
    EXPECT_EQ(exceptionAfter(env->GetFieldID(type, "OWNER", "I")), "java/lang/NoSuchFieldError: test/Purse.OWNER I");
}

TEST_F(JavaTest, ThrowsAndStopsMisuse) {
    env->CallStaticVoidMethod(type, env->GetStaticMethodID(type, "steal", "()V"));
    EXPECT_TRUE(env->ExceptionCheck());
    EXPECT_THROW(env->FindClass("test/Purse"), std::logic_error);  // with the exception pending
    env->ExceptionClear();

    jmethodID steal = env->GetStaticMethodID(type, "steal", "()V");
    // A method that returns nothing is called as if it returned an int.
    EXPECT_THROW(env->CallStaticIntMethod(type, steal), std::logic_error);
    // JNI strings use modified UTF-8, which writes characters beyond U+FFFF as two surrogates of
    // three bytes each. The ordinary four-byte form is therefore refused.
    EXPECT_THROW(env->NewStringUTF("\xF0\x9F\x98\x80"), std::logic_error);
    // The mismatch between int and string is noticed when the method is defined, not when it is
    // first called.
    EXPECT_THROW(purse.method("wrong", "(I)V", [](std::string) {}), std::logic_error);
}

TEST_F(JavaTest, HandsArraysOver) {
    const jint numbers[] = {3, 1, 2};
    jintArray array = env->NewIntArray(3);
    env->SetIntArrayRegion(array, 0, 3, numbers);
    auto sorted = static_cast<jintArray>(
        env->CallStaticObjectMethod(type, env->GetStaticMethodID(type, "sorted", "([I)[I"), array));
    jint* elements = env->GetIntArrayElements(sorted, nullptr);
    EXPECT_THAT(std::vector(elements, elements + env->GetArrayLength(sorted)), ElementsAre(1, 2, 3));
    elements[0] = 7;
    // The elements may be a copy. Releasing them with mode 0 writes the 7 back to the array, and
    // only then is it certain to be there.
    env->ReleaseIntArrayElements(sorted, elements, 0);
    jint first = 0;
    env->GetIntArrayRegion(sorted, 0, 1, &first);
    EXPECT_EQ(first, 7);
    // Two elements from index 2 would go beyond the three that exist, which leaves an exception
    // pending.
    env->GetIntArrayRegion(sorted, 2, 2, &first);
    EXPECT_TRUE(env->ExceptionCheck());
    env->ExceptionClear();

    // Both places are filled with the same purse of 1 coin, and then the second is replaced by the
    // rich one.
    jobjectArray purses = env->NewObjectArray(2, type, newPurse(1));
    jobject rich = newPurse(1000);
    env->SetObjectArrayElement(purses, 1, rich);
    jmethodID largest = env->GetStaticMethodID(type, "largest", "([Ljava/lang/Object;)Ljava/lang/Object;");
    // The call returns a new reference, so the objects have to be compared and not the handles.
    EXPECT_TRUE(env->IsSameObject(env->CallStaticObjectMethod(type, largest, purses), rich));
}

TEST_F(JavaTest, CountsReferences) {
    size_t locals = java::localReferences(), globals = java::globalReferences();
    env->PushLocalFrame(4);
    jobject inner = newPurse(5);
    jobject global = env->NewGlobalRef(inner);
    // Closing the frame frees the references made in it and gives back one to the same object in
    // the outer frame, hence one local more than before.
    jobject kept = env->PopLocalFrame(inner);
    EXPECT_EQ(java::localReferences(), locals + 1);
    env->DeleteLocalRef(kept);
    EXPECT_EQ(java::localReferences(), locals);
    EXPECT_EQ(java::globalReferences(), globals + 1);
    // Both local references are gone, and the global one alone keeps the purse alive.
    EXPECT_EQ(env->GetIntField(global, env->GetFieldID(type, "coins", "I")), 5);
    env->DeleteGlobalRef(global);
    EXPECT_EQ(java::globalReferences(), globals);
}

// Defining a class of the same name again changes just the methods it names: steal no longer
// throws, while sorted can still be found. The ID of steal is the same afterwards as it was
// before.
TEST_F(JavaTest, LaterDefinitionsReplaceSingleMethods) {
    jmethodID original = env->GetStaticMethodID(type, "steal", "()V");
    {
        java::Class again("test/Purse");
        again.method("steal", "()V", [] {});
        env->CallStaticVoidMethod(type, env->GetStaticMethodID(type, "steal", "()V"));
        EXPECT_FALSE(env->ExceptionCheck());
        EXPECT_TRUE(env->GetStaticMethodID(type, "sorted", "([I)[I"));
    }
    EXPECT_EQ(env->GetStaticMethodID(type, "steal", "()V"), original);
}

// Uses a thread of its own, since the fixture's thread is already known to the machine. It is
// joined at once because `ask` and the expectations run inside it.
TEST(Java, KnowsOnlyAttachedThreads) {
    std::thread([] {
        JNIEnv* env = nullptr;
        auto ask = [&] { return java::machine()->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_1_6); };
        EXPECT_EQ(ask(), JNI_EDETACHED);
        java::machine()->AttachCurrentThread(&env, nullptr);
        EXPECT_EQ(ask(), JNI_OK);
        java::machine()->DetachCurrentThread();
        EXPECT_EQ(ask(), JNI_EDETACHED);
    }).join();
}

extern "C" jstring greet(JNIEnv* env, jclass, jstring name, jint times, jboolean loud) {
    if (times < 0) {
        // ThrowNew only marks the exception as pending and doesn't leave the function, so the
        // return has to follow.
        env->ThrowNew(env->FindClass("java/lang/RuntimeException"), "never");
        return nullptr;
    }
    const char* bytes = env->GetStringUTFChars(name, nullptr);
    std::string text;
    for (int i = 0; i < times; ++i) text += bytes;
    // The characters have been copied into `text` by now. They must not be used after this.
    env->ReleaseStringUTFChars(name, bytes);
    return env->NewStringUTF((text + (loud ? "!" : ".")).c_str());
}

TEST(Java, CallsNativeFunctionsWithPlainValues) {
    size_t references = java::localReferences();
    // Plain C++ values go in and a string comes out. The emoji has to survive the way to modified
    // UTF-8 and back, twice over.
    EXPECT_EQ(java::callNative(greet, "日😀", 2, true), "日😀日😀!");
    // The exception left pending by greet reaches the C++ caller as a thrown one. The count below
    // shows that this way out leaves no local references behind, either.
    EXPECT_THROW(java::callNative(greet, "x", -1, false), java::Exception);
    EXPECT_EQ(java::localReferences(), references);
}

}  // namespace
