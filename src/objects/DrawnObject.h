#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "board/MetaCell.h"
#include "engine/core/StaticState.h"
#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"
#include "foundation/CategoryID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/TimeStamp.h"
#include "foundation/Timer.h"
#include "foundation/UberDictionary.h"
#include "objects/MatchState.h"
#include "objects/ObjectCarrying.h"
#include "objects/ObjectHitPoints.h"
#include "objects/ObjectMerging.h"
#include "objects/ObjectMeter.h"
#include "objects/ObjectWork.h"

namespace Quorlan::Engine {
class AudioClip;
class Renderer;
template <class T>
class TypeDescriber;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

class Cell;
class Component_BaseAnimTween;
class Component_DragMomentum;
class Component_FilledWithDeath;
class Component_ObjectContainer;
class Component_ObjectLabel;
class Level;
class LootBundle;
class LootOrb;
class MatchObjectDefinition;
class TapsLeft_Visualizer;
struct SaveData_DrawnObject;

/// Everything that stands on a board: items, chests, eggs, buildings, and creatures, which derive from it.
///
/// Three scene objects are stacked. The root is where the object stands. The animation holder below it is
/// moved by animations. The sprite below that carries this component, the picture and the collider.
///
/// Here stands what every object needs to be there, with one source file for each part of its life:
/// _Registry, _Init, _Motion, _Removal, _Factory, _Record, _Update, _Select, _Drag. What can be told apart
/// from that is a base of its own, as ObjectMerging: new concerns go there, not here.
class DrawnObject : public Engine::Component,
                    public ObjectCarrying,
                    public ObjectHitPoints,
                    public ObjectMerging,
                    public ObjectMeter,
                    public ObjectWork {
  public:
    using List = std::vector<DrawnObject*>;

    static constexpr std::uint64_t k_NO_GUID = 0;
    static constexpr float k_MIN_SHRINK_SCALE_FROM_TAP_AND_HARVEST = 0.5f;
    static constexpr float k_timeToShrinkAndDie = 0.5f;
    static constexpr float k_SwoopDistanceRatioToCoverPer60thSecond = 0.125f;
    static constexpr float k_MatchSwoopDistanceRatioToCoverPer60thSecond = 0.2f;
    static constexpr float k_SwoopDistanceTolerance = 0.01f;
    static constexpr float k_FlyToUISpeed_ScreenCoveredPerSecond = 1.5f;
    static constexpr float k_secondsTimeoutAfterTapToActivateBeforeDoubleTapSendsDragon = 2.5f;
    static constexpr float k_defaultParticlesZPush = -0.5f;

    static void Describe(Engine::TypeDescriber<DrawnObject>& type);

    DrawnObject();
    ~DrawnObject() override;

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDestroy() override;
    void OnDump(nlohmann::ordered_json& out) const override;

    /// As logs and reports name it.
    std::string ToString() const;

    // --- all live objects of the scene: _Registry ---
    /// Each list is in the order in which its objects came.
    static UberDictionary<const MatchObjectDefinition*, List> DrawnObjectLists;
    static UberDictionary<std::uint64_t, DrawnObject*> GuidMap;
    static UberDictionary<CategoryID, List> CategoryObjects;
    static List Buildables;
    static List Harvestables;
    static List OffGridObjects;
    static List Stealables;
    static List EnemyBreakables;
    static List LivingDragonBreakables;

    static std::int32_t GetObjectCountOfType(const MatchObjectDefinition& definition);
    static List GetAllDrawnObjects();
    /// Reports, and gives null, when there is none.
    static DrawnObject* TryGetFromGuidMap(std::uint64_t guid);
    /// What the player may take home from a won level: dragons first, then what is worth most.
    static List GetCanBringHomeList();
    /// Null for an empty list.
    DrawnObject* GetClosest(const List& objects) const;
    static void SceneChangeCleanup();

    /// Of the next object; saved with the player.
    static std::uint64_t s_guidCounter;
    /// Before the first of them is made: new objects must not take a number that a later record holds.
    static void ReserveGuidsOf(const std::vector<SaveData_DrawnObject>& records);
    std::uint64_t GUID() const { return m_guid; }
    std::string GUID_String() const { return std::to_string(m_guid); }

    // --- making objects: _Factory. Each gives null, with a report, for a missing template ---
    /// At the template's place: the caller puts it somewhere.
    static DrawnObject* Create(ObjectTemplate prefab, ObjectTemplate particles = nullptr,
                               float particlesZPush = k_defaultParticlesZPush);
    static DrawnObject* Create(std::string_view prefabName);
    /// Into the given orb, or into a new one, when the board is too full.
    static DrawnObject* CreateAtPointAndSwoopToFreeCell(ObjectTemplate prefab, Engine::Vec2 point,
                                                        LootOrb* orb = nullptr,
                                                        ObjectTemplate particles = nullptr,
                                                        bool shakeCamera = false,
                                                        float particlesZPush = k_defaultParticlesZPush);
    static DrawnObject* CreateAtPointAndSwoopToFreeCell(std::string_view prefabName, Engine::Vec2 point);

    struct FreeCellOptions {
        ObjectTemplate particles = nullptr;
        float particlesZPush = k_defaultParticlesZPush;
        bool shakeCamera = false;
        bool allowLootOrb = true;
        bool forceLootOrb = false;
        /// Otherwise near the middle of the screen.
        std::optional<Engine::Vec2> searchCenter;
        /// Rather there than nearer by where the player doesn't see it well: beyond the screen, below the
        /// interface or beside fog.
        bool isSeen = false;
    };
    /// What the player buys, wins or is given: a chest opens at its first tap.
    static DrawnObject* CreateInFreeCell(ObjectTemplate prefab, const FreeCellOptions& options);
    static DrawnObject* CreateAndSwoopAndSetCustomLootBundle(ObjectTemplate prefab, Engine::Vec2 point,
                                                             ObjectTemplate loot,
                                                             ObjectTemplate particles = nullptr,
                                                             bool shakeCamera = false,
                                                             float particlesZPush = k_defaultParticlesZPush);
    static DrawnObject* CreateIcon_ForInWorld(ObjectTemplate prefab);

    // --- its beginning: _Init ---
    /// Runs before the first frame; whoever needs the object ready at once calls it.
    virtual void MainInitialization();
    void InitAsIcon();
    void InitAsKeyhole();
    void InitAsDrawOnly();
    void SetDefinition(ObjectTemplate prefab);

    /// Takes on the dead land of its place.
    void TryAddDeathComponents();
    /// Its place has come back to life.
    void TryRemoveDeathComponents();
    /// Its land has been healed in part: it looks less grey.
    void RefreshDeathLevel();
    bool OnAnyDeadCell() const;
    /// A cell beside it came back to life.
    void NeighborCellJustRevived();

    void RefreshShrinkScaleFromTapOrHarvest();
    /// Its size and its display follow.
    void TapAmountChanged();
    void TryAddTapArrow(bool showEvenIfSeenBefore);
    void ForceAddTapArrow() { TryAddTapArrow(true); }
    bool TryAddDoubleTapArrow();
    void TryRemoveTapArrow();
    void TryAddLock();
    void TryRemoveLock(bool playUnlockEffects);
    void ShowPoints(std::int32_t points) const;
    /// Stays above it; an empty text takes it away.
    void SetLabel(const std::string& text);

    // --- its record: _Record ---
    SaveData_DrawnObject GetSaveDataObject() const;
    /// As it was when the record was made; null, with a report, when its kind is gone.
    static DrawnObject* LoadFromSave_Entity(const SaveData_DrawnObject& record,
                                            bool droppedFromInstanceLoot = false);
    /// Of all that belong into the level's file. Ends merges and deaths that are under way, which may give
    /// points.
    static std::vector<SaveData_DrawnObject> GetSaveDataForAllDrawnObjects();
    /// Merges, and all that they set off, end at once.
    static void CompleteAllChains();
    /// Of a new thing that the player is given later, or elsewhere: a chest opens at its first tap.
    static SaveData_DrawnObject Create_SaveData(const MatchObjectDefinition& definition);

    // --- what it is ---
    MatchObjectDefinition* Definition = nullptr;
    bool HasCategory(CategoryID category) const;
    bool RequiresCellPlacement() const;
    bool HasTapsAvailable() const;
    bool OnTapRequiresPayment() const;
    bool WasUnlockedWithGems() const;
    bool Dead() const;
    /// In coins; outside a camp nothing is worth anything.
    std::int32_t SellValue() const;
    void SetDynamicSellValue(std::int32_t coins) { m_dynamicSellValue = coins; }
    float Strength() const;
    void SetStrength(float strength);
    /// What it holds: empty until something is put in.
    LootBundle& CustomLootBundle();
    bool HasCustomLoot() const;

    // --- what it does: _Update ---
    MatchStateID State() const { return m_matchState; }
    /// The only way from one state to another. A change that can't be is reported, and nothing happens.
    bool SetState(MatchStateID next);

    bool Idle() const { return m_matchState == MatchStateID::Idle; }
    bool IsDying() const;
    bool IsFlyingToUI() const { return m_matchState == MatchStateID::FlyingToUI; }
    /// It floats above the board and only tells something.
    bool IsASign() const;
    /// Somebody else has it, it is on its way out, or it is a mere picture: it does nothing for the player.
    bool IsBeyondReach() const;
    bool IsInASelectableState() const;
    bool IsInADraggableState() const;
    bool IsInASellableState(bool ignoreSellable) const;
    bool IsInAKillableState() const;
    bool BeingIsAttackable() const;
    bool CanSpawnObjectsRightNow() const;
    bool ShouldCheckForSpriteFlip() const { return CanDieFromTimeoutRightNow(); }
    bool CanDieFromTimeoutRightNow() const;
    bool CanLoseLifetimeRightNow() const;
    bool HasSavablePosition() const;
    virtual bool ShouldSave() const;
    /// In the file of the level it is in.
    virtual bool ShouldSaveToLevelFile() const { return ShouldSave(); }
    virtual bool CanBringHome() const;
    /// Goals count it as it comes.
    virtual bool CountsAsNew() const { return !LoadedFromSave; }
    /// With others of its kind, where it is now.
    virtual bool MayMerge() const;

    /// To the cells it has taken already.
    void TrySwitchToSwooping();
    void SwoopOffGridTo(float x, float y, bool userDirected = false);
    /// The player has let go of it in the middle of a movement, and it still glides on.
    bool IsThrown() const;
    void StopGliding();
    /// Where it will be once it has arrived, if it is on its way.
    Engine::Vec2 FloatsTo() const;
    /// To where it belonged when a merge reserved it, and for what it was sent there.
    void FloatOn();
    void TryFlyToUIAtScreenLocation(Engine::SceneObject& uiTarget, std::function<void()> hitUICallback);
    /// False when it is busy with something that must end first.
    bool TrySetToSetToDying(DeathReasonID reason, bool instakill = false,
                            float shrinkSeconds = k_timeToShrinkAndDie);
    void UpdateZ(bool force);
    /// Smaller is nearer to the player.
    float GetProperZDepth() const;

    /// Reserves it for the merge of another.
    virtual bool TryClaimForMatch(DrawnObject& requesterToIgnore);

    // --- its end: _Removal ---
    virtual void DieFromNoHP() { BreakApart(); }
    virtual void DestroyDrawnObject(DeathReasonID reason);
    void DestroyDrawnObject() { DestroyDrawnObject(m_deathReason); }
    void DestroyDrawnObject_UI_Icon();
    /// Asks the player first, if its kind says so.
    void TrySell(bool disableConfirm = false, bool ignoreSellable = false);
    void Event_TrySellConfirmed();
    /// Gives the new object, or the orb that holds it. If it can't be made this one stays.
    DrawnObject* DestroyAndReplaceWith(const MatchObjectDefinition& newDefinition,
                                       bool wasConstructed = false);
    bool HasSameMetaCellSizeAs(const DrawnObject& other) const;

    // --- taps, selection and marks: _Select ---
    virtual void Tapped();
    virtual void DoubleTapped();
    /// By a button that a tap only shows.
    bool TapsAreConfirmed() const;
    /// What a tap does by itself; the auto-tap timer runs it too.
    void TriggerTapBehavior();
    virtual void ConfirmedTap();
    void TapPaymentConfirmed();
    virtual std::string GetDescriptionForInfoBar() const;
    virtual void Select();
    bool Selected() const { return m_selected; }
    void HighlightGreen();
    void RemoveHighlight();
    bool Highlighted() const;
    static void HideDropTargetHighlightAndInfo();
    void AddGreenArrow(float x, float y);
    void RemoveGreenArrow();

    // --- being dragged, dropped, pushed and swapped: _Drag ---
    void StartingDrag() {}
    void OnDrag(Engine::Vec2 movement);
    void PlayerDroppedFromDrag();
    /// Without a drag, and it stays selected: a merge that only waited for that goes on.
    void FingerLifted();
    virtual void Deselect();
    /// What floats comes out from below fog's signs, houses, and what else the player can't move.
    void BringIntoReach();
    bool Dragging_CanBeMovedMOM() const { return Idle(); }
    void UpdateDragOrClickTargetCell(MetaCell metaCell, bool greenArrow = false,
                                     bool expectNoCurrentTarget = false, bool occupyAtOnce = false);
    void OccupyMetaCell(MetaCell newMetaCell, bool asOverlapOccupant = false);
    void VacateMetaCell();
    bool TryOccupyTargetCell();
    bool TryOverlapOccupyTargetCell();
    bool TryOccupyTargetMetaCellByPushingOccupants();
    void InvalidPlacementDrop();
    /// A free place near the given one, or an orb: it is never lost.
    void ForcePushHomelessObjectToNewLocationOrOrb(const MetaCell& near);
    bool TrySwapObjectWith_OrMatchOverlap(DrawnObject& other);
    bool SwapMetaCellsWith(DrawnObject& other);
    /// Marks what it would act on if the player let go now.
    static void ShowDropTargetHighlight(DrawnObject& target, const std::string& whatWouldHappen);
    virtual bool UpdateDragTargetFeedback(DrawnObject& /*target*/) { return false; }
    virtual void DroppedOnPotentialActionObject(DrawnObject& /*target*/, bool /*showFeedbackText*/) {}

    // --- where it is: _Motion ---
    Engine::SceneObject* Root() const;
    Engine::SceneObject* LocalPositionAnimTarget() const;
    Engine::Renderer* Renderer() const;

    /// Of the root.
    Engine::Vec3 Position() const;
    Engine::Vec2 Position2D() const { return Position().XY(); }
    float X() const { return Position().x; }
    float Y() const { return Position().y; }
    float Z() const { return Position().z; }
    /// With the offset of its animations.
    Engine::Vec3 DrawnObjectPosition() const;
    Engine::Vec2 DrawnObjectPosition2D() const { return DrawnObjectPosition().XY(); }
    Engine::Vec3 DrawnCenter() const;
    Engine::Vec3 PositionTopCenter() const;
    /// Of all that belongs to it, at its size at rest: for what is to stay above it. It may just swell.
    float TopAtRest() const;
    /// Of its picture.
    Engine::Bounds DrawnBounds() const;
    bool AtOriginalLocalTransform() const;
    bool Intersects(const DrawnObject& other) const;
    bool IsAwayFromItsCells() const;

    /// Depth stays as it is.
    void SetRootPosition(Engine::Vec2 position);
    /// With its depth.
    void SetRootPosition(float x, float y, float z);
    void SetLocalRootPosition(Engine::Vec2 position);
    void SetLocalRootPosition(float x, float y, float z);
    /// Moves the root so that the picture lands there.
    void SetDrawnPosition(Engine::Vec2 position);
    void MoveRootPosition(Engine::Vec2 movement);
    /// Units per second.
    void MoveRootPositionAtSpeedInDirection(Engine::Vec2 direction, float speed);
    /// Goes on past the destination: the caller says when it has arrived.
    void MoveRootTowardAtSpeed(Engine::Vec2 destination, float speed);
    void MoveRootToward_WithRubberBand(Engine::Vec2 destination, float ratioPerFrame, float maxSpeed);
    void MoveOffGridObjInBoundsIfNeeded();
    /// Of the animation holder.
    void SetLocalPosition(float x, float y, float z);
    void SetLocalScaleToXOnLargestSide(float size);
    void ScaleRestingScale(float factor);
    void RestoreLocalScale();
    void RestoreLocalRotation();
    void RestoreLocalPositionScaleRotation();

    // --- fields that its neighbours read and write ---
    /// The cells it holds. None for off-grid objects.
    MetaCell m_metaCell;
    /// The cells it is headed for; at rest the same.
    MetaCell m_targetMetaCell;

    std::int32_t m_tapsLeft = 0;
    std::int32_t m_startingTaps = 0;
    bool m_onTapCostPaid = false;
    std::int32_t m_spawnChargesLeft = 0;
    std::optional<Timer> m_deathTimer;
    std::optional<Timer> m_autoTapTimer;
    std::optional<Timer> m_tapRechargeTimer;
    std::optional<TimeStamp> m_tapToSendDragonTimeStamp;
    const Engine::AudioClip* OnTapAudioOverride = nullptr;

    Engine::Handle<Component_FilledWithDeath> DeathComponent;
    Engine::Handle<Component_BaseAnimTween> m_baseAnimComponent;
    Engine::Handle<Component_ObjectLabel> ObjectLabel;
    Engine::Handle<Component_ObjectContainer> ObjContainer;

    /// Set by those who make it.
    bool MakeImmuneToDeathOnCreation = false;
    bool CreatedDuringFreshMapLoad = false;
    /// Dragons have finished it.
    bool m_justBuilt = false;
    bool DroppedFromInstanceLoot = false;
    bool LoadedFromSave = false;
    bool WasDeadWhenSaved = false;
    bool IsIcon = false;
    /// The wind carries it past: it is nobody's yet, and in no save.
    bool IsAdrift = false;
    bool ForceUpdateZ = false;

    /// Of a chest that holds an offer.
    std::string AssignedBundleID;

    /// What animations come back to.
    Engine::Vec3 m_restingScale{1, 1, 1};
    Engine::Vec3 m_originalScale{1, 1, 1};
    Engine::Vec3 m_originalPosition;
    Engine::Rotation m_originalRotation;
    float m_originalHeightOffsetToTop = 0;
    int m_originalSortingLayerID = 0;

  protected:
    Engine::Handle<Engine::SceneObject> m_root;
    Engine::Handle<Engine::SceneObject> m_localPositionAnimTarget;
    DeathReasonID m_deathReason = DeathReasonID::None;

  private:
    // _Registry
    void SetGuid();
    void ResetToNewGuid();
    void AddToGuidMap();
    void AddToCategoryLists();
    void RemoveFromCategoryLists();

    // _Factory
    static DrawnObject* Instantiate(ObjectTemplate prefab);
    void AddParticles(ObjectTemplate particles, float zPush);
    void AppearWithEffects(ObjectTemplate particles, float particlesZPush, bool shakeCamera);

    // _Init, _Decorations
    void BuildRoots();
    bool FindDefinition();
    std::int32_t DeathLevelHere() const;
    void InitLocalDataFromDefinition_Universal();
    void InitLocalDataFromDefinition_InLevelOnly();
    /// False when there was no room: then it is in an orb, and this one is gone.
    bool TryPlace();
    bool TryPlaceWhileLevelLoads();
    void MoveIntoNewLootOrb();
    void Init_TrySatisfyGoals();
    void TellOfCreation();
    /// The level may ask for so many living things of this kind.
    void TryWinLevel() const;
    void TryInitTapVisualizer();
    void TryGiveCreationPoints();
    bool MayDropBonusPoints() const;
    void TryCreateChainBonusEssence();
    void TryAddWinObjectParticles();
    void TryShowCreationDialog();
    bool AddArrow(const char* templateName);

    // _Record
    /// False when the record lacks something that the object can't be without.
    bool InitFromSaveData(const SaveData_DrawnObject& record);
    bool InitPartsFromSaveData(const SaveData_DrawnObject& record);
    void InitCountersFromSaveData(const SaveData_DrawnObject& record);
    /// Also what was made in this very frame, and what that brings along.
    static void InitializeAll();
    /// What has come of a merge, and what floats to where the player has sent or thrown it. True when some of
    /// it merges.
    static bool BringToRestWhatMayMerge();

    // _Update
    void CheckMetaCells() const;
    void Update_FirstIdle();
    void Update_SwoopToCell();
    /// True when it has arrived.
    bool GlideTo(Engine::Vec2 target);
    void ArriveInCell();
    void Update_SwoopToOffGridLocation();
    void ArriveOffGrid();
    /// Without the glide.
    void ArriveAtOnce();
    void Update_FlyingToUI();
    void UpdateDying();
    bool DropsLootOnDeath() const;
    /// What dies is in no save: what it leaves behind must be.
    static void DropAllDeathLoot();
    void TriggerDeathLootTableAndKillMe();
    void UpdateLifetimeAndTimers();
    void TryReplenishTap();

    // _Select
    void ShowConfirmationPopup();
    void ShowTipsOnSelection() const;
    void UpdateEverTapped();
    void SetGridObjectHighlight(const std::string& templateBaseName);
    /// The highlight of a colour that has the size of its place.
    std::string GetFootprintHighlight(const std::string& color) const;
    std::string Footprint() const;

    // _Drag
    /// Sends a dragon to work on what it was put down on.
    void CheckForDropOnMonsterActionTarget(Engine::Vec2 pointedAt);
    /// What it would act on: something of use where the player points, else what it is above.
    DrawnObject* GetDropTarget(Engine::Vec2 pointedAt) const;
    DrawnObject* GetDropTargetUnder(Engine::Vec2 point) const;
    /// It counts as standing where it is headed, and only its picture is still on the way: nobody holds it,
    /// and it won't lead a merge there.
    bool GlidesToItsPlace() const;
    /// Something may have come to lie beside its place while the player held it there.
    void LookForNewNeighbours();
    void ComeToRest();
    /// True while what stands there is part of a merge, or has just come of one and may go on: until that is
    /// over it stays above.
    bool WaitsForAMerge();
    void PushOccupantsOrGoBack();
    /// What stands where it is headed; null when that is nothing, or itself.
    DrawnObject* GetObstacle() const;
    /// Nothing goes on top of its like on dead land: it merges with it from beside. None if it doesn't.
    MetaCell FindPlaceToMergeFrom();
    void GoBackToOwnPlace();
    void UpdatePushListForNewTargetMetaCell();
    void ClearCurrentPushList();
    void AddToPushList(DrawnObject& occupant);
    void RemoveFromPushList(std::size_t index);

    static const StaticState::Registration s_sceneReset;
    static const StaticState::Registration s_processReset;
    static std::uint64_t s_highestGuidFound;
    static Engine::Handle<Engine::SceneObject> s_dropTargetHighlight;
    static Engine::Handle<DrawnObject> s_dropTargetMostRecentTarget;

    std::uint64_t m_guid = k_NO_GUID;
    MatchStateID m_matchState = MatchStateID::Idle;
    mutable Engine::Handle<Engine::Renderer> m_renderer;

    bool m_initialized = false;
    bool m_isRegistered = false;
    bool m_destroyedProperly = false;
    bool m_onDestroyCalled = false;
    bool m_didFirstIdleUpdate = false;
    bool m_selected = false;
    bool m_instakillOverride = false;
    bool m_userDirectedOffGridSwoop = false;

    std::int32_t m_lastHarvestTapChargeTotalForShrink = 0;
    std::optional<std::int32_t> m_dynamicSellValue;
    float m_dynamicStrength = 0;
    std::unique_ptr<LootBundle> m_customLootBundle;

    Engine::Vec3 m_lastPosition;
    Engine::Vec2 m_offGridSwoopTarget;
    Engine::Handle<Engine::SceneObject> m_uiTarget;
    std::function<void()> m_hitUICallback;

    Engine::Handle<Engine::SceneObject> m_lock;
    Engine::Handle<Engine::SceneObject> m_tapArrow;
    Engine::Handle<Engine::SceneObject> m_highlight;
    Engine::Handle<DrawnObject> m_greenDownArrow;

    Engine::Handle<Component_DragMomentum> m_dragMomentum;
    Engine::Handle<TapsLeft_Visualizer> m_tapVisualizer;
    /// What would be pushed aside if the player let go now.
    std::vector<Engine::Handle<DrawnObject>> m_pushList;
};

}  // namespace Quorlan::Velmora
