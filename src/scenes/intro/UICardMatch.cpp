/*
 * Deals pairs of pictures to the cards and judges the opened cards two at a time. A click goes
 * from UICard::OnClickCard to the board's OpenCard, which keeps the first card and starts Judge
 * with the second. Judge hides a wrong pair or counts a right one, and the last pair leads through
 * EndGame and ClearBoard to a new StartGame. _isWait blocks clicks while a pair is judged, and
 * _isOpen blocks a second click on an open card.
 */
#include "scenes/intro/UICardMatch.h"

#include "core/UISettingAudioListData.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

void UICard::Setup(UICardMatch& board) {
    _uiCardMatch = &board;
    Refresh();
}

void UICard::ChangeCard(std::shared_ptr<const Sprite> face) {
    // The name must be read before the move below empties the pointer.
    _key = face ? face->name : "";
    _image->sprite = std::move(face);
    // A card that was turned while the board was being cleared lies face down again.
    _closing.Stop();
    _anim->Rebind();
}

void UICard::OnClickCard() {
    if (!_uiCardMatch || _uiCardMatch->IsWait() || _isOpen) return;
    Open();
    _uiCardMatch->OpenCard(*this);
}

void UICard::Open() {
    _isOpen = true;
    _anim->SetTrigger("Open");
}

void UICard::Hide() {
    _anim->SetTrigger("Hide");
    _closing.Restart(*this, CloseWhenHidden());
}

Routine UICard::CloseWhenHidden() {
    // The card counts as open until the hide animation has ended, so it cannot be clicked while it
    // still turns.
    co_await Until([this] {
        const AnimatorStateInfo state = _anim->CurrentState();
        return state.name == "Download_Hide" && state.normalizedTime >= 1;
    });
    Refresh();
}

void UICard::PlayOpenSound() {
    if (_uiCardMatch) _uiCardMatch->PlayOpenSound();
}

void UICardMatch::Show() {
    _audioSource->volume = UISettingAudioListData::SavedLoudness(Consts::UISETTING_VOLUME_TYPE::effect);
    _bg->SetActive(true);
    SetActive(true);
    _indexList = {0, 0, 1, 1, 2, 2, 3, 3};
    for (const Ref<UICard>& card : _uiCards) card->Setup(*this);
    StartRoutine(StartSoon());
}

void UICardMatch::OnDisabled() {
    if (_bg) _bg->SetActive(false);
    _playing = false;
}

Routine UICardMatch::StartSoon() {
    co_await Seconds(0.5f);
    // If Show ran twice within the half second, the second routine finds the game running and does
    // not deal again.
    if (!_playing) StartGame();
}

void UICardMatch::StartGame() {
    _playing = true;
    _isWait = false;
    _selectedCard = nullptr;
    _successCount = 0;
    Play(_startAudio);
    Shuffle();
}

void UICardMatch::Shuffle() {
    _animator->SetTrigger("Start");
    const int count = static_cast<int>(_indexList.size());
    for (int& index : _indexList) std::swap(index, _indexList[Random::Range(0, count - 1)]);
    for (std::size_t i = 0; i < std::min(_uiCards.size(), _indexList.size()); ++i) {
        // ChangeCard stops a running close, which would have cleared the open flag, so the flag is
        // cleared here.
        _uiCards[i]->Refresh();
        if (_indexList[i] < std::ssize(_sprites)) _uiCards[i]->ChangeCard(_sprites[_indexList[i]]);
    }
}

void UICardMatch::OpenCard(UICard& card) {
    if (_isWait) return;
    if (_selectedCard)
        StartRoutine(Judge(std::exchange(_selectedCard, nullptr), &card));
    else
        _selectedCard = &card;
}

Routine UICardMatch::Judge(Ref<UICard> first, Ref<UICard> second) {
    const bool isPair = first->Key() == second->Key();
    _isWait = true;
    // With eight cards, 8 / 2 = 4, so the fourth pair ends the game. ClearBoard then starts its
    // first second alongside the two half seconds below.
    if (isPair && ++_successCount == std::ssize(_uiCards) / 2) EndGame();
    co_await Seconds(0.5f);
    if (isPair) PlaySuccessSound();
    co_await Seconds(0.5f);
    _isWait = false;
    if (isPair) co_return;
    first->Hide();
    second->Hide();
}

void UICardMatch::EndGame() {
    _successCount = 0;
    _playing = false;
    StartRoutine(ClearBoard());
}

Routine UICardMatch::ClearBoard() {
    co_await Seconds(1);
    _animator->SetTrigger("Clear");
    Play(_clearAudio);
    co_await Seconds(1);
    for (const Ref<UICard>& card : _uiCards) card->Hide();
    co_await Seconds(1);
    StartGame();
}

void UICardMatch::Play(const AssetRef<AudioClip>& sound) {
    _audioSource->clip = sound;
    _audioSource->Play();
}
