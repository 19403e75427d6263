/*
 * Shows one stretchable picture that fills the widget. Until a size is given through
 * `setContentSize`, each new frame brings its own; after that, frames are stretched to the given
 * size.
 */
#include "engine/widgets/ImageView.h"

#include "engine/base/Log.h"

namespace engine {

ImageView* ImageView::create(std::string_view name) {
    auto* view = make<ImageView>();
    view->setPicture(name);
    return view;
}

ImageView* ImageView::create(SpriteFrame* frame) {
    auto* view = make<ImageView>();
    view->setFrame(frame);
    return view;
}

ImageView::ImageView() : m_picture(NineSlice::create(nullptr, {})) {
    setCascading(true);
    m_picture->setAnchorPoint({});
    addChild(m_picture);
}

void ImageView::setPicture(std::string_view name) {
    // An unknown name leaves the former picture in place.
    if (auto* frame = SpriteFrame::find(name)) setFrame(frame);
    else logWarning("no picture {}", name);
}

void ImageView::setFrame(SpriteFrame* frame) {
    m_picture->setFrame(frame);
    // Calls `resize`, because `setContentSize` would mark the frame's size as given and later
    // frames could not change it.
    if (frame && !m_sizeGiven) resize(frame->sourceSize);
}

void ImageView::setContentSize(Size size) {
    m_sizeGiven = true;
    resize(size);
}

void ImageView::resize(Size size) {
    Widget::setContentSize(size);
    m_picture->setContentSize(size);
}

}  // namespace engine
