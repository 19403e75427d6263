/*
 * Shows the player's bookmarks in tabs by kind, and lets him visit, share, edit or delete each.
 * The stored bookmarks belong to world(); rows hold copies, and refresh() builds them anew from
 * listBookmarks after a change, a deletion or a change of tab. On opening, fill() either shows
 * what is there or asks for it, and News::bookmarksCame then leads to onBookmarks.
 */
#include "game/world/navigation/FavoriteList.h"

#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/navigation/AddFavorite.h"
#include "game/world/navigation/BookmarkRules.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

const char* iconOf(int kind) {
    // Kinds other than Friend and Enemy share the favourites' icon.
    if (kind == FavoriteType::Friend) return "world_friend_icon.png";
    return kind == FavoriteType::Enemy ? "world_enemy_icon.png" : "world_favo_1.png";
}

class FavoriteListCell : public ListRow {
public:
    // While the constructor runs, virtual calls go no further than this class, so its own
    // bindLayout is the one that setLayout can reach.
    FavoriteListCell() { setLayout("FavoriteCell"); }

    void setData(const FavoriteTile& bookmark, FavoriteList* list) {
        // Copied, since refresh() passes a temporary list.
        m_bookmark = bookmark;
        m_list = list;
        // Battlefields go by one common name instead of their number.
        auto kingdom = isFightKingdom(bookmark.kingdom) ? textFor(Text::kingdomWarBattlefield) : std::to_string(bookmark.kingdom);
        m_position->setString(textFor(Text::bookmarkCoordinates, kingdom, std::to_string(int(bookmark.point.x)),
                                      std::to_string(int(bookmark.point.y))));
        showFitted(m_name, bookmark.name);
        showIcon(m_icon, iconOf(bookmark.type), 72);
        m_newMark->setVisible(bookmark.isNew);
    }

    void onTapped() override {
        playSoundEffect("currency");
        // A bookmark without a kingdom gives no more than the sound.
        if (m_bookmark.kingdom != 0) openWorldTile(m_bookmark.index, m_bookmark.kingdom);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_icon, m_position, m_name));
        layout.member("shoucang_xin_icon", m_newMark);
        layout.handler("onShareClick", this, &FavoriteListCell::onShareClick);
        layout.handler("onEditClick", this, &FavoriteListCell::onEditClick);
        layout.handler("onDeleteClick", this, &FavoriteListCell::onDeleteClick);
    }

    void onShareClick() { shareWithAlliance(m_bookmark.point, m_bookmark.kingdom); }

    void onEditClick() {
        playSoundEffect("currency");
        openPopup(AddFavorite::create(m_bookmark.index, m_bookmark.name, m_bookmark.type, m_bookmark.kingdom));
    }

    void onDeleteClick() {
        playSoundEffect("cancel");
        // Left to the list, which can ask first and renew all rows afterwards.
        m_list->askToDelete(m_bookmark.index, m_bookmark.kingdom);
    }

    FavoriteTile m_bookmark;
    // Not owned; null until setData is called.
    FavoriteList* m_list = nullptr;
    CCSafeObject<Node> m_icon, m_newMark;
    CCSafeObject<Label> m_position, m_name;
};

}  // namespace

bool FavoriteList::init() {
    if (!setLayout("FavoriteList")) return false;
    setTitleName(textFor(Text::bookmarkList));
    // Comes after setLayout, which provides m_subNode, and before fillBy, as filling needs both
    // the list and the marked tab.
    m_list = ListView::create(m_subNode);
    m_tabs.bind(this, m_buttons, &FavoriteList::onClickButtonTab);
    m_tabs.mark(0);
    // An added bookmark merely redraws the rows, while the arrival of the whole list also allows
    // the note for an empty one.
    observe(News::bookmarkAdded, &FavoriteList::refresh);
    observe(News::bookmarksCame, &FavoriteList::onBookmarks);
    fillBy(&FavoriteList::fill);
    return true;
}

void FavoriteList::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_subNode, m_noFavoTxt));
    // The layout counts its buttons from 1: tab 0 is m_button1.
    for (size_t tab = 0; tab < m_buttons.size(); ++tab) layout.member(fmt::format("m_button{}", tab + 1), m_buttons[tab]);
}

void FavoriteList::fill() {
    // Bookmarks already in memory are shown without asking again. A player who has none asks each
    // time.
    if (!world().favorites.empty()) return onBookmarks();
    Waiting waiting(m_subNode);
    world().initFavoriteInfo();
}

/// Shows the bookmarks. Only once they have come does an empty list say that there are none.
void FavoriteList::onBookmarks() {
    m_list->setEmptyNote(m_noFavoTxt);
    refresh();
}

void FavoriteList::onExit() {
    // Cleared on leaving rather than on showing, so that new bookmarks keep their mark and their
    // place at the top while the list is open, even when it is redrawn.
    for (auto& [key, bookmark] : world().favorites) bookmark.isNew = false;
    // The list may close when there is no HUD to update.
    if (state().isHudCreated) hud().setFavoriteIconVisible(false);
}

void FavoriteList::onClickButtonTab(int) {
    playSoundEffect("currency");
    refresh();
    m_list->scrollToStart();
}

// The tab is added to FavoriteType::All, so tab 0 shows everything and the other buttons must
// stand in the order of the kinds.
void FavoriteList::refresh() { m_list->show<FavoriteListCell>(listBookmarks(FavoriteType::All + m_tabs.selected()), this); }

void FavoriteList::askToDelete(int index, int kingdom) {
    // The index and the kingdom are captured by value because the answer comes after this call has
    // returned. The rows are renewed once the server has replied, not when the player agrees.
    YesNoDialog::show(textFor(Text::askToDeleteBookmark), Callback::create(this, [=, this](Object*) {
                          sendAndWait(new WorldDelFavoriteCommand(index, kingdom), this, &FavoriteList::refresh);
                      }));
}
