/*
 * Builds the model for each row of the character table without a unit, and checks that it gets
 * into the render queue with its material's values and that its death pose lowers its head.
 */
#include "combat/figures/Figure.h"

#include "combat/figures/UnitAnimator.h"
#include "engine/render/RenderQueue.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterTableCombiner.h"

namespace {

using FigureTest = ArenaTest;

// A colour, joint or pose that a design names and doesn't have is an error in the log.
TEST_F(FigureTest, EveryUnitHasOneThatIsDrawnAndMovesWithoutItsUnit) {
    const Camera& camera = Object::Create("Camera").Add<Camera>();
    for (const CharacterTableExtension* row :
         TableManager::Instance()->CharacterTableCombiner().GetDataArray()) {
        SCOPED_TRACE(row->tid);
        Object* model = Assets::Current().Instantiate("MDL_" + row->tid);
        ASSERT_TRUE(model);
        Figure& figure = *model->Get<Figure>();
        // Two different values show that flash and dissolve aren't mixed up on their way into the
        // queue.
        figure.OwnMaterial().SetFloat("_HitLerp", 0.5f);
        figure.OwnMaterial().SetFloat("_DissolveLerp", 0.25f);
        RenderQueue queue;
        queue.Gather(camera, {});
        ASSERT_FALSE(queue.Solid().empty());
        EXPECT_EQ(queue.Solid().front().look.flash, 0.5f);
        EXPECT_EQ(queue.Solid().front().look.dissolved, 0.25f);

        // A drone has no head, and never falls.
        if (const Object* head = figure.Joint("Head")) {
            const float standing = head->GetTransform().Position().y;
            model->Add<UnitAnimator>().Play("Death");
            Pass(1);
            EXPECT_LT(head->GetTransform().Position().y, standing);
        }
        // The next row reads the front of the queue, which has to be its own model and not this
        // one.
        model->DestroyNow();
    }
}

}  // namespace
