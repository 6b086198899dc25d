#pragma once
#include "core/remote_config/ModelProcessor.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "core/util/Tags.h"
#include "core/util/pools/SceneObjectPoolSystem.h"
#include "engine/Engine.h"
#include "engine/assets/FieldReader.h"
#include "engine/assets/Template.h"
#include "engine/base/Random.h"
#include "engine/physics/colliders/BoxCollider.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/PieceLayersEntries.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "pieces/looks/PiecesSkinData.h"
#include "pieces/making/PiecesManager.h"
#include "tests/TemporaryFolder.h"

// A start ends with the last system that answers later than at once.
struct LastSystem : Corvex::System {
    void Init(OnSystemInit onSystemInit) override {
        Timers::NextFrame([this, onSystemInit] { OnInit(onSystemInit); }).Forget();
    }
};

// The systems that a board needs, running without the game around them.
struct Services {
    Services() {
        ModelProcessor::InitConfigModelData();  // no live features, whatever ran before
        root->SetActive(false);
        SceneObject& assets = SceneObject::Create("Assets", root.Get());
        SceneObject& components = SceneObject::Create("Components", root.Get());
        SceneObject::Create("Pools", &components).AddComponent<SceneObjectPoolSystem>();
        Assets::Get<Template>("effects/ParticlesManager")->Instantiate(&components).SetName("Effects");
        Assets::Get<Template>("haptics/HapticManager")->Instantiate(&components).SetName("Haptics");
        SceneObject::Create("Last", &components).AddComponent<LastSystem>();
        Fill(assets.AddComponent<AssetServices>(),
             {{"_assetSystems",
               {"systems/Logger", "systems/GameSettings", "systems/PlayerDataSystem", "systems/SoundsSystem",
                "systems/FeaturesSystem", "systems/PrelevelBoostersSystem", "systems/TutorialSystem",
                "systems/PersistenceDataSystem"}}});
        Fill(components.AddComponent<ComponentServices>(),
             {{"_systems", {"Components/Pools", "Components/Effects", "Components/Haptics", "Components/Last"}}});
        Fill(root->AddComponent<ServiceLocator>(), {{"_systemHolders", {"Assets", "Components"}}});
        root->SetActive(true);
        for (int i = 0; i < 100 && !ServiceLocator::IsReady(); ++i) engine.Frame(0.02);
    }
    ~Services() {
        if (root) root->DestroyNow();
    }
    template <class T>
    void Fill(T& component, const json::object& fields) {
        FieldReader("the services", [this](std::string_view name) {
            return root->Find(name);
        }).Read(FieldsOf<T>(), &component, fields);
    }

    TemporaryFolder data;
    Engine engine{{.isHeadless = true, .data = data.path, .seed = 1, .startTime = 1700000000}};
    Ref<SceneObject> root = SceneObject::Create("Services");
};

// A room with a floor and walls and real pieces in it, without a level around them.
struct Board {
    static constexpr float kHalfWidth = 3.7f, kMuzzle = 8.4f;

    explicit Board(std::uint64_t seed = 1) : random(seed) {
        Wall({0, -1, 0}, {12, 2, 4});
        Wall({-kHalfWidth - 1, 12, 0}, {2, 28, 4});
        Wall({kHalfWidth + 1, 12, 0}, {2, 28, 4});
        SceneObject::Create("Pool", &root).SetActive(false);
        SceneObject::Create("Pieces", &root);
        FieldReader("the board", [this](std::string_view name) { return root.Find(name); })
            .Read(FieldsOf<PiecesManager>(), &manager,
                  json::object{{"_piecesPoolParent", "Pool"},
                               {"_piecesParent", "Pieces"},
                               {"_pieceLayersEntries", "level/PieceLayersEntries"},
                               {"_chainReactions", "level/ChainReactions"}});
        manager.Init(ServiceLocator::GetService<GameSettings>()->GameData().PiecesSkinData());
    }
    ~Board() {
        manager.DeInit();
        root.Destroy();
    }

    void Wall(const Vec3& position, const Vec3& size) {
        SceneObject& wall = SceneObject::Create("wall", &root);
        wall.SetLayer(Layers::BORDER_INT);
        wall.SetTag(std::string(Tags::BORDER));
        wall.SetPosition(position);
        wall.AddComponent<BoxCollider>().SetSize(size);
    }

    static PieceDefinition Ball(int tier, int id = -1) { return Definition(tier, {PieceLayerTypes::Merge}, id); }
    static PieceDefinition Definition(int tier, std::initializer_list<PieceLayerTypes> layers, int id = -1) {
        PieceDefinition definition(id, PieceValue::CreatePieceValueFromGlobalTier(tier));
        for (const PieceLayerTypes kind : layers)
            definition.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(kind));
        return definition;
    }

    Piece& Add(int tier, const Vec3& position) { return manager.CreateNoNotifiedPiece(Ball(tier), position); }
    Piece& Shoot(int tier, float x) {
        Piece& ball = Add(tier, {x, kMuzzle, 0});
        ball.InShooter();
        ball.Shoot({0, -15, 0});
        return ball;
    }
    Piece& Shoot() { return Shoot(1 + int(Share() * 5), -3 + 6 * Share()); }

    // Rows of balls with some boxes above each other, which have yet to fall together.
    void Fill(int count, int highestTier = 6) {
        for (float y = 0.8f; count > 0; y += 1.15f)
            for (float x = -kHalfWidth + 0.6f; x < kHalfWidth - 0.5f && count > 0; x += 1.18f, --count)
                AddAny(1 + int(Share() * float(highestTier)), {x + 0.1f * Share(), y, 0});
    }

    Piece& AddAny(int tier, const Vec3& position) {
        constexpr float kBoxes = 0.15f;
        if (Share() > kBoxes) return Add(tier, position);
        return manager.CreateNoNotifiedPiece(Definition(tier, {PieceLayerTypes::Box}), position);
    }

    bool IsAsleep() const { return manager.PieceFinder().AreAllPiecesSleeping(); }
    float Share() {
        random = random * 6364136223846793005ull + 1442695040888963407ull;
        return float(random >> 40) / float(1 << 24);
    }

    SceneObject& root = SceneObject::Create("board");
    PiecesManager& manager = root.AddComponent<PiecesManager>();
    std::uint64_t random;
};
