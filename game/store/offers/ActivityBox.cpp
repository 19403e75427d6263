/*
 * Shows the best current offer as an icon with a countdown. init settles the form once: a script
 * may draw the icon, and otherwise the layout is filled with a picture. From then on onTimer looks
 * the pack up by id each second, to update the time and to hide the icon when the offer is over.
 */
#include "game/store/offers/ActivityBox.h"

#include "game/base/text/TimeTexts.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/scripts/LuaController.h"
#include "game/store/GoldPacks.h"
#include "game/store/PackPanel.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

bool ActivityBox::init() {
    auto* scripts = LuaController::getInstance();
    if (auto* pack = GoldPacks::bestOffer([](auto&) { return true; })) {
        bool isScripted = scripts->checkLuaValid(pack->popup_image, pack->md5, pack->type);
        if (pack->type == PackType::Plain && !scripts->showNoramlIcon(pack->popup_image)) return false;
        // A scripted icon is left wholly to the script: neither the layout nor the timer below is
        // set up for it.
        if (isScripted) {
            scripts->createExchangeIcon(this, pack->toString());
            return true;
        }
        if (!setLayout("ActivityBox")) return false;
        m_packId = pack->id;
        auto* feast = feastPictureOf(pack->popup_image);
        // Without a feast picture the common gift is shown, and the sparks are left out too.
        showIcon(m_contentNode, feast ? feast : "gift0005.png", 70);
        if (feast) m_contentNode->addChild(ParticleController::createParticle("lingzhu_044"));
    }
    everySecond(&ActivityBox::onTimer);
    return true;
}

void ActivityBox::bindLayout(LayoutBinder& layout) {
    layout.member("m_contentNode", m_contentNode);
    layout.member("m_timeLabel", m_timeLabel);
}

void ActivityBox::onTimer() {
    auto* pack = GoldPacks::find(m_packId);
    // Visibility is set on the parent, so whatever else hangs there vanishes along with the icon.
    getParent()->setVisible(pack && !pack->bought && GoldPacks::isOnSale(*pack));
    if (pack) m_timeLabel->setString(CC_SECTOA(GoldPacks::secondsLeft(*pack)));
}
