/*
 * Builds navigation meshes, either at once or on a worker. The sources are copied into a job on
 * the calling side, the worker turns that copy into ground, and Poll hands the ground to its mesh
 * once a frame. Builds of a mesh are numbered, so that an older result can't replace a newer one.
 */
#include "engine/navigation/NavMeshBuilder.h"

#include <atomic>

#include "engine/base/Clock.h"
#include "engine/base/Worker.h"
#include "engine/navigation/NavGeometry.h"
#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavMesh.h"

namespace {
struct Job {
    Ref<NavMeshData> mesh;
    int number = 0;  // among the builds of this mesh
    NavGeometry geometry;
    std::shared_ptr<NavBuild> build = std::make_shared<NavBuild>();

    // The worker writes the ground first and sets isReady last; Poll touches the ground only after
    // it has seen the flag.
    std::atomic<bool> isOutdated = false, isReady = false;
    std::shared_ptr<dtNavMesh> ground;
};

struct BuildYard {
    std::vector<std::shared_ptr<Job>> jobs;  // in the order of asking
    Worker worker;
};
std::unique_ptr<BuildYard> yard;

NavGeometry Collect(std::span<const NavSource> sources, const Bounds& box, const NavSettings& settings) {
    NavGeometry geometry;
    geometry.bounds = box;
    geometry.settings = settings;
    for (const NavSource& source : sources) geometry.Add(source);
    return geometry;
}
}  // namespace

void NavMeshBuilder::Update(NavMeshData& mesh, std::span<const NavSource> sources, const Bounds& box,
                            const NavSettings& settings) {
    // A build at once also outranks those still under way: if number 3 is in the background, this
    // one is 4, and Poll throws 3 away.
    mesh._taken = ++mesh._asked;
    mesh.Take(BuildGround(Collect(sources, box, settings)));
    NavMesh::TellChanged(mesh);
}

std::shared_ptr<const NavBuild> NavMeshBuilder::UpdateInBackground(NavMeshData& mesh,
                                                                   std::span<const NavSource> sources,
                                                                   const Bounds& box, const NavSettings& settings) {
    if (!yard) yard = std::make_unique<BuildYard>();
    // An outdated job that hasn't started skips its build; one that is already running finishes,
    // and its ground is dropped in Poll.
    for (const auto& earlier : yard->jobs)
        if (earlier->mesh == &mesh) earlier->isOutdated = true;

    const auto job = std::make_shared<Job>();
    job->mesh = mesh;
    job->number = ++mesh._asked;
    job->geometry = Collect(sources, box, settings);
    yard->jobs.push_back(job);
    yard->worker.Do([job] {
        if (!job->isOutdated) job->ground = BuildGround(job->geometry);
        job->isReady = true;
    });
    return job->build;
}

void NavMeshBuilder::Poll() {
    if (!yard || yard->jobs.empty()) return;
    // Waits for the worker, so that under a simulated clock the result doesn't depend on how fast
    // it is.
    if (Clock::IsSimulated()) yard->worker.Finish();
    // Only the front is looked at: a job that is ready behind an unfinished one waits for it.
    while (!yard->jobs.empty() && yard->jobs.front()->isReady) {
        const std::shared_ptr<Job> job = yard->jobs.front();
        yard->jobs.erase(yard->jobs.begin());
        // Set for dropped builds too, or whoever asks about one would wait forever.
        job->build->isDone = true;
        if (!job->mesh || job->isOutdated || job->number < job->mesh->_taken) continue;
        job->mesh->_taken = job->number;
        job->mesh->Take(std::move(job->ground));
        NavMesh::TellChanged(*job->mesh);
    }
}

void NavMeshBuilder::Close() { yard = nullptr; }
