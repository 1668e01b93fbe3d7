/*
 * Shows and hides the full-screen effects that hang below the main camera. `FindOverlays` must run
 * first; until then, or if an overlay is missing, the other methods do nothing. Victory and defeat
 * have one overlay each. The black-and-white effect can run several times at once, so it keeps one
 * copy per key and reuses copies that were given back.
 */
#include "combat/battle/CombatController.h"

#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

namespace {

// Also hides what it finds, so overlays start out unseen.
Renderer* FindOverlay(const Camera* camera, std::string_view name) {
    Object* overlay = camera ? camera->GetObject().Find(name) : nullptr;
    if (!overlay) return nullptr;
    overlay->SetActive(false);
    return overlay->Get<Renderer>();
}

void SetOverlayValue(Renderer* overlay, std::string_view name, float value) {
    if (overlay) overlay->OwnMaterial().SetFloat(name, value);
}

// The coarsest picture gets a simpler material, and is drawn with the world.
Renderer* FindResultOverlay(const Camera* camera, const std::string& name) {
    Renderer* overlay = FindOverlay(camera, name);
    if (!overlay) return nullptr;
    const bool isLow = GameManager::Instance()->ResolutionMobile() == 0;
    if (isLow) overlay->GetObject().SetLayer(0);
    // For "Victory" this loads "M_Victory", or "M_Victory_Low" at the lowest resolution. If there
    // is none, the overlay keeps its present materials.
    if (auto material =
            ResourceManager::Instance()->Load<Material>("M_" + name + (isLow ? "_Low" : ""), true))
        overlay->materials = {std::move(material)};
    // Set after the swap, so that the value lands on the material in use.
    SetOverlayValue(overlay, "_Ani", 0);
    return overlay;
}

}  // namespace

void CombatController::FindOverlays() {
    _blackWhite = FindOverlay(MainCamera(), "Black_White");
    _victory = FindResultOverlay(MainCamera(), "Victory");
    _lost = FindResultOverlay(MainCamera(), "Lost");
}

void CombatController::VictoryView(bool shown) {
    if (_victory) _victory->SetActive(shown);
}

void CombatController::VictoryAni(float share) { SetOverlayValue(_victory, "_Ani", share); }

void CombatController::LostView(bool shown) {
    if (_lost) _lost->SetActive(shown);
}

void CombatController::LostAni(float share) { SetOverlayValue(_lost, "_Ani", share); }

// The overlay found under the camera serves only as the pattern for copies. A key that already has
// a copy keeps it; otherwise a free one is taken, and a new one is made only when none is free.
void CombatController::BlackWihteEnable(int key) {
    if (!_blackWhite) return;
    Ref<Renderer>& overlay = _blackWhites[key];
    if (!overlay && !_freeBlackWhites.empty()) {
        overlay = _freeBlackWhites.back();
        _freeBlackWhites.pop_back();
    }
    if (!overlay) overlay = &Instantiate(*_blackWhite, _blackWhite->GetObject().Parent());
    // Set before showing, because a reused copy still has the value of its last use.
    SetOverlayValue(overlay, "_Value", 1);
    overlay->SetActive(true);
}

// The reference is copied out before its entry goes. A second call for the same key finds nothing,
// so no copy gets into the free list twice.
void CombatController::BlackWihteDisable(int key) {
    const Ref<Renderer> overlay = _blackWhites.Get(key);
    if (!overlay) return;
    _blackWhites.Remove(key);
    _freeBlackWhites.push_back(overlay);
    overlay->SetActive(false);
}

void CombatController::SetBlackWihteValue(int key, float value) {
    SetOverlayValue(_blackWhites.Get(key), "_Value", value);
}
