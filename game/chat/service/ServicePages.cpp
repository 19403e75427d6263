/*
 * Parks pages under rising indexes and announces each; a long list is cut up while it is walked,
 * and the last page follows after the loop.
 */
#include "game/chat/service/ServicePages.h"

#include "game/models/mail/MailTypes.h"

using namespace engine;

void ServicePages::park(Dictionary& pages, int& nextIndex, Array* page, const Announcement& announce) {
    int index = nextIndex++;
    // The page must be in place before it is announced, for the service may fetch it at once.
    pages.set(index, page);
    if (!announce(index)) pages.remove(index);
}

void ServicePages::parkAll(Dictionary& pages, int& nextIndex, const Array* list, const Announcement& announce) {
    auto* page = Array::create();
    for (auto& entry : *list) {
        // A full page goes out when a further entry comes, so a list of exactly pageSize entries
        // makes one page, with no empty one behind it.
        if (page->size() == MailList::pageSize) {
            park(pages, nextIndex, page, announce);
            page = Array::create();
        }
        page->add(entry.get());
    }
    park(pages, nextIndex, page, announce);
}
