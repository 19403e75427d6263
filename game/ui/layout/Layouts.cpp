#include "game/ui/layout/Layouts.h"

#include "engine/layout/Layout.h"
#include "game/common/Display.h"

using namespace engine;

Node* CCCommonUtils::createNode(std::string_view fileName) {
    if (getIsUseHD()) {
        size_t dot = fileName.rfind('.');
        std::string large(fileName.substr(0, dot));
        if (dot != fileName.npos && fileName.substr(dot) == ".csb") large += "_HD.csb";
        if (layoutExists(large)) return loadLayout(large).root;
    }
    return loadLayout(fileName).root;
}
