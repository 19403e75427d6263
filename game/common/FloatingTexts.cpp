/*
 * Only reports the call to notBuilt; the arguments go unused.
 */
#include "game/common/FloatingTexts.h"

#include "game/app/NotBuilt.h"

void CCCommonUtils::flyTextOnParent(std::string_view, engine::Node*, engine::Vec2, engine::Color3) { notBuilt("let a text rise and fade"); }
