/*
 * Shows a frame with a tick whose visibility is itself the selected state; no second flag has to
 * be kept in step. Changes through `setSelect`, by touch or by code, are posted as news.
 */
#include "game/ui/controls/CheckBoxZem.h"

#include "game/base/News.h"
#include "game/ui/News.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

CheckBoxZem* CheckBoxZem::create(bool selected, std::string_view frameName) {
    auto* box = make<CheckBoxZem>();
    box->m_frame->setFrame(CCLoadSprite::loadResource(frameName));
    // Set directly rather than through `setSelect`, so a new box posts nothing.
    box->m_tick->setVisible(selected);
    box->setContentSize(box->m_frame->getContentSize());
    return box;
}

CheckBoxZem::CheckBoxZem() : m_frame(NineSlice::create()), m_tick(CCLoadSprite::createSprite("green_yes.png")) {
    addChild(m_frame);
    addChild(m_tick);
    m_tick->setVisible(false);
    setTakesQuickTaps(true);
}

void CheckBoxZem::setContentSize(Size size) {
    // The frame is stretched to the size, while the tick keeps its own and is only centred.
    Control::setContentSize(size);
    m_frame->setContentSize(size);
    for (Node* part : {static_cast<Node*>(m_frame), static_cast<Node*>(m_tick)})
        part->setPosition(size.width / 2, size.height / 2);
}

// Posts even if the state was the same before, so a listener that calls this again must guard
// against a loop.
void CheckBoxZem::setSelect(bool selected) {
    m_tick->setVisible(selected);
    post(selected ? News::boxTicked : News::boxUnticked, this);
}

void CheckBoxZem::onTouch(TouchEvent event, Touch* touch) {
    Control::onTouch(event, touch);
    // A box that can't be selected still lets a present tick be taken away. A cancelled touch
    // changes nothing.
    if (event == TouchEvent::Ended && (m_canSelect || isSelected())) setSelect(!isSelected());
}
