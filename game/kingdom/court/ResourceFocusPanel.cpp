/*
 * Lets the king mark one of four resources and proclaim it once his waiting time is over. A tap on
 * a resource, new data and the clock all lead to checkResTime, which alone decides the button's
 * title and state. After a success the player is taken to his own city, where the effect is
 * played.
 */
#include "game/kingdom/court/ResourceFocusPanel.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

ResourceFocusPanel::ResourceFocusPanel() {
    setLayout("KingdomResourceFocus");
    // The buttons must stand in the order of Resource, since a button's index is used as the
    // resource's number.
    m_choice.bind(this, {m_woodBtn, m_stoneBtn, m_ironBtn, m_foodBtn}, [this](int) { checkResTime(); });
    everySecond(&ResourceFocusPanel::checkResTime);
}

void ResourceFocusPanel::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_woodBtn, m_stoneBtn, m_ironBtn, m_foodBtn, m_modifyBtn));
    layout.handler("onModifyResClick", this, &ResourceFocusPanel::onModifyResClick);
}

void ResourceFocusPanel::setData(int resource, double freeAt) {
    m_freeAt = freeAt;
    // Any other number, such as -1, leaves the mark as it was.
    if (resource >= Resource::Wood && resource <= Resource::Food) m_choice.mark(resource);
    checkResTime();
}

void ResourceFocusPanel::checkResTime() {
    // The cast drops fractions, so half a second left already counts as over. With 90 seconds left
    // the button shows that time and is grey; at 0 it shows its usual title, but still needs a
    // marked resource.
    auto seconds = int64_t(secondsUntil(m_freeAt));
    CCCommonUtils::setButtonTitle(m_modifyBtn, seconds > 0 ? CC_SECTOA(seconds) : textFor(Text::proclaimResource));
    m_modifyBtn->setEnabled(seconds <= 0 && m_choice.selected() >= 0);
}

void ResourceFocusPanel::onModifyResClick() {
    if (tellIfInCrossFight()) return;
    sendAndWait(KingdomExecCommand::favourResource(m_choice.selected()), this, &ResourceFocusPanel::modifyOutputResSuccess);
}

void ResourceFocusPanel::modifyOutputResSuccess() {
    if (!isRunning()) return;  // the king has gone on to something else
    int city = world().getOwnCityIndex();
    auto* map = WorldMapView::instance();
    // The map is looked up before the journey. Without one the city is noted in world() first;
    // with one the effect is started directly after the move.
    if (!map) world().freshResourceIndex = city;
    goToWorldTile(city);
    if (map) map->effects().playFreshResAni(city);
}
