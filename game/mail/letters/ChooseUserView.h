#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <map>
#include <string>
#include <vector>

class NetResult;

/// Among whom receivers are chosen.
enum class USER_SOURCE : int { Alliance = 0 };

/// Somebody who can be chosen.
struct ChooseUserMember {
    std::string uid, name, pic;
    int picVer;
    bool isOnline;
    double power;
};

/// The members of one rank.
struct ChooseUserNodeItem {
    std::string title;
    std::vector<ChooseUserMember> members = {};
    bool isOpen = true;
};

/// Lets the player tick the receivers of a mail. When it has closed, `News::receiversChosen` brings an array: their uids joined
/// by ",", their names joined by ";", and their number.
class ChooseUserView : public PopupBaseView {
public:
    /// A `maxCount` above 0 is a limit, which the text `maxDialog` explains. Those `chosen` already are joined by ",".
    static ChooseUserView* create(USER_SOURCE source, int maxCount, const std::string& maxDialog, const std::string& chosen) {
        return engine::makeInitialised<ChooseUserView>(source, maxCount, maxDialog, chosen);
    }
    bool init(USER_SOURCE source, int maxCount, const std::string& maxDialog, const std::string& chosen);

    bool isInChooseList(const std::string& uid) const;
    void addToChooseUsers(const std::string& uid);
    void removeFromChooseUsers(const std::string& uid);
    void toggleGroup(int rank);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchMembers();
    void onMembers(NetResult* result);
    void forgetThoseWhoLeft();
    void showGroups();
    void onOKClick();
    void onCancelClick();
    void goBack() override;
    engine::Array* choiceOfReceivers() const;

    Sheets m_sheets{Sheet::common(6), Sheet::common(204)};
    std::vector<std::string> m_receivers;    // of the mail, until the player confirms others
    std::vector<std::string> m_chooseUsers;  // those who are ticked, in the order of their choice
    int m_maxCount = 0;
    std::string m_maxDialog;
    std::map<int, ChooseUserNodeItem> m_groups;  // by rank
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::ControlButton> m_btnOK;
};
