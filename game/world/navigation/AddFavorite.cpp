/*
 * Lets the player name a bookmark, choose one of three kinds and save it, or share the place
 * instead. init fills the popup from its arguments; the kind then follows the taps on the icons,
 * while the typed name is read when OK is pressed. The coordinates are not stored but worked out
 * from the index and the kingdom.
 */
#include "game/world/navigation/AddFavorite.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/navigation/BookmarkRules.h"
#include "game/world/WorldController.h"

using namespace engine;

bool AddFavorite::init(int index, const std::string& name, int kind, int kingdom) {
    // The index and the kingdom have to be set before place() is called below.
    m_index = index;
    m_name = name;
    m_kingdom = kingdom;
    if (!setLayout("addFavorite")) return false;
    auto [x, y] = place();
    m_location->setString(textFor(Text::placeCoordinates, std::to_string(int(x)), std::to_string(int(y))));
    m_nameBox->setText(name);
    m_nameBox->setDelegate(this);
    m_nameBox->setStartsAnew(true);
    m_nameBox->setReturnButton(m_btnOk);
    // The kinds serve as indices into m_icons, so they have to stay within its three places.
    for (int each = FavoriteType::Favourite; each <= FavoriteType::Enemy; ++each) {
        onTap(m_icons[size_t(each)], [this, each] {
            playSoundEffect("currency");
            select(each);
        });
    }
    // A kind outside the three is moved to the nearest one, since select() indexes m_icons without
    // a check.
    select(std::clamp<int>(kind, FavoriteType::Favourite, FavoriteType::Enemy));
    closeOnTapOutside(m_bg);
    return true;
}

void AddFavorite::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_location, m_selectSprite, m_btnOk));
    layout.member("m_editTitleNode", m_nameBox);
    layout.member("m_icon1", m_icons[0]);
    layout.member("m_icon2", m_icons[1]);
    layout.member("m_icon3", m_icons[2]);
    layout.handler("keyPressedBtnOk", this, &AddFavorite::keyPressedBtnOk);
    layout.handler("Btnaddfenxiang", this, &AddFavorite::onShareClick);
    layout.handler("Btnshoucangno", this, &AddFavorite::closeWithSound);
}

// Kingdom 0 is resolved at each call, so it follows the map.
int AddFavorite::kingdom() const { return m_kingdom != 0 ? m_kingdom : shownKingdom(); }
Vec2 AddFavorite::place() const { return world().getPointIn(kingdom(), m_index); }

void AddFavorite::select(int kind) {
    m_kind = kind;
    // Just x is changed; the mark keeps the height that the layout gave it.
    m_selectSprite->setPositionX(m_icons[size_t(kind)]->getPositionX());
}

/// Limits the name once the player begins to type: the one that is offered may be longer.
void AddFavorite::editBoxBegan(EditBox* box) {
    constexpr int longestName = 14;
    box->setMaxLength(longestName);
}

// Undoes the limit of editBoxBegan.
void AddFavorite::editBoxReturned(EditBox* box) { box->setMaxLength(0); }

void AddFavorite::keyPressedBtnOk() {
    playSoundEffect("determine");
    // If the text is empty or checkIsHaveEnter objects to it, m_name keeps its former value.
    if (auto typed = m_nameBox->getText(); !typed.empty() && !state().checkIsHaveEnter(typed)) m_name = typed;
    Waiting waiting;
    // The popup closes through the callback, not at once. The kingdom is passed on as it was
    // given, 0 included.
    Bookmarks::addFavorite(m_name, m_index, m_kind, m_kingdom, Callback::create(this, &AddFavorite::closeSelf));
}

void AddFavorite::onShareClick() { shareWithAlliance(place(), kingdom()); }
