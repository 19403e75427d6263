#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/equipment/EquipmentScreen.h"
#include "game/models/lord/EquipInfo.h"

/// The way into the forge: the six places of the body, and the piece in the making or the news of what others have made.
class EquipSiteView : public EquipmentScreen {
public:
    static EquipSiteView* create() { return engine::makeInitialised<EquipSiteView>(); }
    bool init();
    /// The tutorial points at the weapons.
    engine::Node* getGuideNode(std::string_view) const { return m_siteButtons.front(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    struct NewsLine {
        std::string text;
        engine::Color3 color;
    };

    void onEnter() override { showShortcut(ToBag); }
    void showWork();
    void askForNews();
    /// Shows what others have forged.
    void setScroll();
    engine::Node* showLine(const NewsLine& line);
    void moveScroll(float);
    /// Lists what is forged for the site.
    void onPlayClick(int site);
    /// Opens the piece in the forge.
    void onClearCDClick();

    std::vector<NewsLine> m_lines;
    size_t m_scrollCount = 0;
    CCSafeObject<engine::Node> m_ticker, m_shownLine;
    std::array<CCSafeObject<engine::Node>, EquipmentInfo::bodySites> m_siteButtons;
    CCSafeObject<engine::Sprite> m_aniNode;
    CCSafeObject<engine::Node> m_scrollLIstNode, m_barNode;
    CCSafeObject<engine::Label> m_nameLabel, m_timeText;
    CCSafeObject<engine::ProgressBar> m_progrossBar;
};
