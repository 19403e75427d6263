#include "game/login/KoreaPermitPopUPView.h"

#include "game/base/DeviceStore.h"
#include "game/models/State.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/lists/ListView.h"

using namespace engine;

namespace {

/// One paragraph.
class KoreaTextCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    KoreaTextCell() : m_label(Label::create({}, "Helvetica", 22)) {
        constexpr float width = 500;
        setContentSize({width, 0});
        m_label->setAnchorPoint({0, 1});
        m_label->setDimensions({width, 0});
        addChild(m_label);
    }
    void setData(const std::string& text) {
        m_label->setString(text);
        setHeight(m_label->getContentSize().height);
    }

private:
    CCSafeObject<Label> m_label;
};

}  // namespace

bool KoreaPermitPopUPView::init(std::string_view title, const Lines& terms, const Lines& privacy) {
    if (!setLayout("permit")) return false;
    state().isLeavingForExternal = true;
    ListView::create(m_viewContainer1)->show<KoreaTextCell>(terms);
    ListView::create(m_viewContainer2)->show<KoreaTextCell>(privacy);
    m_title->setString(title);
    m_title1->setString("게임서비스이용약관");
    m_title2->setString("개인정보취급방침");
    CCCommonUtils::setButtonTitle(m_btn1, "게임 이용 약관에 동의합니다");
    CCCommonUtils::setButtonTitle(m_btn2, "개인 정보 수집 및 이용에 동의합니다");
    return true;
}

void KoreaPermitPopUPView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_title, m_title1, m_title2, m_viewContainer1, m_viewContainer2, m_btn1, m_btn2));
    layout.handler("onBtn1Click", this, &KoreaPermitPopUPView::onBtn1Click);
    layout.handler("onBtn2Click", this, &KoreaPermitPopUPView::onBtn2Click);
}

void KoreaPermitPopUPView::onExit() { state().isLeavingForExternal = false; }

void KoreaPermitPopUPView::agree(ControlButton* button) {
    button->setEnabled(false);
    if (m_btn1->isEnabled() || m_btn2->isEnabled()) return;
    remember("service_terms_check", "ok");
    closeSelf();
}
