#pragma once

/// How many mails each box holds (T) and how many of them are unread (R).
struct MailCountObj {
    int saveR = 0, saveT = 0;  // notices; see MailTab
    int sysR = 0, sysT = 0;    // system
    int perR = 0, perT = 0;    // personal
    int studioR = 0, studioT = 0;
    int fightR = 0, fightT = 0;  // reports
    int modR = 0, modT = 0;      // moderators
    int upR = 0;                 // announcements
    int total = 0;
};
