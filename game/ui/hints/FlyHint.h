#pragma once

#include "engine/layout/Layout.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>
#include <vector>

/// What a hint shows: an icon, a title and a text.
class FlyHintCell : public engine::Node, public engine::LayoutOwner {
public:
    static FlyHintCell* create(std::string_view icon, std::string_view title, std::string_view text, bool placeholder);
    bool init(std::string_view icon, std::string_view title, std::string_view text, bool placeholder);

    void setFontSize(int size) { m_contentText->setFontSize(float(size)); }
    int getLineCount() const { return m_contentText->getLineCount(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showIcon(std::string_view icon, bool placeholder);

    CCSafeObject<engine::Label> m_titleText, m_contentText;
    CCSafeObject<engine::Node> m_textNode, m_picContainer, m_flyHeadSpr;
};

/// A banner that tells the player something in passing. `HintQueue` shows one at a time.
///
/// When icon, title and text all have parts between semicolons, each part becomes a row, and the rows slide in one by one.
class FlyHint : public engine::Node {
public:
    /// Also shows the hint, as soon as its turn comes. Null when the Java chat shows it, for so many `seconds`, or the same one
    /// waits already. It stands `offset` above the last touch unless it is moved. An icon is a picture or the number of a lottery
    /// prize; a missing picture may get a placeholder.
    static FlyHint* create(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                           bool placeholder);
    bool init(std::string_view icon, std::string_view title, std::string_view text, float offset, bool placeholder);

    /// Marks the hint as news of a mail: these stay when other hints are cleared away by `News::hintsMustGo`, and make room.
    void setMailId(std::string_view id);
    /// Makes the hint news: hints that answer what the player has done are shown before it. While it waits, newer news of the
    /// same subject replace it, if the subject has an id.
    void setNews(std::string_view subject = {});
    bool isNews() const { return m_isNews; }
    const std::string& getSubject() const { return m_subject; }
    void setFontSize(int size);
    /// Rows have their place below the window's upper edge.
    bool hasRows() const { return m_isSeries; }

    /// Puts the banner at a share of the window's height, or above the dialog that is open.
    void standAt(float height);
    /// Puts the banner where it covers no dialog.
    void standOnTop();

    /// Puts the hint on the screen. As soon as it has left, in whatever way, the next hint of the queue is shown.
    virtual void show();
    /// Ends a hint that only lingers: a single one stays a second longer than it must, until another comes.
    void makeWay();
    void removeSelf();
    bool hasLeft() const { return m_hasLeft; }

    std::string text;

protected:
    void onEnter() override;
    void onExit() override;

private:
    bool addRows(std::string_view icons, std::string_view titles, std::string_view texts);
    bool addRow(FlyHintCell* row, engine::Vec2 place);
    void uncoverDialog();
    void slideRowsIn();
    void linger();
    void removeAllSelf();

    std::vector<CCSafeObject<FlyHintCell>> m_rows;
    bool m_isSeries = false, m_isNews = false;
    bool m_hasLeft = false, m_lingers = false;
    std::string m_mailId, m_subject;
};
