#pragma once

#include "game/texts/world/Wars.h"
#include "game/texts/world/World.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/model/WorldCityInfo.h"

/// Explains the wars for the throne and the palaces, and what they win.
void showWarHelp();

/// Tells of the coming war for the throne.
class WarNoticeInfoView : public PopupBaseView {
public:
    static WarNoticeInfoView* create() {
        return engine::makeInitialised<WarNoticeInfoView>("icon_castle.png", Text::kingdomThrone, Text::throneDescription);
    }
    bool init(std::string_view picture, std::string_view titleKey, std::string_view textKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickHelpBtn() { showWarHelp(); }
    void onCloseClick() { closeSelf(); }

    Sheets m_sheets{Sheet::newUI(2)};
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_titleLabel;
    CCSafeObject<engine::Node> m_listNode, m_picture;
};

/// Tells of the coming war for a palace or a trebuchet.
class TrebuchetView : public WarNoticeInfoView {
public:
    static TrebuchetView* create(const ZodiacActivityBuildInfo& building);
};
