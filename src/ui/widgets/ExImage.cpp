#include "ui/widgets/ExImage.h"

#include "core/LocalizeManager.h"
#include "core/ResourceManager.h"

void ExImage::OnEnabled() {
    const LocalizeManager* language = LocalizeManager::Instance();
    if (_id.empty() || !language || !ResourceManager::IsInstance()) return;
    if (auto found = language->GetSprite(_id)) sprite = std::move(found);
}

void ExImage::SetNativeSize() {
    if (sprite) Box().SetSize(SpriteSize() * _spriteScale);
}
