/*
 * Places a web page of the Java part over the area of a node. The node's position is turned into
 * screen pixels once, on creation, so moving the node later does not move the page.
 */
#include "game/unopened/base/java/CCWebView.h"

#include "engine/system/Screen.h"
#include "game/base/java/AppActivity.h"
#include "game/base/java/JavaCall.h"
#include "game/base/WindowSize.h"

using namespace engine;

namespace {

template <class... Arguments>
void callActivity(const char* method, const Arguments&... arguments) {
    // Without an activity the call is dropped silently.
    if (auto activity = callJava<AppActivity>("org/jor/Qo/Qo", "getInstance")) activity->call(method, arguments...);
}

}  // namespace

CCWebViewImpl::CCWebViewImpl(Vec2 corner, Size size) {
    Size screen = Screen::shared().pixels, design = windowSize();
    if (screen.width <= 0) return;
    float scale = screen.width / design.width;
    // Java counts y from the top, the design from the bottom. With a scale of 2 and a screen 2000
    // pixels high, the corner (20, 900) becomes x = 40 and y = 2000 - 1800 = 200.
    callActivity("displayWebView", int(corner.x * scale), int(screen.height - corner.y * scale), int(size.width * scale),
                 int(size.height * scale));
}

CCWebViewImpl::~CCWebViewImpl() { callActivity("removeWebView"); }

void CCWebViewImpl::open(std::string_view url) { callActivity("updateURL", url); }

CCWebView* CCWebView::create(Vec2 position, Size size, Node* parent) {
    auto* view = make<CCWebView>();
    parent->addChild(view);
    view->setPosition(position);
    view->setContentSize(size);
    // The node must already have its parent and position, or toWorld would give the wrong corner.
    // As y grows upwards, the upper left corner lies at the node's full height.
    view->m_page = std::make_unique<CCWebViewImpl>(view->toWorld({0, size.height}), size);
    return view;
}

void CCWebView::loadFile(std::string_view file) { loadUrl("file:///android_asset/" + std::string(file)); }
