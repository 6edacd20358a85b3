#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/graphics/Canvas.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Touch.h"

namespace engine {

// From an object's space to the page: x' = a x + c y + e, y' = b x + d y + f.
struct PagePlace {
    float a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;
    Vector2 operator*(Vector2 p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
    Rect Around(const Rect& rect) const;  // the smallest rectangle around it on the page
    Vector2 Inverse(Vector2 pagePoint) const;
    static PagePlace Of(const Matrix4& page, const Matrix4& object);  // page: world to page
};

// Where an object can be touched, or could if its area were on.
struct TouchPlace {
    SceneObject* object;  // perhaps gone since
    PagePlace place;
    Rect rect;                 // in its own space
    std::optional<Rect> clip;  // on the page
    bool isOn, isResting;
    bool Contains(Vector2 pagePoint) const;
};

// The widgets of a page in their order of drawing, and the meshes made of them. Looked through once a frame; only what
// changed is made anew.
class PageTree {
public:
    // Something came, went, or changed its order somewhere: all trees are read again before they are used next.
    static void Disorder() { ++s_disorder; }

    explicit PageTree(Page& page) : m_page(page) {}
    // Brings order, places and alphas up to date.
    void Refresh();
    // Fills the meshes that changed; all of a frame's work but the drawing itself. Returns a place around all that
    // looks other than when it was called last.
    Rect Prepare(float pixelsPerUnit);
    void Draw(Canvas& canvas);
    void ReadTouchPlaces(std::vector<TouchPlace>& places);  // the topmost first

private:
    static constexpr int NodesInChunk = 64;
    // An object with a widget or a tap area, in the order of the tree.
    struct Node {
        SceneObject* object;
        Widget* widget;
        TapArea* tap;
        int parent;   // the node whose alpha it inherits, or -1
        int context;  // the panel it lies in
        int chunk = -1;
        std::uint32_t moveCount = 0;
        PagePlace place;
        float alpha = 1;
        bool placed = false;
        Rect Place() const { return place.Around(widget->LocalRect()); }  // on the page
    };
    struct Context {
        Panel* panel;  // none for the page itself
        int parent;
        int node;
        std::optional<Rect> clip;  // on the page
    };
    // Neighbours in the order of drawing that share a clip, or one viewport.
    struct Chunk {
        int from = 0, to = 0;  // in m_order
        int context = 0;
        bool isViewport = false, changed = true, coversPage = false;
        Rect place;  // where the viewport was seen last, on the page
        CanvasMesh mesh;
    };
    struct Item {
        int panelDepth, depth;
        int node;     // or -1
        int context;  // or -1
    };

    void Read();
    void ReadObject(SceneObject& object, int parent, int context);
    void Flatten(int context);
    void CutIntoChunks();
    void UpdatePlaces();
    void UpdateClips();
    void MarkChunk(int chunk);
    Rect Fill(Chunk& chunk, float pixelsPerUnit);  // returns a place around all that looks other than before
    std::span<const std::unique_ptr<Chunk>> SeenChunks() const;
    Rect SeenThrough(int context) const;  // what of the page shows things that lie there
    Node& Drawn(int i) { return m_nodes[static_cast<std::size_t>(m_order[static_cast<std::size_t>(i)])]; }
    void Append(Node& node, float pixelsPerUnit);
    bool CoversPage(const Node& node) const;
    bool IsSeen(const Node& node) const;

    static inline int s_disorder = 0;
    Page& m_page;
    int m_disorderSeen = -1;
    std::uint32_t m_orderSeen = 0;
    int m_atlasSeen = -1;
    float m_pixelsSeen = 0;
    Matrix4 m_toPage;
    std::uint32_t m_rootMoves = ~0U;
    std::vector<Node> m_nodes;
    std::vector<Context> m_contexts;
    std::vector<std::vector<Item>> m_items;  // of each context
    std::vector<int> m_order;                // nodes in the order of drawing
    std::vector<std::unique_ptr<Chunk>> m_chunks;
    // Quads that are drawn in one go, while a chunk is filled.
    struct Run {
        CanvasBatch batch;
        std::vector<CanvasVertex> vertices;
        std::vector<Rect> places;
    };
    Run& RunFor(const CanvasBatch& batch, const Rect& place);
    std::vector<Run> m_runs;  // kept for their room; the first m_runCount are in use
    std::size_t m_runCount = 0;
    std::vector<CanvasVertex> m_vertices;
    std::vector<CanvasBatch> m_batches;
};

}  // namespace engine
