/*
 * Answers a request for the consent popup through notBuilt; both lists go unread.
 */
#include "game/settings/KoreaPermitPopUPView.h"

#include "game/app/NotBuilt.h"

KoreaPermitPopUPView* KoreaPermitPopUPView::create(const std::vector<std::string>&, const std::vector<std::string>&) {
    return notBuilt("ask for consent to the terms");
}
