#pragma once

#include "engine/base/Object.h"

class PopupBaseView;

/// Opens and closes every popup and full view.
class PopupViewController : public engine::Object {
public:
    static PopupViewController* getInstance();

    /// The popup on top, or null.
    PopupBaseView* getCurrentPopupView() const;
    void removeAllPopupView();
};
