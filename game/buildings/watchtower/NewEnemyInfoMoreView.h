#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/models/world/EnemyInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// All that the watchtower sees of one march. Closes when the march has arrived.
class NewEnemyInfoMoreView : public PopupBaseView {
public:
    /// Null for a march that is not on the watchtower's list.
    static NewEnemyInfoMoreView* create(const std::string& uuid, int buildingKey) {
        return engine::makeInitialised<NewEnemyInfoMoreView>(uuid, buildingKey);
    }
    bool init(const std::string& uuid, int buildingKey);

    /// Sends a reinforcement home.
    void onGoHomeClick();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    const EnemyInfo* getEnemyInfo() const;
    void addMarchInfo(const EnemyInfo& march);
    void showProgress(const EnemyInfo& march);

    void onSecond(float);
    void onClickIgnoreBtn();

    Sheets m_sheets{Sheet::common(4), Sheet::common(5), Sheet::common(204), Sheet::common(206)};
    std::string m_uuid;
    int m_buildingKey = 0;
    /// What ends with 2 shows the march's target. The pictures, names and places without a number are its sender's.
    CCSafeObject<engine::Node> m_picContainer, m_coordTextNode, m_picContainer2, m_coordTextNode2, m_infoList;
    CCSafeObject<engine::Label> m_nameText, m_labEnemyLv, m_coordText, m_stateText, m_nameText2, m_coordText2, m_progressText;
    CCSafeObject<engine::ProgressBar> m_progress;
    CCSafeObject<engine::ControlButton> m_ignoreBtn;
};
