#include "app/Registration.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/object/ComponentClass.h"
#include "engine/render/Picture.h"

#include <gmock/gmock.h>

namespace {

// Whatever is reported while one of these runs is a fault of the content.
class ShippedContentTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }

    World world;
    Assets& assets = Assets::Current();
};

TEST_F(ShippedContentTest, EveryFileIsSound) {
    ASSERT_TRUE(assets.OpenFolder("content") && assets.OpenFolder("content/builtin"));
    for (const std::string& key : assets.KeysOf("All")) {
        const auto asset = assets.Load<Asset>(key);
        EXPECT_TRUE(asset) << key;
        // The pixels are taken away, so that those of all pictures are not kept at once.
        if (auto* picture = dynamic_cast<Picture*>(asset.get()))
            EXPECT_FALSE(std::exchange(picture->Pixels(), std::vector<std::uint8_t>()).empty()) << key;
        if (const auto* scene = dynamic_cast<SceneTemplate*>(asset.get())) scene->Build(assets.Originals());
    }
}

// Widgets that are made for lack of a layout are scaffolding, which no player should see.
TEST_F(ShippedContentTest, NoLayoutLeavesWidgetsToBeMadeUp) {
    ASSERT_TRUE(assets.OpenFolder("content") && assets.OpenFolder("content/builtin"));
    for (const std::string& key : assets.KeysOf("All"))
        if (const auto layout = std::dynamic_pointer_cast<Template>(assets.Load<Asset>(key)))
            EXPECT_THAT(layout->MadeWidgets(), testing::IsEmpty()) << key;
}

// Screens and units open before anybody has laid them out.
TEST_F(ShippedContentTest, EveryComponentClassMakesATemplate) {
    for (const ComponentClass* componentClass : ComponentClass::All())
        if (!componentClass->IsAbstract()) EXPECT_TRUE(assets.Load<Template>(componentClass->Name()));
}

}  // namespace
