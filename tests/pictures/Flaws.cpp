#include "pictures/Flaws.h"

#include "engine/object/World.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/PlainLayout.h"
#include "engine/ui/Text.h"
#include "screens/items/UIPopupItemInfo.h"
#include "support/Play.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"

#include <fmt/format.h>

namespace {

constexpr float Leeway = 4;

std::string PathOf(const Object& object) {
    const Object* parent = object.Parent();
    return parent && !parent->Get<Canvas>() ? PathOf(*parent) + "/" + object.Name() : object.Name();
}

std::string FlawOf(const Text& text) {
    if (text.GetText().find("str_") != std::string::npos) return "shows the text id " + text.GetText();
    if (text.GetText().empty() || text.overflow == TextOverflow::Ellipsis) return {};
    const glm::vec2 room = text.Box().Size() + Leeway;
    const auto sticksOut = [&](const Text::Line& line) {
        return line.length > room.x || line.top + line.height > room.y;
    };
    return std::ranges::any_of(text.Lines(), sticksOut) ? "has no room for \"" + text.GetText() + "\"" : "";
}

std::string FlawOf(const Image& image) {
    if (image.sprite) return image.sprite->picture ? "" : "lacks the picture " + image.sprite->name;
    return image.colour == glm::vec4(1) && image.preserveAspect ? "is a white square" : "";
}

std::string FlawOf(const Object& object) {
    if (object.Get<PlainLayout>()) return "holds made-up widgets";
    if (const auto* text = object.Get<Text>(); text && text->Enabled()) return FlawOf(*text);
    const auto* image = object.Get<Image>();
    return image && image->Enabled() ? FlawOf(*image) : "";
}

}  // namespace

std::vector<std::string> FlawsInSight() {
    std::vector<std::string> flaws;
    for (const RectTransform* rect : World::Current().FindComponents<RectTransform>())
        if (const std::string flaw = FlawOf(rect->GetObject()); !flaw.empty())
            flaws.push_back(PathOf(rect->GetObject()) + " " + flaw);
    return flaws;
}

std::vector<std::string> TilesWithoutDetails() {
    std::vector<std::string> silent;
    for (const Ref<ItemCell> tile : World::Current().FindComponents<ItemCell>()) {
        if (!tile || !tile->ActiveInHierarchy() || !tile->OpensDetails()) continue;
        const std::string path = PathOf(tile->GetObject());
        if (!EventSystem::Current()->Tap(tile->GetObject())) continue;
        Frames(1);
        const auto* details = UIManager::Instance()->GetUIInSight<UIPopupItemInfo>();
        if (!details) silent.push_back(path + " says nothing of its item");
        UIManager::Instance()->Close<UIPopupItemInfo>();
    }
    return silent;
}
