#include "city/grid/RoadBuilder.h"

#include "city/grid/City.h"
#include "city/scenery/StyledMaterial.h"
#include "city/settings/CitySettings.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassSystem.h"

using GlobalGameMessages::SeasonPassStartMessage;

REGISTER_COMPONENT(Road);
REGISTER_COMPONENT(RoadBuilder);

void Road::SetArms(const Vec4& paving) {
    static const ShaderProperty kArms("_Arms");
    _renderer->Properties().SetVector(kArms, paving);
}

void RoadBuilder::Awake() {
    _disposable += Broker::On<SeasonPassStartMessage>().Subscribe([this](const SeasonPassStartMessage& message) {
        UpdateMaterials(message.HasGraphicStyle, message.GraphicStyle);
    });
}

Task<> RoadBuilder::Init() {
    const auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
    return UpdateMaterials(season.HasGraphicStyle(), season.SeasonPassGraphicStyle(false));
}

// Also of the roads that are laid later.
Task<> RoadBuilder::UpdateMaterials(bool hasGraphicStyle, std::string graphicStyle) {
    Material *grass = grassMaterial.Get(), *plot = plotMaterial.Get();
    _roadMaterial = roadMaterial.Get();
    if (hasGraphicStyle) {
        _roadMaterial = co_await LoadStyledMaterial(roadMaterial.Get(), graphicStyle);
        grass = co_await LoadStyledMaterial(grass, graphicStyle);
        plot = co_await LoadStyledMaterial(plot, graphicStyle);
    }
    plotMaterial->properties = plot == plotMaterial.Get() ? PropertyBlock() : plot->properties;
    for (const auto& road : roads) road->SetMaterial(_roadMaterial);
    grassRenderer->SetSharedMaterial(grass);
}

void RoadBuilder::CleanUp() {
    for (const auto& road : roads)
        if (road) road->Owner().Destroy();
    roads.clear();
    roadPos.clear();
}

// --- where

// Each cell has the roads at its upper sides; those at the lower border of the board belong to cells beyond it.
void RoadBuilder::Build() {
    for (int x = -1; x < settings->size; ++x)
        for (int z = -1; z < settings->size; ++z) BuildAt(x, z);
}

void RoadBuilder::BuildAroundBuilding(const std::vector<Place*>& buildPlaces) {
    for (const Place* place : buildPlaces) {
        const int x = place->X, z = place->Z;
        BuildAt(x, z);
        if (x == 0) BuildAt(-1, z);
        if (z == 0) BuildAt(x, -1);
        if (x == 0 && z == 0) BuildAt(-1, -1);
    }
}

void RoadBuilder::BuildAt(int x, int z) {
    const auto [pos00, pos01, pos10, pos11, paving] = GetRoadValues(x, z);
    AddRoad({paving.x, 0, paving.x, 0}, (pos00 + pos01) * 0.5f);
    AddRoad({0, paving.y, 0, paving.y}, (pos00 + pos10) * 0.5f);
    AddRoad(paving, (pos00 + pos01 + pos10 + pos11) * 0.25f);
}

// A road runs wherever one building ends. Between houses only every fourth one is a street. The others are paths
// through the gardens: they give a large city quarters in which the eye can rest.
static float PavingBetween(const IBuilding* one, const IBuilding* other, int line) {
    constexpr int kQuarter = 4;
    constexpr float kStreet = 1, kPath = 0.25f;
    if (one == other) return 0;
    return one && other && line % kQuarter != 0 ? kPath : kStreet;
}

RoadBuilder::RoadValues RoadBuilder::GetRoadValues(int x, int z) const {
    const auto on = [this](int x, int z) {
        const Place* place = city->GetPlace(x, z);
        return place ? place->Building() : nullptr;
    };
    const IBuilding *b00 = on(x, z), *b01 = on(x, z + 1), *b10 = on(x + 1, z), *b11 = on(x + 1, z + 1);
    return {city->GetWorldPosition(x, z),
            city->GetWorldPosition(x, z + 1),
            city->GetWorldPosition(x + 1, z),
            city->GetWorldPosition(x + 1, z + 1),
            {PavingBetween(b00, b01, z + 1), PavingBetween(b00, b10, x + 1), PavingBetween(b10, b11, z + 1),
             PavingBetween(b01, b11, x + 1)}};
}

// --- what

void RoadBuilder::AddRoad(const Vec4& paving, const Vec3& pos) {
    Piece piece = GetRoadPrefab(paving.x > 0, paving.y > 0, paving.z > 0, paving.w > 0);
    if (!piece.original) return;
    const int quarterTurns = int(piece.angle) / 90;
    for (int arm = 0; arm < 4; ++arm) piece.arms[arm] = paving[(arm - quarterTurns + 4) % 4];
    if (!UpdateRoadIfNeeded(piece, pos)) CreateRoad(piece, pos);
}

RoadBuilder::Piece RoadBuilder::GetRoadPrefab(bool r1, bool r2, bool r3, bool r4) const {
    const Template *straight = settings->road.Get(), *corner = settings->road90.Get(), *t = settings->roadT.Get();
    const Piece pieces[16] = {
        {},
        {straight, 0},
        {straight, 90},
        {corner, 180},  // none, r1, r2, both
        {straight, 0},
        {straight, 0},
        {corner, 90},
        {t, 180},  // with r3
        {straight, 90},
        {corner, -90},
        {straight, 90},
        {t, -90},  // with r4
        {corner, 0},
        {t, 0},
        {t, 90},
        {settings->roadX.Get(), 0},  // with both
    };
    return pieces[r1 | r2 << 1 | r3 << 2 | r4 << 3];
}

static Quat TurnOf(const Template& original, float angle) {
    return original.Original().LocalRotation() * Euler(0, 0, angle);
}

bool RoadBuilder::UpdateRoadIfNeeded(const Piece& piece, const Vec3& pos) {
    const auto found = std::ranges::find(roadPos, pos);
    if (found == roadPos.end()) return false;
    const auto road = roads.begin() + (found - roadPos.begin());
    if ((*road)->Owner().Name() == piece.original->Original().Name()) {
        (*road)->Owner().SetRotation(TurnOf(*piece.original, piece.angle));
        (*road)->SetArms(piece.arms);
        return true;
    }
    (*road)->Owner().Destroy();
    roads.erase(road);
    roadPos.erase(found);
    return false;
}

void RoadBuilder::CreateRoad(const Piece& piece, const Vec3& pos) {
    const SceneObject& original = piece.original->Original();
    SceneObject& object = Instantiate(original, pos, TurnOf(*piece.original, piece.angle), roadsRoot.Get());
    object.SetName(original.Name());
    Road& road = *object.GetComponent<Road>();
    road.SetMaterial(_roadMaterial);
    road.SetArms(piece.arms);
    roads.emplace_back(road);
    roadPos.push_back(pos);
}
