#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/store/GoldPacks.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

/// Shows and sells one gold pack. Its layout has those of the members that it wants.
class PackPanel : public CCAniNode {
public:
    /// What happens when the pack's time is over.
    enum class AtEnd { Stays, ClosesItsView, IsRenewed };

    static PackPanel* create(const std::string& packId, std::string_view layout, AtEnd atEnd) {
        return engine::makeInitialised<PackPanel>(packId, layout, atEnd);
    }
    bool init(const std::string& packId, std::string_view layout, AtEnd atEnd);

    /// Where the price button stands.
    engine::Rect getCostBtnRect() const { return m_costBtn->getBoundingBox(); }
    engine::Node* getBoard() const { return m_touchNode; }
    void hideCountdown() { m_timeLabel->setVisible(false); }

protected:
    void bindLayout(engine::LayoutBinder& layout) override;

private:
    void onExit() override;
    void showContents(const GoldExchangeItem& pack);
    void showTheme(const std::string& word);
    /// Shows each second whether the pack is still sold, at what price and for how long.
    void onEnterFrame();
    void onEnd(const GoldExchangeItem& pack);

    /// Buys the pack.
    void onClickCostBtn() { GoldPacks::buy(m_packId); }
    void onClickGivePackageBtn();
    void onMoreClick();

    Sheets m_sheets{Sheet::newUI(2)};
    std::string m_packId;
    AtEnd m_atEnd = AtEnd::Stays;
    bool m_isRunning = true;
    CCSafeObject<engine::Label> m_titleLabel, m_getGoldNumText, m_percentLabel, m_timeLabel, m_oldPriceLabel, m_newPriceLabel;
    CCSafeObject<engine::Node> m_touchNode, m_themeNode, m_listNode, m_gridNode, m_touchMoreNode, m_soleOutSpr, m_btnGivePackage;
    CCSafeObject<engine::ControlButton> m_costBtn;
};

/// The picture of the feast that a pack's "popup_image" names; null for any other word.
const char* feastPictureOf(std::string_view themeWord);
