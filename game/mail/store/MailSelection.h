#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// The mails and whole tabs that the player has marked, to delete them or to take their rewards together.
class MailSelection {
public:
    /// Whether the mailbox lets him mark.
    bool getIsInEditMode() const { return selectMode; }
    void setIsInEditMode(bool edits) { selectMode = edits; }
    /// Has the mailbox show what marks mails.
    static void enterEditMode();
    /// Ends the marking, forgets the marks, and tells the list, its rows and the HUD.
    void leaveEditMode();

    /// Marks a mail by its uid or, with an empty one, a whole tab, from `MailTab::Notices` on.
    void addToOpMails(const std::string& uid, int tab = 0);
    void removeFromOpMails(const std::string& uid, int tab = 0);
    bool isInOpMails(const std::string& uid, int tab = 0) const;
    /// Notes the partner of a marked conversation.
    void addFromUidsToOpMail(const std::string& partnerUid);
    void removeFromUidFromOpMails(const std::string& partnerUid);
    void clearOpMails();

    /// Whether anything is marked.
    bool canOp() const { return !opMailUids.empty() || !opMailTypes.empty(); }
    /// Takes the mark off mails without a reward to take, and says whether anything is still marked.
    bool canOpReward();

    /// Asks the server to delete what is marked. Chat rooms, which it does not keep, go at once, all else with the reply: that
    /// calls `endRemoveAllOpMails` on a copy of the marks as they are now.
    void removeAllOpMails();
    /// Removes what was marked. `left` has the counts of the emptied tabs.
    void endRemoveAllOpMails(const engine::Dictionary* left) const;
    /// Notes that the rewards of what was marked have been taken.
    void endRewardAllOpMails() const;
    /// Takes the rewards of what is marked, and counts it as read.
    void readAllOpMails();

    // Nothing in the game calls these.
    /// Takes the rewards of all that is marked; `endRewardAllOpMails` follows.
    void rewardAllOpMails();

    bool selectMode = false;
    std::vector<std::string> opMailUids;
    std::vector<std::string> opFromUids;
    std::vector<int> opMailTypes;  // tabs

private:
    std::string joinedUids() const;
    std::string joinedTabs() const;
};

MailSelection& mailSelection();
