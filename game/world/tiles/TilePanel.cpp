/*
 * Ties numbered buttons and their states to one tile, which is looked up afresh in the world at
 * each use. Calls with a number that no button has do nothing, or return null, `None` or 0.
 */
#include "game/world/tiles/TilePanel.h"

#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/navigation/AddFavorite.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

WorldCityInfo& TilePanel::tile() {
    // The same index exists in other kingdoms, so a record from another server is not this tile
    // and the panel's own copy is used.
    auto* stored = world().findTile(m_tile.cityIndex);
    return stored && stored->serverId == m_tile.serverId ? *stored : m_tile;
}

ControlButton* TilePanel::getButton(int number) const {
    return number >= 1 && number <= getButtonCount() ? m_buttons[size_t(number - 1)].control.get() : nullptr;
}

ControlButton* TilePanel::getButtonByState(TileButtonState state) const {
    auto found = std::ranges::find(m_buttons, state, &Button::state);
    return found == m_buttons.end() ? nullptr : found->control.get();
}

TileButtonState TilePanel::getButtonState(int number) const {
    return getButton(number) ? m_buttons[size_t(number - 1)].state : TileButtonState::None;
}

void TilePanel::setButtonState(int number, TileButtonState state) {
    if (getButton(number)) m_buttons[size_t(number - 1)].state = state;
}

int TilePanel::numberOf(const Object* button) const {
    for (int number = 1; number <= getButtonCount(); ++number)
        if (getButton(number) == button) return number;
    // No button has the number 0, so a lookup of the state by an unknown sender ends in `None`.
    return 0;
}

void TilePanel::bindButton(int number, Control::Handler handler) {
    auto* button = getButton(number);
    if (!button) return;
    // Without this a button that is bound again would run its old handler as well.
    button->removeHandlers(this);
    button->addHandler(ControlEvent::TouchUpInside, this, std::move(handler));
}

PopupBaseView* TilePanel::getFavoriteView() {
    int index = tile().getMainIndex();  // one bookmark for all the tiles of a large object
    // The name comes from the main tile's record, or from the panel's tile where the world has
    // none.
    auto* whole = world().findTile(index);
    return AddFavorite::create(index, nameOfPlace(whole ? *whole : tile()), FavoriteType::Favourite);
}

void TilePanel::keyPressedBtnFavorite() {
    if (WorldMapView::instance()) {
        playSoundEffect("currency");
        openPopup(getFavoriteView());
    }
    closeThis();
}
