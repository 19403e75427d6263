/*
 * Selects and sorts bookmarks for display, and posts a place to the alliance's chat. listBookmarks
 * returns copies, so callers may keep them whatever happens to the stored ones. Sharing is held
 * back by one time in state(), common to all places it is called from.
 */
#include "game/world/navigation/BookmarkRules.h"

#include "game/base/LocalController.h"
#include "game/chat/ChatCommands.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/PlaceTexts.h"
#include "game/world/WorldController.h"

using namespace engine;

std::vector<FavoriteTile> listBookmarks(int kind) {
    int home = player().selfServerId;
    std::vector<FavoriteTile> listed;
    for (auto& [key, bookmark] : world().favorites) {
        bool isOutOfReach = isFightKingdom(bookmark.kingdom) && isOrdinaryKingdom(home);
        if (!isOutOfReach && (kind == FavoriteType::All || kind == bookmark.type)) listed.push_back(bookmark);
    }
    std::ranges::stable_sort(listed, {}, [home](const FavoriteTile& bookmark) {
        // Pairs compare by group first, then by time. The time is negated to put the latest first:
        // 200 becomes -200 and precedes -100. A new bookmark is in group 0 whatever its kingdom.
        return std::pair(bookmark.isNew ? 0 : bookmark.kingdom == home ? 1 : 2, -bookmark.createTime);
    });
    return listed;
}

/// Shares a place with the alliance. After a refusal the player may try again at once.
void shareWithAlliance(Vec2 tile, int kingdom) {
    playSoundEffect("currency");
    auto now = double(gameTime());
    // A reference, so that the assignment further down reaches state().
    double& nextAllowed = state().lastShareTime;
    if (now <= nextAllowed)
        return CCCommonUtils::flyWarning(textFor(Text::sharePlaceAgainIn, std::to_string(std::max(int(nextAllowed - now), 1))));

    auto position = withKingdom(fmt::format("{}:{}", int(tile.x), int(tile.y)), kingdom, nativeKingdom());
    auto line = ChatLine::ofGame(ChatPost::Place, Text::lookAtPlace, position);
    auto* command = new CountryChatCommand(ChatChannel::Alliance, line);
    command->setFailCallback(Callback::create(nullptr, [](Object*) { state().lastShareTime = 0; }));
    sendAndThen(command, [](Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::placeSharedWithAlliance)); });
    // The wait runs from the sending, not from the answer, so a second tap in between is refused.
    nextAllowed = now + double(state().delayShareTime);
    if (!player().isInAlliance()) CCCommonUtils::flyWarning(textFor(Text::sharingPlacesNeedsAlliance));
}
