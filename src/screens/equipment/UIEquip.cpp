/*
 * Holds the one piece that is to be made stronger, picks the page for it and lets the pages draw
 * it. Show finds the piece, and ShowPage turns the wanted page into one that the piece allows. The
 * pages read CurEquipInfo, use CheckUUID where the piece may still lack an id of its own, and
 * report through PieceHasChanged, which redraws before it tells whoever opened the screen.
 */
#include "screens/equipment/UIEquip.h"

#include "core/Call.h"
#include "core/input/InputManager.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "net/RestApiManager.h"
#include "screens/equipment/UIEquipBase.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Reinforce_Table.h"
#include "tables/items/Equipment_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/UITab.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/PlayToEnd.h"

using namespace shorthands;

namespace {

// Takes the keys and the touches away, until it goes itself.
struct InputPause {
    explicit InputPause(Ref<Animator> cover) : cover(std::move(cover)) {
        InputManager::Instance()->SetEnableInput(false);
        // The parameter hides the member and has been moved from, so the member has to be reached
        // through this.
        this->cover->SetActive(true);
    }
    InputPause(const InputPause&) = delete;
    // Runs at the end of the scope, and also if the routine is destroyed while it waits, so input
    // comes back either way. The input manager or the cover may be gone by then.
    ~InputPause() {
        if (InputManager* input = InputManager::Instance()) input->SetEnableInput(true);
        if (cover) cover->SetActive(false);
    }
    Ref<Animator> cover;
};

// A key that is missing and one that holds None both give the fallback.
template <class T>
T OptionOr(const UIOptions& options, UIOption key, T fallback) {
    const Value* value = options.Find(key);
    return value && !value->IsNone() ? value->Get<T>(fallback) : fallback;
}

}  // namespace

void UIEquip::Init() {
    UIBase::Init();
    _uiTabMenu->SetUITabMenu([this](int index) { OnClickTab(index); });
}

void UIEquip::Show(const UIOptions& options) {
    EquipCharacter = OptionOr<std::string>(options, UIOption::Name, "");
    EquipPresetIndex = OptionOr(options, UIOption::Index, 0);
    UIUpdateCallback = OptionOr<std::function<void()>>(options, UIOption::Callback, {});
    _pieceCallback = OptionOr<PieceCallback>(options, UIOption::Callback2, {});
    // A close callback lasts for one opening: SetCloseCallback has to come after Show, which drops
    // the earlier one.
    _closeCallback = {};

    // The key is read before CurEquipInfo is overwritten, since the piece of the last time is its
    // fallback. A record in Info wins over the key. The player's best piece is taken only if no
    // Tid was given; a Tid that is not found leaves the screen empty.
    const auto key = OptionOr<std::string>(options, UIOption::Tid, CurEquipInfo ? CurEquipInfo->Uid : "");
    CurEquipInfo = OptionOr<std::shared_ptr<EquipInfo>>(options, UIOption::Info, nullptr);
    if (!CurEquipInfo) CurEquipInfo = Find(key);
    if (!CurEquipInfo && !options.Contains(UIOption::Tid)) CurEquipInfo = Player().GetFirstOrderInfo();
    ShowPage(OptionOr(options, UIOption::EnumType, EquipMenuType::Info));
}

// One out of a stack is free as long as the stack has any. Otherwise the hero's own is meant.
std::shared_ptr<EquipInfo> UIEquip::Find(const std::string& key) const {
    // The order matters: first a piece with this very id, then a free one out of a stack, and last
    // what the hero wears in one of his presets.
    const AllEquipInfo& held = Player().AllEquipInfos;
    if (auto own = held.GetEquip(key)) return own;
    if (held.GetStackEquip(key) > 0) {
        const auto piece = held.GetEquipAllDict(key);
        return piece ? piece : held.GetInfinityPackAllDict(key);
    }
    if (const auto hero = Player().CharacterInfo.GetSarn(EquipCharacter))
        for (const auto& preset : hero->GetAllEquipments())
            for (const auto& [slot, piece] : preset)
                if (piece->Uid == key) return piece;
    return nullptr;
}

// Needs a piece, so callers test CurEquipInfo first.
bool UIEquip::CanBeEngraved() const { return CurEquipInfo->Awaken >= ToInt(Consts::EQUIP_GRADE::t3); }

void UIEquip::OnClickTab(int index) {
    const auto type = static_cast<EquipMenuType>(index);
    if (type == _equipMenuType || !CurEquipInfo) return;
    if (type == EquipMenuType::Engrave && !CanBeEngraved()) {
        Toast("str_ui_equip_engrave_nouse_01");
        return _uiTabMenu->ReturnTab(ToInt(_equipMenuType));
    }
    ShowPage(type);
}

void UIEquip::OnClickTabOtherScene(EquipMenuType type) { ShowPage(type); }

void UIEquip::ShowPage(EquipMenuType type) {
    const bool isPack = CurEquipInfo && !CurEquipInfo->EquipmentData;
    // This has to go before the engraving test: a pack that is asked to show Engrave becomes
    // Reinforce here without a message, while a piece below t3 gets the toast.
    if (isPack && type != EquipMenuType::Info) type = EquipMenuType::Reinforce;
    const bool needsEngraving = type == EquipMenuType::Engrave || type == EquipMenuType::Rebalance;
    if (CurEquipInfo && needsEngraving && !CanBeEngraved()) {
        Toast("str_ui_equip_engrave_nouse_01");
        type = EquipMenuType::Reinforce;
    }
    _equipMenuType = type;
    // A pack can only be reinforced.
    for (const EquipMenuType growth : {EquipMenuType::Awaken, EquipMenuType::Engrave})
        _uiTabMenu->UITabs()[static_cast<std::size_t>(ToInt(growth))]->SetActive(!isPack);
    // Rebalance marks the tab of Engrave. _equipMenuType still says Rebalance, so OnClickTab takes
    // a click on the Engrave tab as a change and lets it through.
    _uiTabMenu->ReturnTab(ToInt(type == EquipMenuType::Rebalance ? EquipMenuType::Engrave : type));

    for (const auto& page : _pages) page->SetActive(CurEquipInfo && page->Shows(type));
    _emptyObj->SetActive(!CurEquipInfo);
    ShowPiece();
    // ChangeTab reads the piece, so without one the pages are hidden and not called.
    if (!CurEquipInfo) return;
    for (const auto& page : _pages)
        if (page->Shows(type)) page->ChangeTab(type);
}

void UIEquip::ShowPiece() {
    _equipIcon->SetActive(CurEquipInfo != nullptr);
    _equipName->SetActive(CurEquipInfo != nullptr);
    _equipChar->Init(CurEquipInfo ? CurEquipInfo->EquipCharacter : "");
    if (!CurEquipInfo) return;
    const auto* row = CurEquipInfo->EquipmentData;
    const auto* pack = CurEquipInfo->InfinityPackData;
    ExtensionMethod::SetSprite(*_equipIcon, row ? row->equip_icon : pack->equip_icon);
    const std::string name = ExtensionMethod::ToTableArgs(
        row ? row->equip_str : pack->equip_str, {ExtensionMethod::GetEquipTypeText(CurEquipInfo->ItemType)});
    _equipName->SetText(Format("{0} +{1}", name, CurEquipInfo->Reinforce));
    _engraveLockIcon->SetActive(!CanBeEngraved());
}

void UIEquip::UpdateUI() {
    ShowPiece();
    for (const auto& page : _pages)
        if (CurEquipInfo && page->Shows(_equipMenuType)) page->UpdateUI();
}

RestRequest UIEquip::CheckUUID(std::function<RestRequest(const std::string& uid)> next) {
    if (!CurEquipInfo) return {};
    if (CurEquipInfo->IsHaveUUID()) return next(CurEquipInfo->Uid);

    // The caller gets one request that stands for two. The second does not exist yet when this
    // method returns, so it lives in a shared holder that issued fills. The holder is read only
    // once the first request has ended, and both ends with the second.
    const RestRequest both = RestRequest::Pending();
    const auto second = std::make_shared<RestRequest>();
    // The piece is replaced by the record with the new id before next is asked, so the pages and
    // the callbacks already know that id. If the screen has gone in the meantime, next is still
    // asked.
    const auto issued = [=, screen = Ref(this)](const std::string& uid) {
        if (screen) {
            screen->CurEquipInfo = Player().AllEquipInfos.GetEquip(uid);
            screen->PieceHasChanged();
        }
        *second = next(uid);
    };
    const EquipInfo& piece = *CurEquipInfo;
    // A piece that nobody wears is reported with -1 for both preset and slot.
    const bool isWorn = !piece.EquipCharacter.empty();
    const int preset = isWorn ? piece.EquipPreset : -1;
    const int slot = isWorn ? Utils::ItemTypeToSlotInt(piece.ItemType) : -1;
    (piece.EquipmentData
         ? Session().EquipmentUuidIssuance(piece.Tid, preset, piece.EquipCharacter, slot, issued)
         : Session().InfinityPackUuidIssuance(piece.Tid, preset, piece.EquipCharacter, slot, issued))
        .WhenEnded([=](bool) { second->WhenEnded([both](bool answered) { both.End(answered); }); });
    return both;
}

void UIEquip::PieceHasChanged() {
    // The screen is redrawn even when the piece has gone; the callbacks are then left out, as they
    // need its id.
    UpdateUI();
    if (!CurEquipInfo) return;
    Call(_pieceCallback, CurEquipInfo->Uid, EquipPresetIndex, CurEquipInfo);
    Call(UIUpdateCallback);
}

void UIEquip::PlayReinforceAnim(std::function<void()> then) {
    _animCo.Restart(*this, ReinforceAnim(std::move(then)));
}

Routine UIEquip::ReinforceAnim(std::function<void()> then) {
    {
        // The inner scope ends the pause before then is called, so input is already back for
        // whatever it opens.
        const InputPause pause(_reinforceAnim);
        co_await PlayToEnd(_reinforceAnim, "Equip_upgrade");
    }
    Call(then);
}

void UIEquip::Refresh() {
    UIBase::Refresh();
    // What a hero wears out of a stack has the id that the free ones have, too.
    const bool isWorn = CurEquipInfo && !CurEquipInfo->EquipCharacter.empty();
    // A worn piece without an id of its own keeps its record: Find tries the stack before the hero
    // and would swap it for a free one.
    if (CurEquipInfo && (CurEquipInfo->IsHaveUUID() || !isWorn)) CurEquipInfo = Find(CurEquipInfo->Uid);
    // What was chosen for the piece stays.
    CurEquipInfo ? UpdateUI() : ShowPage(_equipMenuType);
}

void UIEquip::Close(bool needCached) {
    UIBase::Close(needCached);
    Call(_closeCallback);
}

void UIEquip::OnClickReinforce() {
    if (!CurEquipInfo || !CurEquipInfo->EquipmentData) return;
    const auto& levels =
        Tables().Equipment_Reinforce_Table().GetDatas(CurEquipInfo->EquipmentData->equip_grade);
    // A piece at +4 looks at entry 5. At the highest level there is no such entry, and nothing is
    // said.
    const auto* next = ItemAt(levels, CurEquipInfo->Reinforce + 1);
    if (next && Player().GetAmount(next->reinforce_material) < next->reinforce_material_value)
        Toast("str_ui_stage_failed_enoughmaterials");
}

void UIEquip::OnClickBack() { UIManager::Instance()->GoBack(); }

void UIEquipCharacterInfo::Init(const std::string& heroTid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid);
    SetActive(hero != nullptr);
    if (hero) ExtensionMethod::SetSprite(*_charIcon, hero->char_icon_circle_01);
}
