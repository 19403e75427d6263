#pragma once

#include "engine/scene/Scene.h"

/// Base of every popup and full view.
class PopupBaseView : public engine::Layer {};
