/*
 * Turns the help table into a list of headings and paragraphs, some followed by a picture in a row
 * of its own. The rows are gathered in the table's order and shown at once; an item of another
 * level than these two is left out.
 */
#include "game/unopened/settings/options/HowToPlayView.h"

#include "game/base/LocalController.h"
#include "game/texts/lord/Community.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

constexpr int firstItem = 9300, heading = 1, paragraph = 2;

Node* pictureOf(const std::string& name, Vec2 middle, float size) {
    auto* holder = Node::create();
    holder->setPosition(middle);
    showIcon(holder, name + ".png", size);
    return holder;
}

}  // namespace

bool HowToPlayView::init() {
    if (!setLayout("TIPS_how_to_play")) return false;
    setTitleName(textFor(Text::howToPlay));

    ListRows rows;
    auto* help = groupFor("howtoPlay");
    for (int row = 0, lastHeading = -1; row < int(help->size()); ++row) {
        // The ids must run on without a gap from the first: row 2 is item 9302.
        auto* item = help->dictionary(firstItem + row);
        if (item->integer("level") == heading) {
            lastHeading = row;
            rows.add<TextRow>(textFor(item->text("content")), TextRow::Heading);
        } else if (item->integer("level") == paragraph) {
            // The stripes start anew under each heading: after a heading in row 4, row 5 is plain
            // and row 6 striped. Starting lastHeading at -1 makes a paragraph in row 0 plain too.
            rows.add<TextRow>(textFor(item->text("content")), (row - lastHeading) % 2 ? TextRow::Plain : TextRow::Striped);
            // The picture's middle is at 60, half the height of its row of 120.
            if (auto image = item->text("image"); !image.empty())
                rows.addNode(pictureOf(image, {m_list->getContentSize().width / 2, 60}, 100), 120);
        }
    }
    ListView::create(m_list)->show(std::move(rows));
    return true;
}

void HowToPlayView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_list));
    layout.handler("onCloseClick", this, &HowToPlayView::onCloseClick);
}
