#include "engine/video/Codecs.h"
#include "engine/Log.h"
#include <cstdlib>
#include <dlfcn.h>

static void* Open(const char* library) {
    void* opened = dlopen(library, RTLD_LAZY);
    if (opened) return opened;
    LogError("videos need ", library, ", which ./play installs: ", dlerror());
    std::_Exit(1); // exit() would wait for the thread that reads the video, which may be this one
}

template <class Function> static void Find(Function& found, const char* name, void* files, void* scaling) {
    void* address = dlsym(files, name); // searches the libraries that it needs, too
    found = reinterpret_cast<Function>(address ? address : dlsym(scaling, name));
}

static Codecs OpenCodecs() {
    void* files = Open("libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR));
    void* scaling = Open("libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR));
    Codecs all;
#define FIND(name) Find(all.name, #name, files, scaling);
    CODEC_FUNCTIONS(FIND)
#undef FIND
    return all;
}

const Codecs& Av() {
    static const Codecs all = OpenCodecs();
    return all;
}
