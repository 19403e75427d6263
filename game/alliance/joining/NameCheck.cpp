#include "game/alliance/joining/NameCheck.h"

#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void showVerdict(Node* mark, bool isGood) { showIcon(mark, isGood ? "green_yes.png" : "red_no.png", 40); }

void sendNameCheck(CommandBase* check, EditBox* box, Node* mark, Widget* confirm) {
    constexpr int taken = 1;
    sendAndThen(check, [asked = box->getText(), box = Ref(box), mark = Ref(mark), confirm = Ref(confirm)](Dictionary* params) {
        if (box->getText() != asked) return;
        bool isFree = params->integer("result") != taken && asked.size() >= shortestAllianceName;
        showVerdict(mark, isFree);
        if (confirm) confirm->setEnabled(isFree);
    });
}
