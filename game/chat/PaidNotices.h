#pragma once

#include <string>

/// Notices that players pay for, by a horn or with gold. They are read out to the whole kingdom.
class PaidNotices {
public:
    /// Has the whole kingdom hear something, for a horn or, with `usePoint`, for gold.
    static void sendNotice(const std::string& text, int itemId, bool usePoint, const std::string& sendLocalTime = {});

    bool getIsNoticeOpen() const { return m_isNoticeOpen; }
    void setIsNoticeOpen(bool open) { m_isNoticeOpen = open; }
    int getNoticeShowTime() const { return m_noticeShowTime; }
    void setNoticeShowTime(int seconds) { m_noticeShowTime = seconds; }
    int getNoticeCharMax() const { return m_noticeCharMax; }
    void setNoticeCharMax(int characters) { m_noticeCharMax = characters; }
    int getNoticePrice() const { return m_noticePrice; }
    void setNoticePrice(int gold) { m_noticePrice = gold; }

    void setNoticeBanTime(double until) { m_noticeBanTime = until; }
    /// For how many seconds the player may send no notices; `showNoticeBan` tells him.
    int secondsOfNoticeBan() const;
    void showNoticeBan() const;

    // Nothing in the game calls these.
    double getNoticeBanTime() const { return m_noticeBanTime; }

private:
    bool m_isNoticeOpen = false;
    int m_noticeShowTime = 2;
    int m_noticeCharMax = 140;
    int m_noticePrice = 0;
    double m_noticeBanTime = 0;  // server time
};
