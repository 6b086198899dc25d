/*
 * Collects quads and draws them in few calls without changing what lies on top of what. Add stores
 * four corners and the number of their kind; Draw then drops hidden quads, sorts the rest into
 * runs of one kind, lists their triangles run by run, uploads everything and draws it. A quad may
 * join an earlier run only if it touches nothing in the runs after that one, judged on a coarse
 * grid over the view. Solid parts are kept in a list of their own, which DrawSolid has to draw
 * before Draw can let them hide anything. All of it shares one static batch.
 */
#include "engine/render/gpu/PaintBatch.h"

#include "engine/render/Camera.h"
#include "engine/render/gpu/PaintCovers.h"
#include "engine/render/gpu/PictureAtlas.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/text/GlyphAtlas.h"

namespace {
// Four corners each make 64000, which still fits the 16-bit corner numbers that end at 65535.
constexpr int kMostQuads = 16000;
constexpr int kMostRunsBack = 16;  // that a quad may pass on its way to its like

// DrawRuns picks by the number of the Paint, so the order here has to follow that enum.
const std::string kPrograms[] = {"paint#PICTURE", "paint#OWN_PICTURE", "paint#LETTER", "paint#BOX", "paint#BAND"};

// A part of the view, in cells from its lower left; to the last one.
struct Cells {
    static constexpr int kAcross = 64, kUp = 128;
    int left = 0, right = kAcross - 1, bottom = 0, top = kUp - 1;

    static Cells None() { return {.bottom = 1, .top = 0}; }  // out of sight, it touches nothing
    // From left 2 to right 4, the shift by 61 leaves three ones, and moving them up by 2 sets bits
    // 2 to 4.
    std::uint64_t Row() const { return ~0ull >> (kAcross - 1 - (right - left)) << left; }
};

// Quads of one kind that are drawn by one call, and where.
struct PaintRun {
    int kind = 0, quads = 0;
    // One bit for each cell, one number for each row.
    std::array<std::uint64_t, Cells::kUp> cover{};

    bool Touches(const Cells& cells) const {
        for (int y = cells.bottom; y <= cells.top; ++y)
            if (cover[y] & cells.Row()) return true;
        return false;
    }
    int CellCount() const {
        int count = 0;
        for (const std::uint64_t row : cover) count += std::popcount(row);
        return count;
    }
    void Cover(const Cells& cells) {
        for (int y = cells.bottom; y <= cells.top; ++y) cover[y] |= cells.Row();
    }
};

// Quad q owns kindOf[q] and the vertices from 4q to 4q + 3, so these lists must grow and shrink
// together. The runs and corners are worked out anew for each drawing.
struct Batch {
    std::vector<PaintVertex> vertices, solid;
    std::vector<PaintBatch::Kind> kinds;
    std::vector<std::uint16_t> kindOf, runOf;  // quad by quad
    PaintCovers covers;
    std::vector<PaintRun> runs;
    std::vector<std::uint16_t> corners;  // of the triangles, run by run
    unsigned array = 0, vertexBuffer = 0, cornerBuffer = 0;
    int life = 0;
};
Batch batch;

Cells CellsOf(const PaintVertex* corners, const Mat4& viewProjection) {
    Vec2 least(1e9f), most(-1e9f);
    for (int i = 0; i < 4; ++i) {
        const Vec4 at = viewProjection * Vec4(corners[i].position, 1);
        // Such a corner has no place on the screen, so the quad counts as covering all cells and
        // passes no run that covers anything.
        if (at.w <= 0) return {};  // partly behind the eye
        least = glm::min(least, Vec2(at) / at.w);
        most = glm::max(most, Vec2(at) / at.w);
    }
    if (most.x < -1 || most.y < -1 || least.x > 1 || least.y > 1) return Cells::None();
    const Vec2 count(Cells::kAcross, Cells::kUp);
    // From -0.5 to 0 across becomes cells 16 to 32. The upper limit keeps an edge at exactly 1 in
    // the last cell.
    const Vec2Int from(glm::clamp((least + 1.f) / 2.f * count, Vec2(0), count - 1.f));
    const Vec2Int to(glm::clamp((most + 1.f) / 2.f * count, Vec2(0), count - 1.f));
    return {from.x, to.x, from.y, to.y};
}

// The first run of that kind with nothing in the way after it: so the least comes to lie on top of it. Else a new one.
int FindRun(int kind, const Cells& cells) {
    int found = int(batch.runs.size());
    for (int i = found - 1; i >= 0 && i >= int(batch.runs.size()) - kMostRunsBack; --i) {
        // The kind is noted before the touch is tested: a run of the same kind may take a quad
        // that overlaps it, as later quads of a run are drawn over earlier ones.
        if (batch.runs[i].kind == kind) found = i;
        if (batch.runs[i].Touches(cells)) break;
    }
    if (found == int(batch.runs.size())) batch.runs.push_back({kind});
    return found;
}

void SortIntoRuns(const View& view) {
    const std::size_t quads = batch.kindOf.size();
    batch.runs.clear();
    batch.runOf.assign(quads, 0);
    // A single kind can't get out of order, so no cells are needed. The paint number below can be
    // left out too, since a lone run is never mixed.
    if (batch.kinds.size() == 1) {
        batch.runs.push_back({0, int(quads)});
        return;
    }
    for (std::size_t quad = 0; quad < quads; ++quad) {
        const Cells cells = CellsOf(&batch.vertices[quad * 4], view.viewProjection);
        const int run = FindRun(batch.kindOf[quad], cells);
        batch.runs[run].Cover(cells);
        // In a mixed call quads of several paints share one program, so each corner carries the
        // number of its paint.
        for (int i = 0; i < 4; ++i) batch.vertices[quad * 4 + i].look.w = float(batch.kinds[batch.kindOf[quad]].paint);
        ++batch.runs[run].quads;
        batch.runOf[quad] = std::uint16_t(run);
    }
}

void ListCorners() {
    static std::vector<std::size_t> next;
    next.clear();
    std::size_t start = 0;
    for (const PaintRun& run : batch.runs) {
        // Where the run's next corner goes: runs of 2 and 1 quads begin at 0 and 12, and 18
        // corners are listed in all.
        next.push_back(start);
        start += std::size_t(run.quads) * 6;
    }
    batch.corners.resize(start);
    // Quads are visited in the order they were added, which keeps that order within each run.
    for (std::size_t quad = 0; quad < batch.runOf.size(); ++quad)
        for (const int corner : {0, 1, 2, 0, 2, 3})
            batch.corners[next[batch.runOf[quad]]++] = std::uint16_t(quad * 4 + corner);
}

void MakeBuffers() {
    batch.life = Gpu::Life();
    glGenVertexArrays(1, &batch.array);
    glGenBuffers(1, &batch.vertexBuffer);
    glGenBuffers(1, &batch.cornerBuffer);
    // The array records the corner buffer and the descriptions below, so it has to be bound before
    // them.
    glBindVertexArray(batch.array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, batch.cornerBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, batch.vertexBuffer);
    const auto describe = [](int place, int parts, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(place);
        // Bytes reach the shader as 0 to 1, floats as they are. The offset counts within the
        // vertex buffer bound above.
        glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(PaintVertex),
                              reinterpret_cast<void*>(offset));
    };
    describe(Shader::Position, 3, GL_FLOAT, offsetof(PaintVertex, position));
    describe(Shader::Layer, 1, GL_FLOAT, offsetof(PaintVertex, layer));
    describe(Shader::Uv, 2, GL_FLOAT, offsetof(PaintVertex, uv));
    describe(Shader::VertexColor, 4, GL_UNSIGNED_BYTE, offsetof(PaintVertex, ink));
    describe(Shader::Border, 4, GL_UNSIGNED_BYTE, offsetof(PaintVertex, border));
    describe(Shader::Shape, 4, GL_FLOAT, offsetof(PaintVertex, shape));
    describe(Shader::Corners, 4, GL_FLOAT, offsetof(PaintVertex, corners));
    describe(Shader::Look, 4, GL_FLOAT, offsetof(PaintVertex, look));
}

void Upload(const std::vector<PaintVertex>& vertices) {
    // Names from an earlier life of the context, or none at all, mean that the buffers have to be
    // made first.
    if (!Gpu::Knows(batch.array, batch.life)) MakeBuffers();
    glBindVertexArray(batch.array);
    glBindBuffer(GL_ARRAY_BUFFER, batch.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(PaintVertex), vertices.data(), GL_STREAM_DRAW);
    // This fills the corner buffer that the bound array remembers; each corner takes 2 bytes.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, batch.corners.size() * 2, batch.corners.data(), GL_STREAM_DRAW);
}

void BindTextureOf(const PaintBatch::Kind& kind) {
    if (kind.paint == Paint::Picture) glBindTexture(GL_TEXTURE_2D_ARRAY, PictureAtlas::Sheets());
    if (kind.paint == Paint::OwnPicture) glBindTexture(GL_TEXTURE_2D, kind.texture);
    if (kind.paint != Paint::Letter) return;
    const unsigned letters = GlyphAtlas::Texture();  // may bind it to fill it
    glActiveTexture(GL_TEXTURE0 + Shader::kLetterUnit);
    glBindTexture(GL_TEXTURE_2D, letters);
    // Pictures are bound to unit 0, and the next binding counts on it being the active one.
    glActiveTexture(GL_TEXTURE0);
}

// Signs over the heads of a crowd, each behind the next head: a little of everything, over and over.
bool CanMix(const PaintRun& run) {
    // An eighth of the view: 1024 of its 8192 cells.
    constexpr int kMostCells = Cells::kAcross * Cells::kUp / 8;
    const Paint paint = batch.kinds[run.kind].paint;
    // A picture with its own texture is left out because one call can't change textures between
    // quads.
    return paint != Paint::OwnPicture && paint != Paint::Band && run.CellCount() <= kMostCells;
}

// How many runs one call can draw, from that one on.
std::size_t CountMixed(std::size_t first) {
    std::size_t end = first;
    // One call has one clip, so a run with another clip ends the mixture.
    const Rect& clip = batch.kinds[batch.runs[first].kind].clip;
    while (end < batch.runs.size() && CanMix(batch.runs[end]) && batch.kinds[batch.runs[end].kind].clip == clip) ++end;
    // A first run that can't be mixed still counts as one, or DrawRuns would never move on.
    return std::max<std::size_t>(1, end - first);
}

void DrawRuns(const View& view) {
    static const std::string kMixed = "paint#MIXED";
    std::size_t start = 0;
    for (std::size_t first = 0, count; first < batch.runs.size(); first += count) {
        count = CountMixed(first);
        int quads = 0;
        for (std::size_t i = first; i < first + count; ++i) quads += batch.runs[i].quads;
        const PaintBatch::Kind& kind = batch.kinds[batch.runs[first].kind];
        if (const Shader* shader = Shader::Find(count > 1 ? kMixed : kPrograms[int(kind.paint)])) {
            shader->Use(view);
            Gpu::SetClip(&kind.clip);
            // A mixed call may hold pictures and letters, so both textures are bound, each to its
            // own unit.
            BindTextureOf(count > 1 ? PaintBatch::Kind{Paint::Picture} : kind);
            if (count > 1) BindTextureOf({Paint::Letter});
            // The offset is in bytes: after 2 quads, or 12 corners, it is 24.
            glDrawElements(GL_TRIANGLES, quads * 6, GL_UNSIGNED_SHORT, reinterpret_cast<const void*>(start * 2));
        }
        // This moves on even if the program wasn't found, so that later runs still read their own
        // corners.
        start += std::size_t(quads) * 6;
    }
}

PaintVertex* AddCorners(std::vector<PaintVertex>& vertices, float layer) {
    // Layers grow with the order of adding and stay below 1: the first quad has 1/16001, the last
    // that fits 16000/16001.
    vertices.insert(vertices.end(), 4, PaintVertex{.layer = layer / float(kMostQuads + 1)});
    // The pointer holds only until the same list grows again, so the caller has to fill in the
    // corners before that.
    return &vertices[vertices.size() - 4];
}
}  // namespace

PaintVertex* PaintBatch::Add(const Kind& kind) {
    auto& kinds = batch.kinds;
    // Searches from the newest kind backwards; the index stays one above the match, so 0 means
    // that there is none.
    std::size_t index = kinds.size();
    while (index > 0 && !(kinds[index - 1] == kind)) --index;
    if (index == 0) {
        kinds.push_back(kind);
        index = kinds.size();
    }
    batch.kindOf.push_back(std::uint16_t(index - 1));
    return AddCorners(batch.vertices, float(batch.kindOf.size()));
}

// After 3 ordinary quads a solid one gets layer 3.5, between the third and the fourth.
PaintVertex* PaintBatch::AddSolid() { return AddCorners(batch.solid, float(batch.kindOf.size()) + 0.5f); }

// The number of quads so far marks the cover's place in their order.
void PaintBatch::Cover(const Rect& pixels, const Rect& clip) { batch.covers.Add(pixels, clip, batch.kindOf.size()); }
bool PaintBatch::IsEmpty() { return batch.kindOf.empty(); }
bool PaintBatch::IsFull() { return batch.kindOf.size() >= kMostQuads; }

// False means that nothing was drawn and the depth holds no solid parts of this batch.
bool PaintBatch::DrawSolid(const View& view) {
    const Shader* shader = batch.solid.empty() ? nullptr : Shader::Find(kPrograms[int(Paint::Picture)]);
    if (!shader) return false;
    Gpu::SetBlend(BlendMode::Opaque);
    Gpu::SetDepth(Gpu::Depth::SolidLayers);
    // Going from the nearest to the farthest lets the depth test spare the pixels that are hidden
    // anyway. Draw lists its own corners later, so these may be overwritten.
    batch.corners.clear();
    for (std::size_t quad = batch.solid.size() / 4; quad-- > 0;)  // the nearest first
        for (const int corner : {0, 1, 2, 0, 2, 3}) batch.corners.push_back(std::uint16_t(quad * 4 + corner));
    Upload(batch.solid);
    shader->Use(view);
    Gpu::SetClip(&view.pixels);
    glActiveTexture(GL_TEXTURE0);
    BindTextureOf({Paint::Picture});
    glDrawElements(GL_TRIANGLES, int(batch.corners.size()), GL_UNSIGNED_SHORT, nullptr);
    // With no array bound, a corner buffer bound elsewhere can't replace the one that this array
    // remembers.
    glBindVertexArray(0);
    batch.solid.clear();
    return true;
}

void PaintBatch::Draw(const View& view, bool isHidden) {
    if (IsEmpty()) return;
    Gpu::SetBlend(BlendMode::Alpha);
    // Layers are compared with what DrawSolid wrote; Flat puts everything in front of solid
    // things.
    Gpu::SetDepth(isHidden ? Gpu::Depth::Layers : Gpu::Depth::Flat);
    glActiveTexture(GL_TEXTURE0);
    // Hidden quads have to go before the sorting, because runs and corners refer to quads by their
    // number in these lists.
    batch.covers.DropHidden(view, batch.kinds, batch.vertices, batch.kindOf);
    SortIntoRuns(view);
    ListCorners();
    Upload(batch.vertices);
    DrawRuns(view);
    glBindVertexArray(0);
    // The runs leave their own clips behind, so the view's is set again.
    Gpu::SetClip(&view.pixels);
    batch.vertices.clear();
    batch.kindOf.clear();
    batch.kinds.clear();
    batch.covers.Clear();
}

// This forgets the array's name too, so Gpu::Knows refuses it and the next Upload makes new
// buffers.
void PaintBatch::Reset() { batch = {}; }
