/*
 * Loads a layout with neither parent nor owner; the caller puts the root into a tree.
 */
#include "game/ui/layout/Layouts.h"

#include "game/ui/layout/CCBLoadFile.h"

engine::Node* CCCommonUtils::createNode(std::string_view fileName) { return CCBLoadFile(fileName); }
