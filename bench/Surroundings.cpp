/*
 * Finds the assets from the program's own path, whatever the working directory: build/bin/program
 * reads build/assets. The writable folder is deleted and made anew, so that files of an earlier
 * run don't carry over.
 */
#include "bench/Surroundings.h"

#include "engine/base/Log.h"
#include "engine/system/Files.h"

#include <filesystem>

void bench::arrangeSurroundings() {
    namespace files = std::filesystem;
    engine::setLogLevel(engine::LogLevel::Error);
    engine::Files::shared().setSearchPaths({files::canonical("/proc/self/exe").parent_path().parent_path() / "assets"});
    auto folder = files::temp_directory_path() / "tavrel-benchmarks";
    files::remove_all(folder);
    files::create_directories(folder);
    engine::Files::shared().setWritablePath(folder.string());
}
