/*
 * Maps mail types to mailbox tabs, tabs to the lists that are paged, and report lists to the type
 * of their folder mail. The functions keep no state, and their defaults answer for numbers without
 * a case.
 */
#include "game/models/mail/MailTypes.h"

#include "game/models/lord/PlayerGrade.h"

int MailTab::of(int type, int gmFlag) {
    switch (type) {
        case MailType::Battle:
        case MailType::Scout:
        case MailType::ScoutReport:
        case MailType::Occupation:
        case MailType::WorldBoss: return MailTab::Reports;
        case MailType::Studio: return MailTab::Studio;
        case MailType::Notice:
        case MailType::Notice2:
        case MailType::Announcement: return MailTab::Notices;
        case MailType::Conversation2:
        case MailType::ChatRoom: return MailTab::Personal;
        case MailType::Moderator:
        case MailType::Moderator2:
            return gmFlag == PlayerGrade::Moderator || gmFlag == PlayerGrade::TrialModerator ? MailTab::Moderator
                                                                                             : MailTab::Personal;
        // Conversation is 1, so types 0 and 1 stay in Personal; the rest without a case, such as 7
        // or the folder 18, go to System.
        default: return type <= MailType::Conversation ? MailTab::Personal : MailTab::System;
    }
}

int MailList::ofTab(int tab) {
    switch (tab) {
        case MailTab::Reports: return Reports;
        case MailTab::Moderator: return Moderator;
        // Tab 4 has become list 6 and tab 5 list 10 above; a number beyond these falls back to
        // Personal.
        default: return tab <= MailTab::Studio ? tab : MailTab::Personal;
    }
}

int MailList::groupTypeOf(int list) {
    switch (list) {
        case Gathering: return MailType::ResourceFolder;
        case Monsters: return MailType::MonsterFolder;
        case ResourceHelp: return MailType::ResourceHelpFolder;
        default: return -1;
    }
}
