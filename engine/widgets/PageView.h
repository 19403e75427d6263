#pragma once

#include "engine/widgets/ScrollView.h"

#include <functional>
#include <vector>

namespace engine {

/// Pages as large as the view, side by side, or one below the other when the direction is vertical. Lifting the finger lets
/// one page come to rest in the view.
class PageView : public ScrollView {
public:
    using PageHandler = std::function<void(PageView* view, int page)>;

    static PageView* create(Size viewSize);
    PageView();

    void addPage(Node* page) { insertPage(page, getPageCount()); }
    void insertPage(Node* page, int index);
    void removeAllPages();
    Node* getPage(int index) const;
    int getPageCount() const { return int(m_pages.size()); }

    /// The page in the view, or the one it is turning to.
    int getCurrentPage() const { return m_current; }
    /// Turns to a page, held within those there are.
    void setCurrentPage(int index, bool animated = false);
    /// Sets what is called once another page has come to rest in the view, whoever turned to it.
    void setPageHandler(PageHandler handler) { m_handler = std::move(handler); }

    void setDirection(ScrollDirection direction) override;
    void setContentSize(Size size) override;

protected:
    void onReleased(Vec2 speed) override;
    void onRest() override;

private:
    bool isVertical() const { return getDirection() == ScrollDirection::Vertical; }
    Vec2 offsetOf(int index) const;
    void arrange();

    std::vector<Ref<Node>> m_pages;
    int m_current = 0;
    int m_told = 0;  // the page that the handler knows of
    PageHandler m_handler;
};

}  // namespace engine
