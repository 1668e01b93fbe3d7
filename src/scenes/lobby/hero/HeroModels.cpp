/*
 * Makes a hero's model from the template of its key or, when there is none, by setting a figure
 * into a frame. The shorter Create derives the figure's art from the key and passes it on with the
 * common frame.
 */
#include "scenes/lobby/hero/HeroModels.h"

#include "core/ResourceManager.h"
#include "tables/TableManager.h"
#include "tables/heroes/Costume_Table.h"

// An id with "MODEL" anywhere in it counts as a key and comes back unchanged; "abc" becomes
// "FAB_MODEL_abc".
std::string HeroModels::KeyOf(const std::string& art) {
    return art.find("MODEL") == art.npos ? Prefix + art : art;
}

std::string HeroModels::ArtOf(const std::string& key) {
    return key.starts_with(Prefix) ? key.substr(Prefix.size()) : key;
}

Object* HeroModels::Create(const std::string& key, Object* parent) {
    return Create(key, "HeroModel", ArtOf(key), parent);
}

Object* HeroModels::Create(const std::string& key, const std::string& frame, const std::string& art,
                           Object* parent) {
    ResourceManager& resources = *ResourceManager::Instance();
    const Assets& assets = Assets::Current();
    if (assets.Exists(key)) return resources.Create(key, parent);

    std::string figure = "MDL_" + art;
    if (!assets.Exists(figure))
        figure = "MDL_" + TableManager::Instance()->Costume_Table().GetOriginalTid(art);
    // A frame is hidden, so that its components begin with the figure in place.
    Object* model = assets.Exists(figure) ? resources.Create(frame, parent) : nullptr;
    // Ends here without a figure as well as without a frame, so callers must expect null.
    if (!model) return nullptr;
    model->SetName(key);
    if (Object* body = resources.Create(figure, model, true)) body->SetName("Model");
    // Must follow the figure's creation, so that the figure gets the frame's layer too.
    model->SetLayer(model->Layer(), true);
    model->SetActive(true);
    return model;
}
