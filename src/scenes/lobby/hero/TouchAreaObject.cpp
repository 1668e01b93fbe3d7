/*
 * Gives a hero's model what the lobby needs for touch: trigger volumes on head, breast and body, a
 * pivot, and the hero's table name. Init looks up joints by path, fills in only the parts not yet
 * set, and then hands the pivot to the model object, through which triggers later reach the
 * animator. Each area keeps the key of its own playing voice, so that it can stop that voice
 * later.
 */
#include "scenes/lobby/hero/TouchAreaObject.h"

#include "combat/figures/Figure.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "scenes/lobby/hero/HeroModels.h"
#include "scenes/lobby/hero/UICharacterModelObject.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/heroes/Costume_Table.h"
#include "ui/helpers/Shown.h"

namespace {

template <class Volume>
Volume& AddTouchArea(const std::string& name, Object& bone, Ref<TouchArea>& area) {
    Object& object = Object::Create(name, &bone);
    area = &object.Add<TouchArea>();
    auto& volume = object.Add<Volume>();
    volume.SetTrigger(true);
    return volume;
}

}  // namespace

// Stops the old voice before the checks, so even an empty clip name or the skip setting silences
// what was playing. In both cases the key stays empty and a later StopAudio has nothing to stop.
void TouchArea::PlayAudio(const std::string& audiostr) {
    StopAudio();
    if (audiostr.empty() || GameInfoManager::Instance()->IsSkipInteractionSounde) return;
    _soundKey = AudioManager::Instance()->ConvertLanClip(audiostr);
    AudioManager::Instance()->PoolPlayAudio(_soundKey);
}

void TouchArea::StopAudio() {
    AudioManager* audio = AudioManager::Instance();
    if (audio && !_soundKey.empty()) audio->StopAudio(_soundKey);
    _soundKey.clear();
}

// An area outside a hero, or one without animations, does nothing.
void TouchArea::PlayAnimation() const {
    const auto* model = GetInParent<TouchAreaObject>();
    const int count = static_cast<int>(_characterMainMenuTypes.size());
    if (model && count > 0) model->SetTrigger(ItemAt(_characterMainMenuTypes, Random::Range(0, count)));
}

void TouchAreaObject::OnCreated() {
    SetShown(_hideObjs, false);
    Init();
}

void TouchAreaObject::Init() {
    if (Figure* figure = GetInChildren<Figure>()) figure->Whole();  // which makes its joints
    // An area that is already set is kept, so a second Init doesn't hang another one on the same
    // joint. Without the spine joint there are no trunk areas, and no pivot is made.
    if (!_head) BuildHead();
    if (Object* spine = GetObject().Find(_spine1)) BuildTrunk(*spine);

    if (!_characterModelObject) _characterModelObject = Get<UICharacterModelObject>();
    // Comes after BuildTrunk, which is where a missing pivot is made.
    if (_characterModelObject) _characterModelObject->ModelPivot = _pivot;
    // A name set in the fields wins over the one read from the object's name.
    if (!_characterName.empty()) return;
    // In a costume, a hero says what he always says.
    const std::string art = GetCharacterTid(Name(), HeroModels::Prefix);
    const std::string wearer = TableManager::Instance()->Costume_Table().GetOriginalTid(art);
    _characterName = wearer.empty() ? art : wearer;
}

Object* TouchAreaObject::Bone(const std::string& path, const std::string& otherPath) const {
    Object* bone = GetObject().Find(path);
    return bone ? bone : GetObject().Find(otherPath);
}

void TouchAreaObject::BuildHead() {
    Object* head = Bone(_headPath1, _headPath2);
    if (!head) return;
    auto& ball = AddTouchArea<SphereCollider>(TouchArea::HeadTouchArea, *head, _head);
    ball.SetCenter(_headCenter);
    ball.SetRadius(_headRadius);
}

// The breast area has to come before the pivot, which copies its position.
void TouchAreaObject::BuildTrunk(Object& spine) {
    if (!_breast) {
        const Object* neck = Bone(_neckPath1, _neckPath2);
        AddTouchArea<BoxCollider>(TouchArea::BreastTouchArea, spine, _breast).SetSize({0.3f, 0.4f, 0.4f});
        const glm::vec3 foot = spine.GetTransform().Position();
        // Halfway between spine and neck: with the spine at height 1.0 and the neck at 1.4, it
        // sits at 1.2. Without a neck it stays at the spine.
        _breast->GetTransform().SetPosition(neck ? (foot + neck->GetTransform().Position()) / 2.0f : foot);
    }
    if (!_normal) {
        auto& box = AddTouchArea<BoxCollider>(TouchArea::NormalTouchArea, spine, _normal);
        box.SetCenter(_bodyCenter);
        box.SetSize(_bodySize);
    }
    if (!_pivot) {
        // Hung on the hero's own object and not on a joint, so the spine's movement doesn't carry
        // the pivot, and the camera's target, along.
        _pivot = &Object::Create("Pivot", &GetObject());
        _pivot->GetTransform().SetPosition(_breast->GetTransform().Position());
    }
}

void TouchAreaObject::SetTrigger(const std::string& key) const {
    if (_characterModelObject) _characterModelObject->SetTrigger(key);
}

void TouchAreaObject::AnimatorRebind() const {
    if (_characterModelObject) _characterModelObject->Rebind();
}

// With the prefix "Hero_", "Hero_a_b_c_d" hands "a_b_c_d" to ShotTid. An input without the prefix
// comes back whole.
std::string TouchAreaObject::GetCharacterTid(const std::string& input, const std::string& prefix) {
    return input.starts_with(prefix) ? ExtensionMethod::ShotTid(input.substr(prefix.size())) : input;
}
