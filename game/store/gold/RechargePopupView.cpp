/*
 * Lets the player choose a web payment service for one pack and starts the payment on a tap. The
 * row tapped is an index into the fixed list of services, and the pack is looked up by its id only
 * at that moment. The popup stays open afterwards, so pay itself holds back repeated taps.
 */
#include "game/store/gold/RechargePopupView.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/store/GoldPacks.h"
#include "game/texts/Dialogs.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

struct Service {
    std::string code, title;
};

// The code has two uses: it names the picture of the row and is handed on with the payment.
const std::vector<Service> services{{"paypal", "PayPal"}, {"skrill", "Skrill"}, {"paymaster", "Paymaster"}};

class Recharge : public ListRow {
public:
    Recharge() { setLayout("RechargeServiceCell"); }

    void setData(const Service& service) {
        showIcon(m_iconNode, service.code + ".png", 90);
        m_titleText->setString(service.title);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_titleText)); }

    // As a member initialiser this runs before the constructor's body, and so before the layout is
    // loaded.
    Sheets m_sheets{Sheet::common(400)};
    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_titleText;
};

}  // namespace

bool RechargePopupView::init(const std::string& packId, const std::string& uid) {
    if (!setLayout("RechargeViewCCB")) return false;
    setTitleName(textFor(Text::buyGold));
    m_packId = packId;
    m_uid = uid;
    auto* list = ListView::create(m_listContainer);
    list->show<Recharge>(services);
    list->onRowTap([this](int service) { pay(service); });
    return true;
}

void RechargePopupView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_listContainer)); }

/// Opens the web page for a payment, but not twice within some seconds: the page takes a while to open, and nothing tells the
/// game how the payment ended.
void RechargePopupView::pay(int service) {
    constexpr int pause = 10;
    auto* pack = GoldPacks::find(m_packId);
    auto now = gameTime();
    // The pack may have gone since the popup opened. After a payment at 1000, a tap at 1009 is
    // dropped and one at 1010 goes through.
    if (!pack || now < m_paidAt + pause) return;
    // Set only when a payment starts, so dropped taps do not lengthen the pause.
    m_paidAt = now;
    payments().payTelvo(pack->id, pack->dollar, pack->gold_doller, m_uid, services[service].code);
}
