#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Alliances to look through, search and join, and the way to found one. A shake of the device recommends one.
class JoinAllianceView : public PopupBaseView, public engine::ScrollViewDelegate {
public:
    static JoinAllianceView* create() { return engine::makeInitialised<JoinAllianceView>(); }
    bool init();

    static bool canShakeAlliance();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    void fill();
    void showFoundingCost();
    void explainFounding();
    void showPrompt(float);
    /// Asks for alliances that match a text or, without one, for those in the player's language.
    void request(const std::string& key, int page);
    void loadMore();
    void takePage(const engine::Dictionary* params, int page);
    void showAlliances();
    void listApplication(AllianceInfo* alliance);

    void onSearchClick();
    void createAlliacne();
    void onAllianceShake();
    void requestRecommended(int page);
    void shakeDataBack(NetResult* result, int page);

    Sheets m_sheets{Sheet::common(7)};
    std::vector<CCSafeObject<AllianceInfo>> m_alliances;
    std::string m_key;  // the text that the listed alliances match
    int m_page = 0;     // the last page that was loaded
    int m_total = 0;    // how many alliances the server counts
    bool m_hasMore = false;
    int m_requests = 0;                    // counts them: only the answer to the latest is used
    CCSafeObject<engine::Object> m_wheel;  // while the latest request is under way
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::EditBox> m_searchBox;
    CCSafeObject<engine::Label> m_emptyNote, m_createBtnCost;
    CCSafeObject<engine::Node> m_allianceList, m_bottomNode, m_fireNode1, m_fireNode2, m_buttonNode;
    CCSafeObject<engine::ControlButton> m_btnSearch, m_btnAlliance;
    CCSafeObject<engine::Sprite> m_iconGold;
};
