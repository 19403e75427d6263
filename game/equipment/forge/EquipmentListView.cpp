/*
 * Lists the recipes of one site, each row with its materials, its state in the forge and a way to
 * the recipe's own view. showRecipes fills the list again when goods or queues change, and setData
 * then decides a row's buttons. In between, each row renews only its progress, once a second,
 * straight from Forging::work().
 */
#include "game/equipment/forge/EquipmentListView.h"

#include "engine/widgets/ProgressBar.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/equipment/bag/MateCreateView.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/EquipmentRow.h"
#include "game/equipment/forge/EquipmentCreateView.h"
#include "game/equipment/forge/Forging.h"
#include "game/models/lord/EquipInfo.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr int tutorialRecipe = 1001015;

/// Whether the tutorial points at its recipe, which then stands first.
bool isTutorialHere() {
    auto step = GuideController::share()->getCurGuideID();
    return step == Step::FirstRecipe || step == Step::ForgeFirstRecipe;
}

/// A recipe, with what it needs and how far the forge has come with it.
class EquipmentListCell : public EquipmentRow {
public:
    EquipmentListCell() {
        setLayout("EquipmentListCell");
        everySecond(&EquipmentListCell::showProgress);
    }

    void setData(int recipeId) {
        m_recipeId = recipeId;
        auto& recipe = equipment().getKind(recipeId);
        describe(recipe, Forging::versionOf(recipe, 0));
        showIcon(m_picNode, CCCommonUtils::getIcon(recipeId), 100);
        showMaterials(recipe);

        auto work = Forging::work();
        bool isInForge = work && work->makes(recipeId), hasEnough = equipment().isEnoughMakeEquip(recipeId);
        // Just one of the two buttons shows, and both open the same view. The forging button needs
        // enough goods, the recipe's canForge and no piece of its family in the forge.
        m_forgeBtn->setVisible(!isInForge && hasEnough && recipe.canForge);
        m_viewBtn->setVisible(!m_forgeBtn->isVisible());
        // A recipe in the forge isn't marked as lacking, though what it took may now be gone from
        // the bag.
        m_noEnoughMaterialLb->setVisible(!isInForge && !hasEnough);
        showProgress();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        EquipmentRow::bindLayout(layout);
        layout.members(BY_NAME(m_viewBtn, m_noEnoughMaterialLb, m_materialsNode, m_proNode, m_progrossBar, m_timeText));
        layout.handler("onForgeBtnClick", this, &EquipmentListCell::onForgeBtnClick);
        layout.handler("onViewBtnClick", this, &EquipmentListCell::onViewBtnClick);
    }

    /// Shows the materials. A tap on one leads to where it is combined from the colour below.
    void showMaterials(const EquipmentInfo& recipe) {
        constexpr float size = 42, step = 44;
        // The second list has one entry for each family, with 0 for none at hand, so one index
        // serves both.
        auto families = Forging::familiesOf(recipe), best = Forging::bestIngredients(recipe).materials;
        m_materialsNode->removeAllChildren();
        for (size_t i = 0; i < families.size(); ++i) {
            auto* slot = Node::create();
            slot->setPosition(step * (float(i) - float(families.size() - 1) / 2), 0);
            m_materialsNode->addChild(slot);
            // With family 500 and best 503 the slot shows 503; with best 0 it shows 500, dimmed.
            showInFrame(slot, std::max(best[i], families[i]), size)->setOpacity(best[i] == 0 ? 110 : 255);
            // For best 503 the source is 502. For 500 and for 0 it is 500, as there is no colour
            // below the family's first.
            onTap(slot, [source = std::max(best[i] - 1, families[i])] { openFullView(MateCreateView::create(source)); });
        }
    }

    void showProgress() {
        auto work = Forging::work();
        // The node is shown only if there is work, so the return below also guards the reads after
        // it.
        m_proNode->setVisible(work && work->makes(m_recipeId) && work->secondsLeft > 0);
        if (!m_proNode->isVisible()) return;
        m_timeText->setString(CC_SECTOA(work->secondsLeft));
        m_progrossBar->setPercent(work->percentDone);
    }

    void onViewBtnClick() {
        playSoundEffect("currency");
        openFullView(EquipmentCreateView::create(m_recipeId));
    }

    void onForgeBtnClick() {
        onViewBtnClick();
        tellGuide("FR2_1");
    }

    int m_recipeId = 0;
    CCSafeObject<Node> m_viewBtn, m_noEnoughMaterialLb, m_materialsNode, m_proNode;
    CCSafeObject<ProgressBar> m_progrossBar;
    CCSafeObject<Label> m_timeText;
};

}  // namespace

bool EquipmentListView::init(int site) {
    if (!setLayout("EquipmentListView")) return false;
    setTitleName(textFor(Text::chooseWhatToForge));
    m_site = site;
    m_list = ListView::create(m_infoList);
    fillBy(&EquipmentListView::showRecipes);
    // Queues matter too, because a piece entering or leaving the forge changes which button a row
    // has, and the second tick doesn't touch the buttons.
    refillAfter(this, StateKind::Goods | StateKind::Queues);
    return true;
}

void EquipmentListView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }

Node* EquipmentListView::getGuideNode(std::string_view name) const {
    auto* first = m_list->rowAt<EquipmentListCell>(0);
    // The row is checked before m_recipes.front(), which must not be read from an empty list.
    return name == "FR2_1" && first && m_recipes.front() == tutorialRecipe ? first->getGuideNode() : nullptr;
}

void EquipmentListView::showRecipes() {
    equipment().CheckSelEquipMate(m_site, EquipmentController::any);  // notes which can be forged
    m_recipes = Forging::recipesFor(m_site);
    // Stable, so the other recipes keep their order by level.
    if (isTutorialHere()) std::ranges::stable_partition(m_recipes, [](int id) { return id == tutorialRecipe; });
    m_list->show<EquipmentListCell>(m_recipes);
}
