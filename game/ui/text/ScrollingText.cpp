#include "game/ui/text/ScrollingText.h"

#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

void showScrollingText(Node* place, std::string_view text) {
    auto* label = Label::create(text, 22);
    label->setColor(inkColor);
    label->setMaxLineWidth(place->getContentSize().width);
    label->setAnchorPoint({});
    ListRows rows;
    rows.addNode(label, label->getContentSize().height);
    ListView::create(place)->show(std::move(rows));
}
