#pragma once

#include "engine/scene/Node.h"

#include <memory>
#include <string_view>

/// The Java part's view of a web page, over a place on the screen for as long as this lives.
class CCWebViewImpl {
public:
    /// The upper left corner and the size, in the design's units.
    CCWebViewImpl(engine::Vec2 corner, engine::Size size);
    ~CCWebViewImpl();
    CCWebViewImpl(const CCWebViewImpl&) = delete;

    void open(std::string_view url);
};

/// Shows a web page, or one that came with the app, in a part of the screen. Hiding the node leaves the page visible.
class CCWebView : public engine::Node {
public:
    static CCWebView* create(engine::Vec2 position, engine::Size size, engine::Node* parent);

    void loadUrl(std::string_view url) { m_page->open(url); }
    void loadFile(std::string_view file);

private:
    std::unique_ptr<CCWebViewImpl> m_page;
};
