/*
 * Asks the server about a name or tag and shows the verdict beside its box.
 */
#include "game/alliance/joining/NameCheck.h"

#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void showVerdict(Node* mark, bool isGood) { showIcon(mark, isGood ? "green_yes.png" : "red_no.png", 40); }

void sendNameCheck(CommandBase* check, EditBox* box, Node* mark, Widget* confirm) {
    constexpr int taken = 1;
    // The text is copied when the question is sent and compared when the answer comes, so a late
    // answer about an older text changes neither mark nor button.
    sendAndHear(check, box, [asked = box->getText(), box, mark = Ref(mark), confirm = Ref(confirm)](NetResult* result) {
        if (box->getText() != asked) return;
        // A text of 2 bytes is refused whatever the server says. A failure other than
        // `ServerError` gives no verdict: the mark stays as it was, and a text that is long enough
        // still enables the button.
        bool isRefused = result->getErrorCode() == NetResult::ServerError || result->getParams()->integer("result") == taken ||
                         asked.size() < shortestAllianceName;
        if (isRefused || result->isSuccess()) showVerdict(mark, !isRefused);
        if (confirm) confirm->setEnabled(!isRefused);
    });
}
