#include "ui/widgets/ExImage.h"

#include "core/LocalizeManager.h"

void ExImage::OnEnabled() { SetLocalizeId(_id); }

void ExImage::SetLocalizeId(std::string id) {
    _id = std::move(id);
    const LocalizeManager* language = LocalizeManager::Instance();
    if (_id.empty() || !language) return;
    if (auto found = language->GetSprite(_id)) sprite = std::move(found);
}

void ExImage::SetNativeSize() {
    if (sprite) Box().SetSize(SpriteSize() * _spriteScale);
}
