#pragma once

#include "engine/draw/Texture.h"
#include "engine/widgets/Widget.h"

#include <string_view>

/// The bar along the top of a full view: title, picture and the button that leads back.
namespace ReturnTitleUI {

/// An empty title or a null picture leaves what the layout shows. The handler hears of every step of a touch on the button.
engine::Node* create(std::string_view title, engine::Texture* picture, engine::Widget::TouchHandler onBack);
/// Returns null: there is no bar without a picture.
inline engine::Node* create(std::string_view, engine::Widget::TouchHandler) { return nullptr; }

}  // namespace ReturnTitleUI
