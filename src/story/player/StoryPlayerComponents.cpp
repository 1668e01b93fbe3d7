/*
 * Registers the components of the story player in one function, so that a single call covers them.
 * The headers of the player only forward-declare types such as Animator, Camera and Image; the
 * includes here make them complete where the components are registered.
 */
#include "story/StoryComponents.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "story/player/CharacterImageViewer.h"
#include "story/player/SceneSequnecePlayer.h"
#include "story/player/SequenceCharacter.h"
#include "story/player/SequenceManager.h"
#include "story/player/SequenceObjectShake.h"
#include "story/player/SequencePlayer.h"
#include "story/player/SequencePlayerUI.h"
#include "story/player/SequenceWindows.h"
#include "story/player/StoryBackdrops.h"
#include "story/player/StoryCamera.h"
#include "story/player/StoryNameInput.h"
#include "story/player/StoryUICharacterSet.h"
#include "ui/lists/ChatRecycleScroll.h"
#include "ui/toasts/UIToastMessage.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

// The second argument is the class a component derives from, as with SequencePlayerUI and
// Component. A new component of the player gets its header above and a line here.
void RegisterStoryPlayerComponents() {
    REGISTER_COMPONENT(CharacterImageViewer, Component);
    REGISTER_COMPONENT(SceneSequnecePlayer, Component);
    // StoryBackdrops.h brings this one and both SequencePlayer_ components, so a header can stand
    // for several lines here.
    REGISTER_COMPONENT(SceneTimeLine, Component);
    REGISTER_COMPONENT(SequenceCharacter, Component);
    REGISTER_COMPONENT(SequenceLogWindow, Component);
    REGISTER_COMPONENT(SequenceManager, Component);
    REGISTER_COMPONENT(SequenceObjectShake, Component);
    REGISTER_COMPONENT(SequencePlayer, Component);
    REGISTER_COMPONENT(SequencePlayerUI, Component);
    REGISTER_COMPONENT(SequencePlayer_Prefab, Component);
    REGISTER_COMPONENT(SequencePlayer_TimeLine, Component);
    REGISTER_COMPONENT(SequenceSkipWindow, Component);
    REGISTER_COMPONENT(StoryCameraDim, Component);
    REGISTER_COMPONENT(StoryCameraSet, Component);
    REGISTER_COMPONENT(StoryNameInput, Component);
    REGISTER_COMPONENT(StorySizeFilter, Component);
    REGISTER_COMPONENT(StoryUICharacterSet, Component);
}
