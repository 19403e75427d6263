/*
 * Reads sheets' property lists and keeps them by full path for the rest of the run. Lists given by
 * absolute path or lying under the writable path are read afresh each time, since they may change.
 */
#include "engine/draw/SheetList.h"

#include "engine/system/Files.h"
#include "engine/system/PropertyList.h"

namespace engine {

Dictionary* readSheetList(std::string_view path) {
    static auto& known = *new std::unordered_map<std::string, Ref<Dictionary>>;
    auto file = Files::shared().fullPath(path);
    bool mayChange = path.starts_with('/') || file.starts_with(Files::shared().getWritablePath());
    if (file.empty() || mayChange) return readPropertyList(path);
    auto& list = known[file];
    if (!list) list = readPropertyList(path);
    return list;
}

std::string pictureOfSheet(std::string_view path) { return directoryOf(path) + readSheetList(path)->text("texture"); }

}  // namespace engine
