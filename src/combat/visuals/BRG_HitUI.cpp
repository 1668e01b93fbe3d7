/*
 * Draws animated hit marks, with a container and a material of its own for each kind. A kind has
 * to be prepared by its key before Display can add marks to it. OnLateFrame then ages the marks in
 * real time, picks the cell of the sheet for their age, and draws them a little nearer to the
 * camera.
 */
#include "combat/visuals/BRG_HitUI.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"

namespace {

// The cell of a kind's sheet at an age; the last one stays.
glm::vec4 SheetCell(const HitCacheData::HitData& kind, float life) {
    const glm::ivec2 cells = glm::max(glm::ivec2(kind.Horizental, kind.Vertical), 1);
    // On a sheet of 4 by 2 with a Gap of 0.05, an age of 0.27 gives frame 5: column 1, row 1, so
    // the area starts at (0.25, 0.5). Without a Gap, the first cell stays.
    const int frame = kind.Gap > 0 ? std::min(SaturatingCast(life / kind.Gap), cells.x * cells.y - 1) : 0;
    const glm::vec2 size = 1.0f / glm::vec2(cells);
    return {size * glm::vec2(frame % cells.x, frame / cells.x), size};
}

}  // namespace

void BRG_HitUI::Init(glm::vec3 euler) {
    if (!std::exchange(_isInit, true)) _rot = FixedAxesRotation(euler);
}

void BRG_HitUI::Init(const std::string& key, int itemCount) {
    if (_runtimeDatas.Contains(key) || !_hitCacheData || !_material) return;
    const HitCacheData::HitData* kind = _hitCacheData->Data.Find(key);
    if (!kind) return Log::ErrorOnce("there is no hit mark {}", key);
    // Each kind sets its own picture, which on a shared material would change the other kinds too.
    const std::shared_ptr<Material> material = _material->Copy();
    material->SetPicture("_BaseMap", kind->Texture.Get());
    const BRG_Container<HitItem>::Setup setup{
        .material = material, .capacity = itemCount, .lifeTime = kind->LifeTime, .sortingOrder = _position};
    // Keeps a pointer into the table of _hitCacheData, so that entry has to stay in place as long
    // as the kind is prepared.
    _runtimeDatas.Add(key, {kind, {GetObject(), setup}});
}

void BRG_HitUI::Display(const std::string& hitValue, glm::vec3 position) {
    if (hitValue.empty()) return;
    RuntimeData* kind = _runtimeDatas.Find(hitValue);
    if (!kind) return Log::ErrorOnce("the hit mark {} was not prepared", hitValue);
    // Steps of the golden ratio look random, and leave the battle's own chance alone.
    _scatter = glm::fract(_scatter + 0.618034f);
    const HitCacheData::HitData& data = *kind->Data;
    // From 0 to 360 degrees, the first three marks turn by about 222, 85 and 307. All kinds share
    // _scatter, and it also moves on for marks that don't turn.
    kind->BrgContainer.Add(
        {position, data.RandomRotation ? Lerp(data.StartRotation, data.EndRotation, _scatter) : 0});
}

int BRG_HitUI::GetCount(const std::string& key) const {
    const RuntimeData* kind = _runtimeDatas.Find(key);
    return kind ? kind->BrgContainer.Count() : 0;
}

void BRG_HitUI::OnLateFrame() {
    // Until the angles are set, marks are taken in but neither age nor show.
    if (!_isInit) return;
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const Camera* camera = battle && battle->MainCamera() ? battle->MainCamera() : Camera::Main();
    const auto pushed = [&](glm::vec3 place) {
        // A negative _zPivot pulls the mark towards the camera: at -0.8, one that is 10 away is
        // drawn at 9.2.
        return camera ? place + SafeNormalize(place - camera->GetTransform().Position()) * _zPivot : place;
    };
    for (auto& [key, kind] : _runtimeDatas) {
        const HitCacheData::HitData& data = *kind.Data;
        kind.BrgContainer.Update(Clock::UnscaledDeltaTime(), [&](const HitItem& item, float life) {
            // The mark first turns in its own plane and then to the camera. Scaling the columns
            // afterwards stretches it along its own edges.
            const glm::mat3 turn = _rot * FixedAxesRotation({0, 0, item.Turn});
            const glm::mat3 shape(turn[0] * data.Scale.x, turn[1] * data.Scale.y, turn[2]);
            return QuadRenderer::Quad{pushed(item.Position), shape, SheetCell(data, life)};
        });
    }
}

void BRG_HitUI::Test() {
    for (int i = 0; i < 1000; ++i) AddData();
}

void BRG_HitUI::AddData() {
    Init(glm::vec3(0));
    // If this call prepares the kind, only the last 500 of the thousand marks from Test remain.
    Init(_hitValue, 500);
    Display(_hitValue, _hitPosition);
}
