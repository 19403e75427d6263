#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The alliance's announcement, to read or to rewrite.
class AllianceEditAnnounceView : public PopupBaseView {
public:
    static AllianceEditAnnounceView* create(const std::string& text, bool isEditable) {
        return notBuilt("edit the announcement");
    }
};
