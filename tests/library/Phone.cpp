// What the test's app can't do in Java: the native half of `Phone.java`.

#include <dlfcn.h>
#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES2/gl2.h>
#include <jni.h>
#include <vector>

extern "C" {

// Gives Java a current GLES 2 context without a window, reads back its pixels, and calls native
// functions by symbol name. Pixels come from the context current on the calling thread, so
// makeContext has to run on that thread first.
JNIEXPORT jboolean Java_Phone_makeContext(JNIEnv*, jclass, jint width, jint height) {
    EGLDisplay display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
    eglInitialize(display, nullptr, nullptr);
    // A context that is still current is only marked for deletion here; it goes once
    // eglMakeCurrent below replaces it.
    if (EGLContext old = eglGetCurrentContext()) eglDestroyContext(display, old);

    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RED_SIZE, 8, EGL_STENCIL_SIZE, 8, EGL_NONE};
    const EGLint size[] = {EGL_WIDTH, width, EGL_HEIGHT, height, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 2, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint found = 0;
    eglChooseConfig(display, wanted, &config, 1, &found);
    EGLSurface surface = eglCreatePbufferSurface(display, config, size);
    return eglMakeCurrent(display, surface, surface, eglCreateContext(display, config, EGL_NO_CONTEXT, version));
}

JNIEXPORT jintArray Java_Phone_pixels(JNIEnv* java, jclass, jint width, jint height) {
    std::vector<jint> pixels(width * height);
    // Rows come bottom first, with bytes in the order R, G, B, A: on a little-endian machine
    // opaque red reads as 0xFF0000FF, not as Java's ARGB 0xFFFF0000.
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    jintArray result = java->NewIntArray(width * height);
    java->SetIntArrayRegion(result, 0, width * height, pixels.data());
    return result;
}

JNIEXPORT void Java_Phone_callWithZeros(JNIEnv* java, jclass type, jstring name) {
    const char* symbol = java->GetStringUTFChars(name, nullptr);
    // RTLD_NOLOAD finds the library only if the process has loaded it already.
    void* function = dlsym(dlopen("libtavrel.so", RTLD_NOW | RTLD_NOLOAD), symbol);
    java->ReleaseStringUTFChars(name, symbol);
    reinterpret_cast<void (*)(JNIEnv*, jclass, ...)>(function)(java, type, 0L, 0L, 0L, 0L, 0L, 0L, 0L, 0L, 0L, 0L, 0L, 0L);
}
}
