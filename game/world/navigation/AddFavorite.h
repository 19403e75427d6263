#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/EditBox.h"
#include "game/ui/popups/PopupBaseView.h"

#include <array>

/// Asks for the name and the kind of a bookmark, new or old.
class AddFavorite : public PopupBaseView, public engine::EditBoxDelegate {
public:
    /// Kingdom 0 stands for the one that the map shows.
    static AddFavorite* create(int index, const std::string& name, int kind, int kingdom = 0) {
        return engine::makeInitialised<AddFavorite>(index, name, kind, kingdom);
    }
    bool init(int index, const std::string& name, int kind, int kingdom);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxBegan(engine::EditBox* box) override;
    void editBoxReturned(engine::EditBox* box) override;
    void keyPressedBtnOk();
    void onShareClick();

    int kingdom() const;
    engine::Vec2 place() const;
    void select(int kind);

    int m_index = 0, m_kind = 0, m_kingdom = 0;
    std::string m_name;
    CCSafeObject<engine::Node> m_bg, m_selectSprite;
    std::array<CCSafeObject<engine::Node>, 3> m_icons;  // by kind
    CCSafeObject<engine::Label> m_location;
    CCSafeObject<engine::EditBox> m_nameBox;
    CCSafeObject<engine::ControlButton> m_btnOk;
};
