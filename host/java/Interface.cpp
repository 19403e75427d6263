/*
 * Fills the JNI function table through which the game's native code reaches Java, with C++ objects
 * and functions behind it. Ids are pointers to `Method` and `Field`, `objectOf` turns references
 * into objects, and the forms of a method call meet in `callWithValues`, which checks the id and
 * passes on to `run` and `resultOf`. A `java::Exception` thrown by a called method becomes the
 * thread's pending one, while misuse of JNI throws `std::logic_error`. Functions that go through
 * `ready` refuse to work while an exception is pending; those that use `threadOf` may be called
 * then.
 */
#include "engine/base/Log.h"
#include "host/java/CallRecorder.h"
#include "host/java/Environment.h"
#include "host/java/ModifiedUtf8.h"

#include <cstdarg>
#include <cstring>
#include <fmt/format.h>
#include <stdexcept>

namespace java {

namespace {

using ObjectArray = Array<std::shared_ptr<Object>>;

Environment& threadOf(JNIEnv* environment) { return *static_cast<Environment*>(environment); }

/// The thread, for functions that must not be called while an exception waits: phones stop the game there.
Environment& ready(JNIEnv* environment) {
    auto& thread = threadOf(environment);
    if (thread.pending) throw std::logic_error("JNI is used while an exception is pending: " + thread.pending->toString());
    return thread;
}

// Checks the object's C++ type. The result does not keep the object alive: the caller's reference
// does, so that must not be deleted while the result is in use.
template <class T>
T& as(jobject reference) {
    auto* object = dynamic_cast<T*>(objectOf(reference).get());
    if (!object) throw std::logic_error("JNI is given null or an object of another class");
    return *object;
}

// One letter per C++ type, such as 'I' for `jint`, to compare with a method's `resultType`.
// `jobject` has its own below, as it stands for objects of every class.
template <class T>
constexpr char typeLetter = *Conversion<T>::signature;
template <>
constexpr char typeLetter<jobject> = 'L';

// JNI calls a method that returns an array through CallObjectMethod, so '[' counts as 'L'.
char plainType(char type) { return type == '[' ? 'L' : type; }

// A `jvalue` is a union that does not know its type, so the letter picks the member to read.
// Objects and arrays both fall to the default.
Value valueOf(char type, const jvalue& value) {
    switch (type) {
        case 'Z': return value.z;
        case 'B': return value.b;
        case 'C': return value.c;
        case 'S': return value.s;
        case 'I': return value.i;
        case 'J': return value.j;
        case 'F': return value.f;
        case 'D': return value.d;
        default: return objectOf(value.l);
    }
}

/// The arguments of a call written with "...", where small numbers arrive widened.
std::vector<jvalue> listed(jmethodID id, va_list list) {
    std::vector<jvalue> values;
    // The list carries no types, so the method's own letters say what to read next. Reading
    // another type than was passed is undefined in C++.
    for (char type : reinterpret_cast<Method*>(id)->parameterTypes) {
        jvalue value{};
        switch (type) {
            case 'Z': value.z = jboolean(va_arg(list, int)); break;
            case 'B': value.b = jbyte(va_arg(list, int)); break;
            case 'C': value.c = jchar(va_arg(list, int)); break;
            case 'S': value.s = jshort(va_arg(list, int)); break;
            case 'I': value.i = va_arg(list, jint); break;
            case 'J': value.j = va_arg(list, jlong); break;
            case 'F': value.f = jfloat(va_arg(list, double)); break;
            case 'D': value.d = va_arg(list, double); break;
            default: value.l = va_arg(list, jobject);
        }
        values.push_back(value);
    }
    return values;
}

// Turns the value of a method or field into what JNI returns. Objects get a local reference in the
// current frame. After a Java exception the value is empty, and the caller gets zero, false or
// null.
template <class T>
T resultOf(Environment& thread, Value value) {
    if constexpr (std::is_void_v<T>) return;
    else if (std::holds_alternative<std::monostate>(value)) return T();  // the method has thrown
    else if constexpr (std::same_as<T, jobject>) return thread.newLocal(std::get<std::shared_ptr<Object>>(std::move(value)));
    else return std::get<T>(value);
}

// The id may come from a base class: for an object, the method that the registry finds under its
// own class with the same name and signature wins, like a virtual call in Java. Static methods and
// constructors come without `self` and run as named.
Value run(Environment& thread, const std::shared_ptr<Object>& self, Method& named, const jvalue* arguments) {
    auto* overridden = self ? Registry::shared().findMethod(self->className(), named.name, named.signature, false) : nullptr;
    // Holding the method keeps its function alive even if the call itself takes the class out of
    // the registry.
    auto method = (overridden ? *overridden : named).shared_from_this();
    std::vector<Value> values;
    for (size_t i = 0; i < method->parameterTypes.size(); ++i) values.push_back(valueOf(method->parameterTypes[i], arguments[i]));
    // Recorded before it runs, so a call that throws is recorded too.
    record(*method, values);
    try {
        return method->run(self.get(), values);
    } catch (const Exception& exception) {
        // The C++ exception ends here: native code finds it as pending, and the empty value
        // becomes a zero result. A `std::logic_error` is no `Exception` and passes on to the
        // caller.
        thread.pending = std::make_shared<Exception>(exception);
        return {};
    }
}

template <class T, class Receiver>
T callWithValues(JNIEnv* environment, Receiver receiver, jmethodID id, const jvalue* arguments) {
    constexpr bool isStatic = std::same_as<Receiver, jclass>;
    auto& thread = ready(environment);
    auto& method = *reinterpret_cast<Method*>(id);
    // Stops a mixed-up id before it runs: a method with result 'J' called through CallIntMethod, a
    // static one called on an object, or a null receiver.
    if (method.isStatic != isStatic || plainType(method.resultType) != typeLetter<T> || !receiver) {
        throw std::logic_error(
            fmt::format("{}.{}{} is called as something else", method.className, method.name, method.signature));
    }
    return resultOf<T>(thread, run(thread, isStatic ? nullptr : objectOf(receiver), method, arguments));
}

template <class T, class Receiver>
T callWithList(JNIEnv* environment, Receiver receiver, jmethodID id, va_list list) {
    return callWithValues<T>(environment, receiver, id, listed(id, list).data());
}

template <class T, class Receiver>
T call(JNIEnv* environment, Receiver receiver, jmethodID id, ...) {
    va_list list;
    va_start(list, id);
    // The values are copied out first, so that `va_end` comes before anything the called method
    // may throw.
    auto values = listed(id, list);
    va_end(list);
    return callWithValues<T>(environment, receiver, id, values.data());
}

jobject constructWithValues(JNIEnv* environment, jclass, jmethodID id, const jvalue* arguments) {
    auto& thread = ready(environment);
    return resultOf<jobject>(thread, run(thread, nullptr, *reinterpret_cast<Method*>(id), arguments));
}

jobject construct(JNIEnv* environment, jclass type, jmethodID id, ...) {
    va_list list;
    va_start(list, id);
    auto values = listed(id, list);
    va_end(list);
    return constructWithValues(environment, type, id, values.data());
}

/// Makes an object without calling a constructor. C++ has no such objects: the class's empty constructor stands for none.
jobject allocate(JNIEnv* environment, jclass type) {
    auto& thread = ready(environment);
    auto& className = as<ClassObject>(type).name;
    if (auto* make = Registry::shared().findMethod(className, "<init>", "()V", false))
        return resultOf<jobject>(thread, make->run(nullptr, {}));
    thread.throwNew("java/lang/InstantiationException", className);
    return nullptr;
}

// The id is the address of the `Method`, or null with NoSuchMethodError pending if there is none.
// `isStatic` goes into the search: false for GetMethodID, true for GetStaticMethodID.
template <bool isStatic>
jmethodID findMethod(JNIEnv* environment, jclass type, const char* name, const char* signature) {
    auto& thread = ready(environment);
    auto& className = as<ClassObject>(type).name;
    auto* method = Registry::shared().findMethod(className, name, signature, isStatic);
    if (!method) thread.throwNew("java/lang/NoSuchMethodError", fmt::format("{}.{}{}", className, name, signature));
    return reinterpret_cast<jmethodID>(method);
}

template <bool isStatic>
jfieldID findField(JNIEnv* environment, jclass type, const char* name, const char* signature) {
    auto& thread = ready(environment);
    auto& className = as<ClassObject>(type).name;
    auto* field = Registry::shared().findField(className, name, signature, isStatic);
    if (!field) thread.throwNew("java/lang/NoSuchFieldError", fmt::format("{}.{} {}", className, name, signature));
    return reinterpret_cast<jfieldID>(field);
}

// For a static field the receiver is the class, whose object the getter ignores.
template <class T, class Receiver>
T getField(JNIEnv* environment, Receiver receiver, jfieldID id) {
    return resultOf<T>(ready(environment), reinterpret_cast<Field*>(id)->get(objectOf(receiver).get()));
}

template <class T, class Receiver>
void setField(JNIEnv* environment, Receiver receiver, jfieldID id, T value) {
    ready(environment);
    auto& field = *reinterpret_cast<Field*>(id);
    // A local reference ends with its frame, so the object behind it is stored instead.
    if constexpr (std::same_as<T, jobject>) field.set(objectOf(receiver).get(), objectOf(value));
    else field.set(objectOf(receiver).get(), value);
}

template <class T, class Reference>
Reference newArray(JNIEnv* environment, jsize length) {
    auto signature = std::string("[") + Conversion<T>::signature;
    return static_cast<Reference>(ready(environment).newLocal(std::make_shared<Array<T>>(signature, std::vector<T>(length))));
}

// Native code always gets a copy, so what it writes reaches the array only through
// `releaseElements`. The buffer is allocated here and belongs to the caller until it is released.
template <class T, class Reference>
T* getElements(JNIEnv* environment, Reference array, jboolean* isCopy) {
    auto& elements = as<Array<T>>(array).elements;
    if (isCopy) *isCopy = JNI_TRUE;
    auto* copy = new T[elements.size()];
    std::copy(elements.begin(), elements.end(), copy);
    return copy;
}

template <class T, class Reference>
void releaseElements(JNIEnv* environment, Reference array, T* copy, jint mode) {
    auto& elements = as<Array<T>>(array).elements;
    // Mode 0 does both steps. JNI_COMMIT writes back and keeps the buffer for further use,
    // JNI_ABORT frees it and drops the changes.
    if (mode != JNI_ABORT) std::copy_n(copy, elements.size(), elements.begin());
    if (mode != JNI_COMMIT) delete[] copy;
}

/// Lets Java throw unless a part lies within an array or a text. Returns whether it does.
bool checkRange(JNIEnv* environment, size_t size, jsize start, jsize length,
                const char* exception = "java/lang/ArrayIndexOutOfBoundsException") {
    // Signs are tested first, since a negative number would turn into a huge `size_t`; after that
    // the sum of two `jsize` cannot overflow. Of 5 elements, 2 from 3 pass (3 + 2 = 5) and 3 from
    // 3 do not; none from 5 is still allowed.
    if (start >= 0 && length >= 0 && size_t(start) + size_t(length) <= size) return true;
    ready(environment).throwNew(exception, fmt::format("{} from {} of {}", length, start, size));
    return false;
}

// With a wrong range the buffer stays untouched and an exception waits, so the caller has to check
// for that before using the buffer.
template <class T, class Reference>
void getRegion(JNIEnv* environment, Reference array, jsize start, jsize length, T* buffer) {
    auto& elements = as<Array<T>>(array).elements;
    if (checkRange(environment, elements.size(), start, length)) std::copy_n(elements.begin() + start, length, buffer);
}

template <class T, class Reference>
void setRegion(JNIEnv* environment, Reference array, jsize start, jsize length, const T* buffer) {
    auto& elements = as<Array<T>>(array).elements;
    if (checkRange(environment, elements.size(), start, length)) std::copy_n(buffer, length, elements.begin() + start);
}

jsize lengthOf(JNIEnv*, jarray array) {
    auto object = objectOf(array);
    size_t length = 0;
    // Arrays of different elements are unrelated C++ types, so they are tried one by one. Whether
    // the type fits is returned apart from the length, since an empty array has length 0 as well.
    auto measure = [&]<class T>(std::type_identity<T>) {
        auto* typed = dynamic_cast<Array<T>*>(object.get());
        if (typed) length = typed->elements.size();
        return typed != nullptr;
    };
    // The null pointer is never read: it only lets the compiler deduce the alternatives of
    // `Value`, and `||` stops at the first that fits.
    auto measureAny = [&]<class... T>(std::variant<std::monostate, T...>*) { return (measure(std::type_identity<T>()) || ...); };
    if (!measureAny(static_cast<Value*>(nullptr)))
        throw std::logic_error("JNI is asked for the length of something that is no array");
    return jsize(length);
}

template <class Unit>
Unit* copyOf(std::basic_string_view<Unit> text) {
    // There is one unit more than the text has, and `()` fills with zeros, so the copy ends in a
    // zero as C code expects. The Release functions free it with `delete[]`.
    auto* copy = new Unit[text.size() + 1]();
    std::copy(text.begin(), text.end(), copy);
    return copy;
}

/// The table, group by group. Functions that the game's code has no use for say so when they are called.
class InterfaceTable : public JNINativeInterface {
public:
    InterfaceTable() {
        void (*unsupported)() = [] { throw std::logic_error("a JNI function is called that the host does not offer"); };
        auto* table = static_cast<JNINativeInterface*>(this);
        // Treats the table as a row of pointers of one size and fills them all, the reserved ones
        // included. `memcpy` is used because the slots have different function types.
        for (size_t i = 0; i < sizeof *table / sizeof unsupported; ++i) {
            std::memcpy(reinterpret_cast<char*>(table) + i * sizeof unsupported, &unsupported, sizeof unsupported);
        }
        // The groups come after the fill, which would overwrite them.
        addClasses();
        addReferences();
        addExceptions();
        addObjects();
        addTyped();
        addStrings();
    }

private:
    void addClasses() {
        GetVersion = [](JNIEnv*) -> jint { return JNI_VERSION_1_6; };
        GetJavaVM = [](JNIEnv*, JavaVM** result) -> jint {
            *result = machine();
            return JNI_OK;
        };
        FindClass = [](JNIEnv* environment, const char* name) {
            auto& thread = ready(environment);
            auto found = Registry::shared().find(name);
            if (!found) thread.throwNew("java/lang/NoClassDefFoundError", name);
            return static_cast<jclass>(thread.newLocal(found));
        };
        GetObjectClass = [](JNIEnv* environment, jobject object) {
            return static_cast<jclass>(
                ready(environment).newLocal(Registry::shared().classObject(as<Object>(object).className())));
        };
        GetSuperclass = [](JNIEnv* environment, jclass type) {
            auto parent = Registry::shared().parentOf(as<ClassObject>(type).name);
            return static_cast<jclass>(parent.empty() ? nullptr
                                                      : ready(environment).newLocal(Registry::shared().classObject(parent)));
        };
        IsAssignableFrom = [](JNIEnv*, jclass type, jclass ancestor) -> jboolean {
            return Registry::shared().isA(as<ClassObject>(type).name, as<ClassObject>(ancestor).name);
        };
        IsInstanceOf = [](JNIEnv*, jobject object, jclass type) -> jboolean {
            // Null counts as an instance of every class, as JNI has it.
            return !object || Registry::shared().isA(as<Object>(object).className(), as<ClassObject>(type).name);
        };
        GetMethodID = findMethod<false>;
        GetStaticMethodID = findMethod<true>;
        GetFieldID = findField<false>;
        GetStaticFieldID = findField<true>;
    }

    void addReferences() {
        // Frames may be pushed and popped while an exception waits, hence `threadOf`. The capacity
        // asked for is ignored; `newLocal` has its own limit.
        PushLocalFrame = [](JNIEnv* environment, jint) -> jint {
            threadOf(environment).frames.emplace_back();
            return JNI_OK;
        };
        PopLocalFrame = [](JNIEnv* environment, jobject result) {
            auto& thread = threadOf(environment);
            if (thread.frames.size() == 1) throw std::logic_error("a local frame is popped that nobody has pushed");
            // The object is taken out before the frame goes, because `result` may be a reference
            // in that very frame and would be freed with it.
            auto kept = objectOf(result);
            thread.frames.pop_back();
            return thread.newLocal(kept);
        };
        EnsureLocalCapacity = [](JNIEnv*, jint) -> jint { return JNI_OK; };
        NewLocalRef = [](JNIEnv* environment, jobject object) { return threadOf(environment).newLocal(objectOf(object)); };
        DeleteLocalRef = [](JNIEnv* environment, jobject reference) { threadOf(environment).deleteLocal(reference); };
        NewGlobalRef = [](JNIEnv*, jobject object) { return newGlobal(objectOf(object)); };
        DeleteGlobalRef = [](JNIEnv*, jobject reference) { deleteGlobal(reference); };
        // Compares the objects, since two references to one object have different addresses.
        IsSameObject = [](JNIEnv*, jobject one, jobject other) -> jboolean { return objectOf(one) == objectOf(other); };
        GetObjectRefType = [](JNIEnv*, jobject reference) {
            return reference ? reinterpret_cast<java::Reference*>(reference)->type : JNIInvalidRefType;
        };
    }

    void addExceptions() {
        Throw = [](JNIEnv* environment, jthrowable exception) -> jint {
            // This only marks the exception as pending; the native code runs on until it returns.
            // The thread keeps a copy, not the object given.
            ready(environment).pending = std::make_shared<Exception>(as<Exception>(exception));
            return JNI_OK;
        };
        ThrowNew = [](JNIEnv* environment, jclass type, const char* message) -> jint {
            ready(environment).throwNew(as<ClassObject>(type).name, message ? message : "");
            return JNI_OK;
        };
        ExceptionOccurred = [](JNIEnv* environment) {
            auto& thread = threadOf(environment);
            // Null when none waits, as `newLocal` gives null for null. The exception stays pending
            // until it is cleared.
            return static_cast<jthrowable>(thread.newLocal(thread.pending));
        };
        ExceptionCheck = [](JNIEnv* environment) -> jboolean { return threadOf(environment).pending != nullptr; };
        ExceptionClear = [](JNIEnv* environment) { threadOf(environment).pending = nullptr; };
        ExceptionDescribe = [](JNIEnv* environment) {
            if (auto& pending = threadOf(environment).pending) engine::logError("{}", pending->toString());
        };
        FatalError = [](JNIEnv*, const char* message) { throw std::logic_error(message); };
    }

    void addObjects() {
        NewObjectA = constructWithValues;
        NewObjectV = [](JNIEnv* environment, jclass type, jmethodID id, va_list list) {
            return constructWithValues(environment, type, id, listed(id, list).data());
        };
        NewObject = construct;
        AllocObject = allocate;
        GetArrayLength = lengthOf;
        NewObjectArray = [](JNIEnv* environment, jsize length, jclass type, jobject filler) {
            // For java/lang/String the signature is "[Ljava/lang/String;". All slots share the one
            // filler, or are null without it.
            auto signature = "[L" + as<ClassObject>(type).name + ";";
            auto array = std::make_shared<ObjectArray>(signature, std::vector<std::shared_ptr<Object>>(length, objectOf(filler)));
            return static_cast<jobjectArray>(ready(environment).newLocal(array));
        };
        GetObjectArrayElement = [](JNIEnv* environment, jobjectArray array, jsize index) -> jobject {
            auto& elements = as<ObjectArray>(array).elements;
            // Reading an element that is not null takes a new local reference, so a long loop has
            // to delete them or it meets the limit of 512.
            return checkRange(environment, elements.size(), index, 1) ? ready(environment).newLocal(elements[index]) : nullptr;
        };
        SetObjectArrayElement = [](JNIEnv* environment, jobjectArray array, jsize index, jobject value) {
            auto& elements = as<ObjectArray>(array).elements;
            if (checkRange(environment, elements.size(), index, 1)) elements[index] = objectOf(value);
        };
    }

    void addTyped() {
// Fills six slots for a type: calls on an object and on a class, each with "...", a list or an
// array of values. The receiver's type decides whether the call is static.
#define ADD_CALLS(Name, type)                               \
    Call##Name##Method = call<type, jobject>;               \
    Call##Name##MethodV = callWithList<type, jobject>;      \
    Call##Name##MethodA = callWithValues<type, jobject>;    \
    CallStatic##Name##Method = call<type, jclass>;          \
    CallStatic##Name##MethodV = callWithList<type, jclass>; \
    CallStatic##Name##MethodA = callWithValues<type, jclass>;
#define ADD_FIELDS(Name, type)                       \
    Get##Name##Field = getField<type, jobject>;      \
    Set##Name##Field = setField<type, jobject>;      \
    GetStatic##Name##Field = getField<type, jclass>; \
    SetStatic##Name##Field = setField<type, jclass>;
#define ADD_ARRAYS(Name, type)                                         \
    New##Name##Array = newArray<type, type##Array>;                    \
    Get##Name##ArrayElements = getElements<type, type##Array>;         \
    Release##Name##ArrayElements = releaseElements<type, type##Array>; \
    Get##Name##ArrayRegion = getRegion<type, type##Array>;             \
    Set##Name##ArrayRegion = setRegion<type, type##Array>;
#define ADD_PRIMITIVE(Name, type) ADD_CALLS(Name, type) ADD_FIELDS(Name, type) ADD_ARRAYS(Name, type)

        // Objects get no ADD_ARRAYS, because their arrays are read and written one element at a
        // time in `addObjects`. Void has only calls.
        ADD_PRIMITIVE(Boolean, jboolean)
        ADD_PRIMITIVE(Byte, jbyte)
        ADD_PRIMITIVE(Char, jchar)
        ADD_PRIMITIVE(Short, jshort)
        ADD_PRIMITIVE(Int, jint)
        ADD_PRIMITIVE(Long, jlong)
        ADD_PRIMITIVE(Float, jfloat)
        ADD_PRIMITIVE(Double, jdouble)
        ADD_CALLS(Object, jobject)
        ADD_FIELDS(Object, jobject)
        ADD_CALLS(Void, void)

#undef ADD_PRIMITIVE
#undef ADD_ARRAYS
#undef ADD_FIELDS
#undef ADD_CALLS
    }

    void addStrings() {
        NewString = [](JNIEnv* environment, const jchar* text, jsize length) {
            return static_cast<jstring>(
                ready(environment).newLocal(std::make_shared<String>(std::u16string(text, text + length))));
        };
        NewStringUTF = [](JNIEnv* environment, const char* text) {
            auto& thread = ready(environment);
            return static_cast<jstring>(text ? thread.newLocal(std::make_shared<String>(utf16OfModifiedUtf8(text))) : nullptr);
        };
        GetStringLength = [](JNIEnv*, jstring text) { return jsize(as<String>(text).text.size()); };
        // This counts bytes, not characters: "é" is one unit of UTF-16 but two bytes here.
        GetStringUTFLength = [](JNIEnv*, jstring text) { return jsize(modifiedUtf8Of(as<String>(text).text).size()); };
        GetStringChars = [](JNIEnv*, jstring text, jboolean* isCopy) {
            if (isCopy) *isCopy = JNI_TRUE;
            auto& units = as<String>(text).text;
            return const_cast<const jchar*>(
                copyOf(std::basic_string_view<jchar>(reinterpret_cast<const jchar*>(units.data()), units.size())));
        };
        GetStringUTFChars = [](JNIEnv*, jstring text, jboolean* isCopy) {
            if (isCopy) *isCopy = JNI_TRUE;
            return const_cast<const char*>(copyOf(std::string_view(modifiedUtf8Of(as<String>(text).text))));
        };
        ReleaseStringChars = [](JNIEnv*, jstring, const jchar* copy) { delete[] copy; };
        ReleaseStringUTFChars = [](JNIEnv*, jstring, const char* copy) { delete[] copy; };
        GetStringRegion = [](JNIEnv* environment, jstring text, jsize start, jsize length, jchar* buffer) {
            auto& units = as<String>(text).text;
            if (checkRange(environment, units.size(), start, length, "java/lang/StringIndexOutOfBoundsException")) {
                std::copy_n(units.begin() + start, length, buffer);
            }
        };
    }
};

}  // namespace

const JNINativeInterface& nativeInterface() {
    // Built at the first use and then shared by every `Environment`, which keeps its address.
    static const InterfaceTable table;
    return table;
}

}  // namespace java
