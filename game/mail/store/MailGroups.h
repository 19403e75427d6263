#pragma once

#include "engine/base/Values.h"

class MailInfo;

/// Reports of gathering, of monsters and of resources from allies: all of a kind lie in one mail, newest first.
class MailGroups {
public:
    /// Adds a report that has just come to the group of its "type", or begins that.
    static void addPushedReport(const engine::Dictionary* push);
    /// Adds a report from a page of older ones. Nothing is counted or posted.
    static void addOlderReport(const engine::Dictionary* report, MailInfo& group);
};
