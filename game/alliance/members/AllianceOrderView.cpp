/*
 * Lets the player pick an order for one member, confirm it and send it. A tapped button gives
 * `onClickBtn` both the number and the title of the order; after a yes, `onSendOrder` sends the
 * number with the stored uid and closes the view without waiting for a reply.
 */
#include "game/alliance/members/AllianceOrderView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/WarCommands.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

bool AllianceOrderView::init(const std::string& uid, const std::string& name) {
    if (!setLayout("AllianceOrderView")) return false;
    m_uid = uid;
    m_name = name;
    closeOnTapOutside(m_touchNode);
    alliances().closeWithMembership(this);
    return true;
}

void AllianceOrderView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode));
    layout.handler("onClickBtn", this, &AllianceOrderView::onClickBtn);
}

void AllianceOrderView::onClickBtn(Object* sender, ControlEvent) {
    auto* button = static_cast<ControlButton*>(sender);
    // The number of the order is the tag of its button in the layout, so the tags there must match
    // what the command expects.
    int order = button->getTag();
    YesNoDialog::show(textFor(Text::askToSendOrder, m_name, button->getTitle()),
                      Callback::create(this, [this, order](Object*) { onSendOrder(order); }));
}

void AllianceOrderView::onSendOrder(int order) {
    theGame().callZtApi(fmt::format("action=alOrder_cmd_{}", order));
    sendAndWait(new AllianceOrderCommand(m_uid, order));
    closeSelf();
}
