/*
 * Shows a spark where the player clicks, drawn from a stock that Setting makes once. ShowEffect
 * takes a spark off _cashEffectList, and after 0.8 seconds the spark reports back through
 * HideEffect and hides. OnLateFrame keeps a pause between sparks, then watches the mouse and, with
 * a pad connected outside pure combat, the cursor.
 */
#include "ui/effects/UIClickEffectCanvas.h"

#include "core/GameManager.h"
#include "core/input/ControllerCombiner.h"
#include "core/input/InputManager.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"

void UIClickEffect::Initialize(UIClickEffectCanvas& canvas) {
    _parentCanvas = &canvas;
    SetActive(false);
}

void UIClickEffect::Show(float x, float y) {
    RectTransform::Of(GetObject()).SetAnchoredPosition({x, y});
    SetActive(true);
    _end.Restart(*this, EndLater());
}

Routine UIClickEffect::EndLater() {
    co_await RealSeconds(0.8f);  // also in a pause
    _parentCanvas->HideEffect(*this);
    SetActive(false);
}

void UIClickEffectCanvas::Setting() {
    const auto spark = Assets::Current().LoadBuiltIn<Template>("Touch/FX_TouchEffect");
    // The mark is set only after the template has loaded, so a failed load can be tried again,
    // while a second call after success makes no more sparks.
    if (!spark || std::exchange(_isSetting, true)) return;
    for (int i = 0; i < _totalCount; ++i) {
        _cashEffectList.emplace_back(spark->Instantiate(&GetObject()).Get<UIClickEffect>());
        _cashEffectList.back()->Initialize(*this);
    }
    _remainSpawnsTime = _defaultTime;
}

void UIClickEffectCanvas::ShowEffect(float x, float y) {
    // With every spark in use, a click shows none.
    if (_cashEffectList.empty()) return;
    _cashEffectList.back()->Show(x, y);
    _cashEffectList.pop_back();
    _remainSpawnsTime = _defaultTime;
}

void UIClickEffectCanvas::ShowEffectAt(glm::vec2 screenPoint) {
    // A point that has no place on the canvas gives no spark.
    if (const auto place = RectTransform::Of(GetObject()).ScreenToLocal(screenPoint))
        ShowEffect(place->x, place->y);
}

void UIClickEffectCanvas::OnLateFrame() {
    if (_cashEffectList.empty()) return;
    // Clicks during the wait are dropped, not kept. Unscaled time lets the wait run out in a pause
    // too.
    if (_remainSpawnsTime > 0) {
        _remainSpawnsTime -= Clock::UnscaledDeltaTime();
        return;
    }
    if (Input::MouseDown(0)) ShowEffectAt(Input::MousePosition());
    InputManager* input = InputManager::Instance();
    const GameManager* game = GameManager::Instance();
    if (input && game && input->IsXBoxPadConnect() && !game->IsPureCombatState())
        WatchCursor(input->MousePosition());
}

// Tells a click from a drag and shows the spark on release. A press at (0, 0) that passes (120, 0)
// and is let go at (10, 0) counts as a drag, since the mark stays once the distance has exceeded
// 100.
void UIClickEffectCanvas::WatchCursor(glm::vec2 position) {
    constexpr float dragDistance = 100;
    if (ControllerCombiner::GetCursorDown()) _cursorTouchPosition = position;
    if (_cursorTouchPosition && glm::distance(*_cursorTouchPosition, position) > dragDistance)
        _isCursorDrag = true;
    if (!ControllerCombiner::GetCursorUp()) return;
    // Reads the mark and clears it in one step, so the next press starts afresh.
    if (!std::exchange(_isCursorDrag, false)) ShowEffectAt(position);
    _cursorTouchPosition.reset();
}
