/*
 * The popup for an applicant's message, whose `create` hands over to `notBuilt` without reading
 * the message.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What an applicant has written.
class AllianceApplyMessageView : public PopupBaseView {
public:
    static AllianceApplyMessageView* create(const std::string& message) { return notBuilt("show an applicant's message"); }
};
