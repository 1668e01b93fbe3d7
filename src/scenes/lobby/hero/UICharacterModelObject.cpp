/*
 * Passes triggers and named animations on to the animator of a hero's model.
 */
#include "scenes/lobby/hero/UICharacterModelObject.h"

#include "engine/animation/Animator.h"
#include "engine/object/Object.h"

// Adds an animator if the model has none, so callers can use the reference without a check.
Animator& UICharacterModelObject::Anim() const {
    Animator* animator = Get<Animator>();
    return animator ? *animator : GetObject().Add<Animator>();
}

void UICharacterModelObject::SetTrigger(const std::string& key) const { Anim().SetTrigger(key); }

void UICharacterModelObject::Rebind() const {
    // A trigger still pending could otherwise pull the model out of Idle again.
    for (const CharacterMainMenuType type : ValuesOf<CharacterMainMenuType>())
        Anim().ResetTrigger(NameOf(type));
    PlayAnimation("Idle");
}

void UICharacterModelObject::PlayAnimation(const std::string& name) const { Anim().Play(name); }

// Types above Limit, except LikeAbility, leave the current animation running.
void UICharacterModelObject::PlayAnimationToTab(CharacterMainMenuType type) const {
    if (type <= CharacterMainMenuType::Limit)
        PlayAnimation("Idle");
    else if (type == CharacterMainMenuType::LikeAbility)
        PlayAnimation("LikeAbility");
}
