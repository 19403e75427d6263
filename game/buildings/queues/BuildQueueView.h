#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

#include <string_view>

struct MarchInfo;
class QueueInfo;

/// A row that shows what one of the player's marches is doing, with a button to hurry or end that. A tap leads to the march.
/// It hangs from its upper left corner.
class BuildQueueView : public CCAniNode {
public:
    /// What the speed-up of a march is paid with.
    enum class Pays { Items, WinPoints };

    /// Null for a queue that there is not.
    static BuildQueueView* create(int queueId, int queueType, Pays pays = Pays::Items) {
        return engine::makeInitialised<BuildQueueView>(queueId, queueType, pays);
    }
    bool init(int queueId, int queueType, Pays pays);

    /// The view's button, whatever the name: the tutorial points there.
    engine::Node* getGuideNode(std::string_view name) const { return m_cdBtn; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    const QueueInfo* queue() const;
    void showTime();
    void setBtnStr();
    void showPrice();

    void onButtonClick();
    void onRowTap();

    int m_qid = 0;
    Pays m_pays = Pays::Items;
    CCSafeObject<engine::Label> m_nameLabel, m_timeLabel, m_btnTxt, m_winPointTxt;
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Node> m_icon, m_bg, m_wIcon, m_winPointNode;
    CCSafeObject<engine::ControlButton> m_cdBtn;
};
