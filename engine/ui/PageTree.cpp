#include "engine/ui/PageTree.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/graphics/Screen.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Page.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Viewport.h"

namespace engine {
namespace {

bool Meet(const Rect& a, const Rect& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

Rect Grown(const Rect& rect, float units) {
    return {rect.x - units, rect.y - units, rect.width + 2 * units, rect.height + 2 * units};
}

// Scrolling moves a panel one way and its clip the other, which leaves a rounding error.
bool AreAlike(const std::optional<Rect>& a, const std::optional<Rect>& b) {
    const auto meet = [](float one, float other) { return std::abs(one - other) < 0.01F; };
    return a && b ? meet(a->x, b->x) && meet(a->y, b->y) && meet(a->width, b->width) && meet(a->height, b->height)
                  : a == b;
}

// Shadows reach out of their widget; until one was drawn nobody knows how far.
constexpr float RoomForShadow = 80;

}  // namespace

PagePlace PagePlace::Of(const Matrix4& page, const Matrix4& object) {
    const Vector3 origin = page.Point({object.m[12], object.m[13], object.m[14]});
    const Vector3 x = page.Direction({object.m[0], object.m[1], object.m[2]});
    const Vector3 y = page.Direction({object.m[4], object.m[5], object.m[6]});
    return {x.x, x.y, y.x, y.y, origin.x, origin.y};
}

Rect PagePlace::Around(const Rect& rect) const {
    const Vector2 centre = *this * rect.Centre();
    const float width = std::abs(a) * rect.width + std::abs(c) * rect.height;
    const float height = std::abs(b) * rect.width + std::abs(d) * rect.height;
    return {centre.x - width / 2, centre.y - height / 2, width, height};
}

Vector2 PagePlace::Inverse(Vector2 p) const {
    const float determinant = a * d - b * c;
    if (std::abs(determinant) < 1e-9F) return {1e9F, 1e9F};  // shrunk to nothing: it can't be hit
    const float x = p.x - e, y = p.y - f;
    return {(d * x - c * y) / determinant, (a * y - b * x) / determinant};
}

// --- order

void PageTree::Refresh() {
    if (m_disorderSeen != s_disorder || m_orderSeen != SceneObject::OrderChanges()) {
        m_disorderSeen = s_disorder;
        m_orderSeen = SceneObject::OrderChanges();
        Read();
    }
    UpdatePlaces();
    UpdateClips();
}

void PageTree::Read() {
    m_nodes.clear();
    m_contexts.clear();
    for (auto& items : m_items) items.clear();
    m_contexts.push_back({nullptr, -1, -1, {}});
    if (m_items.empty()) m_items.emplace_back();
    for (int i = 0; i < m_page.Object().ChildCount(); ++i) ReadObject(*m_page.Object().ChildAt(i), -1, 0);
    m_order.clear();
    Flatten(0);
    CutIntoChunks();
    Screen::Renew();
}

void PageTree::ReadObject(SceneObject& object, int parent, int context) {
    if (!object.IsActive()) return;
    Panel* panel = nullptr;
    TapArea* tap = nullptr;
    int widgets = 0;
    std::array<Widget*, 4> found{};
    for (const auto& component : object.Components()) {
        if (auto* area = dynamic_cast<TapArea*>(component.get())) tap = area;
        if (!component->IsRunning()) continue;
        if (auto* widget = dynamic_cast<Widget*>(component.get())) {
            if (auto* asPanel = dynamic_cast<Panel*>(widget))
                panel = asPanel;
            else if (widgets < 4)
                found[static_cast<std::size_t>(widgets++)] = widget;
        } else if (dynamic_cast<Page*>(component.get())) {
            return;
        }
    }
    const auto add = [&](Widget* widget) {
        m_nodes.push_back({&object, widget, std::exchange(tap, nullptr), parent, context});
        parent = static_cast<int>(m_nodes.size()) - 1;
        return parent;
    };
    if (panel) {
        const int inner = static_cast<int>(m_contexts.size());
        m_items[static_cast<std::size_t>(context)].push_back({panel->Depth(), 0, -1, inner});
        const int outer = std::exchange(context, inner);
        m_contexts.push_back({panel, outer, static_cast<int>(m_nodes.size()), {}});
        if (m_items.size() < m_contexts.size()) m_items.emplace_back();
        const int node = add(panel);
        m_items[static_cast<std::size_t>(context)].push_back({0, 0, node, -1});
    }
    auto* items = &m_items[static_cast<std::size_t>(context)];
    for (int i = 0; i < widgets; ++i) {
        Widget* widget = found[static_cast<std::size_t>(i)];
        items->push_back({0, widget->Depth(), add(widget), -1});
    }
    if (tap) items->push_back({0, 0, add(nullptr), -1});
    for (int i = 0; i < object.ChildCount(); ++i) ReadObject(*object.ChildAt(i), parent, context);
}

void PageTree::Flatten(int context) {
    auto& items = m_items[static_cast<std::size_t>(context)];
    std::ranges::stable_sort(items, [](const Item& a, const Item& b) {
        return a.panelDepth != b.panelDepth ? a.panelDepth < b.panelDepth : a.depth < b.depth;
    });
    for (const Item& item : items) {
        if (item.node >= 0)
            m_order.push_back(item.node);
        else
            Flatten(item.context);
    }
}

// Viewports, and what is clipped apart, are drawn apart.
void PageTree::CutIntoChunks() {
    std::size_t count = 0;
    Chunk* chunk = nullptr;
    for (int i = 0; i < static_cast<int>(m_order.size()); ++i) {
        Node& node = Drawn(i);
        const bool isViewport = dynamic_cast<Viewport*>(node.widget) != nullptr;
        const bool joins = chunk && !chunk->isViewport && !isViewport && chunk->context == node.context &&
                           i - chunk->from < NodesInChunk;
        if (!joins) {
            if (count == m_chunks.size()) m_chunks.push_back(std::make_unique<Chunk>());
            chunk = m_chunks[count++].get();
            chunk->from = i;
            chunk->context = node.context;
            chunk->isViewport = isViewport;
            chunk->changed = true;
            chunk->coversPage = false;
        }
        chunk->to = i + 1;
        node.chunk = static_cast<int>(count) - 1;
    }
    m_chunks.resize(count);
}

// --- places

void PageTree::MarkChunk(int chunk) { m_chunks[static_cast<std::size_t>(chunk)]->changed = true; }

void PageTree::UpdatePlaces() {
    const SceneObject& root = m_page.Object();
    if (m_rootMoves != root.MoveCount()) {
        m_toPage = root.LocalToWorld().Inverse();
        m_rootMoves = root.MoveCount();
    }
    for (Node& node : m_nodes) {
        float alpha = node.parent < 0 ? 1 : m_nodes[static_cast<std::size_t>(node.parent)].alpha;
        bool changed = false;
        if (Widget* widget = node.widget) {
            alpha *= widget->m_color.a;
            changed = widget->m_refaded;
            widget->m_refaded = false;
        }
        if (alpha != node.alpha) {
            node.alpha = alpha;
            changed = true;
        }
        if (!node.placed || node.moveCount != node.object->MoveCount()) {
            node.place = PagePlace::Of(m_toPage, node.object->LocalToWorld());
            node.moveCount = node.object->MoveCount();
            node.placed = changed = true;
        }
        if (changed) MarkChunk(node.chunk);
    }
}

void PageTree::UpdateClips() {
    for (std::size_t i = 1; i < m_contexts.size(); ++i) {
        Context& context = m_contexts[i];
        std::optional<Rect> clip = m_contexts[static_cast<std::size_t>(context.parent)].clip;
        if (context.panel->Clips()) {
            const Rect own = m_nodes[static_cast<std::size_t>(context.node)].place.Around(context.panel->LocalRect());
            clip = clip ? Intersect(*clip, own) : own;
        }
        if (AreAlike(clip, context.clip)) continue;
        context.clip = clip;
        Screen::Renew();
        for (const auto& chunk : m_chunks)
            if (chunk->context == static_cast<int>(i)) chunk->changed = true;
    }
}

bool TouchPlace::Contains(Vector2 pagePoint) const {
    return (!clip || clip->Contains(pagePoint)) && rect.Contains(place.Inverse(pagePoint));
}

void PageTree::ReadTouchPlaces(std::vector<TouchPlace>& places) {
    Refresh();
    places.clear();
    for (const int index : std::views::reverse(m_order)) {
        const Node& node = m_nodes[static_cast<std::size_t>(index)];
        if (node.tap && node.alpha > 0)
            places.push_back({node.object, node.place, node.tap->LocalRect(),
                              m_contexts[static_cast<std::size_t>(node.context)].clip, node.tap->IsRunning(),
                              node.tap->IsResting()});
    }
}

// --- drawing

Rect PageTree::Prepare(float pixelsPerUnit) {
    Refresh();
    if (m_atlasSeen != Atlas::Generation() || m_pixelsSeen != pixelsPerUnit) {
        m_atlasSeen = Atlas::Generation();
        m_pixelsSeen = pixelsPerUnit;
        Screen::Renew();
        for (const auto& chunk : m_chunks) chunk->changed = true;
    }
    Rect change;
    for (const auto& chunk : m_chunks)
        if (chunk->changed && !chunk->isViewport)
            change = Join(change, Intersect(Fill(*chunk, pixelsPerUnit), SeenThrough(chunk->context)));
    for (const auto& chunk : SeenChunks())
        if (chunk->isViewport) {  // those who stand there move, and perhaps it does
            const Rect place = Intersect(Drawn(chunk->from).Place(), SeenThrough(chunk->context));
            change = Join(change, Join(std::exchange(chunk->place, place), place));
        }
    return change;
}

// Nothing below the last that covers the page.
std::span<const std::unique_ptr<PageTree::Chunk>> PageTree::SeenChunks() const {
    const auto solid = std::ranges::find(m_chunks.rbegin(), m_chunks.rend(), true, &Chunk::coversPage);
    return {solid == m_chunks.rend() ? m_chunks.begin() : solid.base() - 1, m_chunks.end()};
}

// A clip ends with a whole pixel, also where that reaches a little further.
Rect PageTree::SeenThrough(int context) const {
    const auto& clip = m_contexts[static_cast<std::size_t>(context)].clip;
    return clip ? Intersect(Grown(*clip, 1 / m_pixelsSeen), m_page.SeenRect()) : m_page.SeenRect();
}

void PageTree::Draw(Canvas& canvas) {
    for (const auto& chunk : SeenChunks()) {
        const auto& clip = m_contexts[static_cast<std::size_t>(chunk->context)].clip;
        if (chunk->isViewport) {
            const Node& node = Drawn(chunk->from);
            static_cast<Viewport*>(node.widget)->DrawWorld(canvas, node.Place(), clip);
        } else if (!chunk->mesh.IsEmpty()) {
            canvas.Draw(chunk->mesh, clip);
        }
    }
}

Rect PageTree::Fill(Chunk& chunk, float pixelsPerUnit) {
    m_runCount = 0;
    chunk.coversPage = false;
    for (int i = chunk.from; i < chunk.to; ++i) {
        Node& node = Drawn(i);
        if (!node.widget || node.alpha <= 0 || !IsSeen(node)) continue;
        if (CoversPage(node)) {
            chunk.coversPage = true;
            m_runCount = 0;
        }
        Append(node, pixelsPerUnit);
    }
    m_vertices.clear();
    m_batches.clear();
    for (Run& run : std::span(m_runs).first(m_runCount)) {
        m_vertices.insert(m_vertices.end(), run.vertices.begin(), run.vertices.end());
        run.batch.quads = static_cast<int>(run.vertices.size() / 4);
        m_batches.push_back(std::move(run.batch));
    }
    chunk.changed = false;
    return chunk.mesh.Set(m_vertices, m_batches);
}

// Nothing that lies below it needs to be drawn.
bool PageTree::CoversPage(const Node& node) const {
    const Vector2 half = m_page.SeenSize() / 2 - Vector2{0.5F, 0.5F};
    const Rect place = node.Place();
    if (node.alpha < 1 || node.place.b != 0 || !place.Contains(half) || !place.Contains(half * -1)) return false;
    const auto* sprite = dynamic_cast<const Sprite*>(node.widget);
    const Paint paint = node.widget->ShownPaint();
    return sprite && sprite->SpriteName() == "white" && sprite->Fill() >= 1 && paint.top.a >= 1 &&
           paint.bottom.a >= 1 && !m_contexts[static_cast<std::size_t>(node.context)].clip;
}

// The last run that is drawn alike, if nothing that came after it lies in that place; otherwise a new one.
PageTree::Run& PageTree::RunFor(const CanvasBatch& batch, const Rect& place) {
    for (std::size_t i = m_runCount; i-- > 0;) {
        Run& run = m_runs[i];
        if (run.batch.texture == batch.texture && run.batch.material == batch.material) return run;
        if (std::ranges::any_of(run.places, [&](const Rect& other) { return Meet(place, other); })) break;
    }
    if (m_runCount == m_runs.size()) m_runs.emplace_back();
    Run& run = m_runs[m_runCount++];
    run.batch = batch;
    run.vertices.clear();
    run.places.clear();
    return run;
}

bool PageTree::IsSeen(const Node& node) const {
    const Widget& widget = *node.widget;
    const Rect room =
        widget.m_look && !widget.m_changed ? widget.m_look->Bounds() : Grown(widget.LocalRect(), RoomForShadow);
    return Meet(node.place.Around(room), SeenThrough(node.context));
}

void PageTree::Append(Node& node, float pixelsPerUnit) {
    Widget& widget = *node.widget;
    if (!widget.m_look) widget.m_look = std::make_unique<Brush>();
    Brush& look = *widget.m_look;
    if (widget.m_changed || look.IsStale(pixelsPerUnit)) {
        look.Clear(pixelsPerUnit);
        widget.m_changed = false;
        widget.Draw(look);
        look.Measure();
    }
    const int alpha = static_cast<int>(std::lround(std::min(node.alpha, 1.0F) * 255));
    const Rect place = node.place.Around(look.Bounds());
    auto next = look.Vertices().begin();
    for (const CanvasBatch& batch : look.Batches()) {
        Run& run = RunFor(batch, place);
        run.places.push_back(place);
        for (int i = 0; i < batch.quads * 4; ++i) {
            CanvasVertex& vertex = run.vertices.emplace_back(*next++);
            vertex.position = node.place * vertex.position;
            vertex.color.a = static_cast<std::uint8_t>((vertex.color.a * alpha + 127) / 255);
        }
    }
}

}  // namespace engine
