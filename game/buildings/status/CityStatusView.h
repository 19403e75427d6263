#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/controls/SparkBar.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the views that tell of a trouble of the city: a bar, a description, and rows of what can be done about it.
class CityStatusView : public PopupBaseView {
protected:
    bool init(std::string_view title, ListRows rows);
    /// Shows each second how things stand.
    virtual void showStatus() = 0;
    void showBar(std::string_view text, double value, double full) { m_bar->show(text, value, full); }

    CCSafeObject<engine::Node> m_timeNode;  // holds the bar
    CCSafeObject<engine::Label> m_descriptionText;

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    Sheets m_sheets{Sheet::common(504), Sheet::newUI(6)};
    CCSafeObject<SparkBar> m_bar;
    CCSafeObject<engine::Node> m_board, m_infoList;
};

/// Base of the rows of such a view: a picture, a name, a description and a button, free or with a price.
class CityStatusCell : public ListRow {
public:
    CityStatusCell();

protected:
    void showIconAndButton(std::string_view icon, bool hasPrice);
    /// Shows each second how things stand.
    virtual void showStatus() = 0;
    virtual void onButtonClick() = 0;

    CCSafeObject<engine::Label> m_nameLabel, m_desLabel, m_btnMsgLabel, m_inBtnGoldNum;
    CCSafeObject<engine::ControlButton> m_useBtn, m_buyBtn;

private:
    void bindLayout(engine::LayoutBinder& layout) final;

    CCSafeObject<engine::Node> m_picNode, m_buyNode;
};
