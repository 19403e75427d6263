#pragma once

#include "game/models/alliance/AllianceEventInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The alliance's latest battles. Pulling the list beyond its end brings older ones.
class AllianceWarResultView : public PopupBaseView {
public:
    static AllianceWarResultView* create() { return engine::makeInitialised<AllianceWarResultView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void callShown();
    void callMore();
    void call(int start, int count);
    /// Takes the battles from `start` on.
    void getServerData(const NetResult& result, size_t start);
    bool isListed(const AllianceFightInfo& fight) const;

    std::vector<CCSafeObject<AllianceFightInfo>> m_fights;
    bool m_isAsking = false;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_tip;
};
