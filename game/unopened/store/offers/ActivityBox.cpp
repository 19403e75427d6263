/*
 * Shows the best offer as a small sign. A script draws the sign if it is valid for the pack;
 * otherwise the layout gets a picture chosen by the pack's theme, with particles for some feasts.
 * Only the sign without a script runs the timer, which looks the pack up by its id each second,
 * renews the countdown and shows or hides the parent node.
 */
#include "game/unopened/store/offers/ActivityBox.h"

#include "game/base/text/TimeTexts.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/scripts/LuaController.h"
#include "game/store/GoldPacks.h"
#include "game/store/PackPanel.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

const char* pictureOf(std::string_view themeWord) {
    // A feast's own picture goes before the fixed ones, and any unknown word ends at the gift, so
    // there is a picture for every pack.
    if (auto* feast = feastPictureOf(themeWord)) return feast;
    if (themeWord == "1" || themeWord == PackTheme::FirstPurchase) return "ui_gold.png";
    return themeWord == "30" ? "book.png" : "gift0005.png";
}

void addFeastEffects(Node* holder, std::string_view themeWord) {
    struct Effect {
        std::string_view themeWord, series;
        int count;
        Vec2 place;
    };
    constexpr Effect effects[] = {{"thanksgiving", "UiFireBarbecue", 3, {0, -25}},
                                  {"winter", "Snowflake", 3, {}},
                                  {"lover", "Rose", 3, {}},
                                  {"chunjie", "Firecrackers", 6, {45, -18}},
                                  {"chunjie", "Firecrackers", 6, {-45, -18}}};
    for (auto& effect : effects) {
        // The search doesn't stop at the first match, since a theme may have several effects:
        // "chunjie" has firecrackers on both sides, at 45 and -45.
        if (effect.themeWord != themeWord) continue;
        auto* place = Node::create();
        place->setPosition(effect.place);
        addParticles(place, effect.series, effect.count);
        holder->addChild(place);
    }
}

}  // namespace

bool ActivityBox::init() {
    if (auto* pack = GoldPacks::bestOffer([](auto&) { return true; })) {
        bool isScripted = scripts().checkLuaValid(pack->popup_image, pack->md5, pack->type);
        // Giving up here makes create() return null, so whoever adds the sign must check for that.
        if (pack->type == PackType::Plain && !scripts().showNoramlIcon(pack->popup_image)) return false;
        if (isScripted) {
            scripts().createExchangeIcon(this, pack->toString());
            // Returns before the timer starts: no layout was loaded, so there is no time label for
            // it to write to.
            return true;
        }
        if (!setLayout("ActivityBox")) return false;
        m_packId = pack->id;
        showIcon(m_contentNode, pictureOf(pack->popup_image), 70);
        addFeastEffects(m_contentNode, pack->popup_image);
    }
    // Also reached without any offer; m_packId is then empty and no layout is loaded.
    everySecond(&ActivityBox::onTimer);
    return true;
}

void ActivityBox::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_contentNode, m_timeLabel)); }

void ActivityBox::onTimer() {
    auto* pack = GoldPacks::find(m_packId);
    // The parent is hidden and not the sign itself, so the sign must have been added to a node
    // before the first tick, and that node should hold nothing that has to stay visible.
    getParent()->setVisible(pack && !pack->bought && GoldPacks::isOnSale(*pack));
    // The test also guards the label, which is unbound when the sign was made without an offer.
    if (pack) m_timeLabel->setString(CC_SECTOA(GoldPacks::secondsLeft(*pack)));
}
