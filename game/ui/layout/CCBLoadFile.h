#pragma once

#include "engine/layout/Layout.h"

#include <string_view>

/// Loads the layout "ccbi/NAME.ccbi" for its owner and puts it into a parent; for a screen both are the screen itself:
///
///     return CCBLoadFile("CityDefenseView", this, this) != nullptr;
///
/// The owner learns of members, handlers and timelines. Without a parent the tree belongs to the frame. Null when there is no
/// such layout. A name with an ending, as "roomBuild.csb", is a path. A tablet is shown "NAME_HD" where there is one. The root's
/// shares, such as 50%, are of `room`, or of the window when none is given.
engine::Node* CCBLoadFile(std::string_view name, engine::Node* parent = nullptr, engine::LayoutOwner* owner = nullptr,
                          engine::Size room = {});
