/*
 * Lets objects walk on a flat floor and notices when they enter areas. Floor::Build turns
 * rectangles into a Detour navigation mesh, kept in the shared `mesh` and `query` that Nearest and
 * Path ask. Walker::GoTo takes a path from there, and Walker::Frame moves the enabled walkers
 * along its corners by their speed and game time. Area::Fixed, apart from that, compares bodies
 * with areas and tells both sides of each crossing.
 */
#include "platform/world/walk.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include "platform/log.h"
#include "platform/random.h"
#include "platform/world/roster.h"
#include "platform/world/time.h"

namespace {
// Makes a library's own free function the deleter, so what Build has allocated is released also
// when Require throws halfway.
template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* thing) const { Free(thing); }
};
template <class T, void (*Free)(T*)>
using Own = std::unique_ptr<T, Freed<T, Free>>;

Own<dtNavMesh, dtFreeNavMesh> mesh;
Own<dtNavMeshQuery, dtFreeNavMeshQuery> query;
const dtQueryFilter everywhere;

constexpr float Cell = 0.05f;
constexpr int Walkable = 1;

// The floor lies flat: their y is height.
struct Point {
    float At[3];
    explicit Point(Vec2 p) : At{p.x, 0, p.y} {}
};

// Answers 0 when there is no floor or none within reach; `nearest` counts only when it isn't 0.
dtPolyRef PolyAt(Vec2 point, float within, float* nearest) {
    float reach[3]{within, 1, within};
    dtPolyRef poly = 0;
    if (query) query->findNearestPoly(Point(point).At, reach, &everywhere, &poly, nearest);
    return poly;
}

void Require(bool done) {
    if (!done) throw std::runtime_error("The floor can't be built");
}
}  // namespace

void Floor::Clear() {
    // The query works on the mesh, so it goes first.
    query.reset();
    mesh.reset();
}

void Floor::Build(const std::vector<Rect>& walkable, const std::vector<Rect>& obstacles, float radius) {
    // The old floor goes in any case. After an empty list, Nearest finds nothing and Path leads
    // straight to its goal.
    Clear();
    if (walkable.empty()) return;
    rcContext context(false);
    // Starts inside out, so that the first rectangle sets both corners.
    float low[3]{1e9f, 0, 1e9f}, high[3]{-1e9f, 1, -1e9f};
    for (const Rect& rect : walkable) {
        low[0] = std::min(low[0], rect.x), low[2] = std::min(low[2], rect.y);
        high[0] = std::max(high[0], rect.x + rect.w), high[2] = std::max(high[2], rect.y + rect.h);
    }
    int width = 0, height = 0;
    rcCalcGridSize(low, high, Cell, &width, &height);

    Own<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    Require(rcCreateHeightfield(&context, *solid, width, height, low, high, Cell, Cell));
    for (const Rect& rect : walkable) {
        float corners[12]{rect.x,          0, rect.y,          rect.x,          0, rect.y + rect.h,
                          rect.x + rect.w, 0, rect.y + rect.h, rect.x + rect.w, 0, rect.y};
        const int triangles[6]{0, 1, 2, 0, 2, 3};
        const unsigned char areas[2]{RC_WALKABLE_AREA, RC_WALKABLE_AREA};
        Require(rcRasterizeTriangles(&context, corners, 4, triangles, areas, 2, *solid, 1));
    }

    Own<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    Require(rcBuildCompactHeightfield(&context, 2, 1, *solid, *open));
    for (const Rect& rect : obstacles) {
        // Reaches below and above the floor's height of 0, so the box surely takes it in.
        float from[3]{rect.x, -1, rect.y}, to[3]{rect.x + rect.w, 2, rect.y + rect.h};
        rcMarkBoxArea(&context, from, to, RC_NULL_AREA, *open);
    }
    // Takes the radius off all edges, so a walker's centre can follow the mesh without its body
    // crossing them. A radius of 0.3 is 6 cells; it is rounded because the division may land just
    // under a whole number.
    Require(rcErodeWalkableArea(&context, static_cast<int>(std::lround(radius / Cell)), *open));
    // The regions are grown from the distance field, so it has to come first.
    Require(rcBuildDistanceField(&context, *open) && rcBuildRegions(&context, *open, 0, 0, 0));

    Own<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    Require(rcBuildContours(&context, *open, 1, 0, *contours));
    Own<rcPolyMesh, rcFreePolyMesh> polys(rcAllocPolyMesh());
    Require(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polys));
    if (polys->npolys == 0) return Log::Error("The floor has no room to walk");
    // The filter passes only polygons that have a flag set; with 0 no search would find them.
    for (int i = 0; i < polys->npolys; i++) polys->flags[i] = Walkable;

    dtNavMeshCreateParams params{};
    params.verts = polys->verts;
    params.vertCount = polys->nverts;
    params.polys = polys->polys;
    params.polyAreas = polys->areas;
    params.polyFlags = polys->flags;
    params.polyCount = polys->npolys;
    params.nvp = polys->nvp;
    params.walkableHeight = params.walkableClimb = 1;
    params.walkableRadius = radius;
    std::copy_n(polys->bmin, 3, params.bmin);
    std::copy_n(polys->bmax, 3, params.bmax);
    params.cs = params.ch = Cell;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    Require(dtCreateNavMeshData(&params, &data, &size));
    mesh.reset(dtAllocNavMesh());
    // With this flag the mesh owns `data` and frees it.
    Require(dtStatusSucceed(mesh->init(data, size, DT_TILE_FREE_DATA)));
    query.reset(dtAllocNavMeshQuery());
    Require(dtStatusSucceed(query->init(mesh.get(), 2048)));
}

std::optional<Vec2> Floor::Nearest(Vec2 point, float within) {
    float nearest[3];
    if (!PolyAt(point, within, nearest)) return std::nullopt;
    Vec2 found{nearest[0], nearest[2]};
    // The search covers a box, so its corners lie too far away: within 1, a hit at 0.9 by 0.9 is
    // 1.27 off and refused.
    if ((found - point).Length() > within) return std::nullopt;
    return found;
}

std::vector<Vec2> Floor::Path(Vec2 from, Vec2 to) {
    constexpr int most = 128;
    constexpr float far = 50;  // who stands anywhere still finds back to the floor
    std::vector<Vec2> path;
    float start[3], end[3];
    dtPolyRef first = PolyAt(from, far, start), last = PolyAt(to, far, end);
    if (first && last) {
        dtPolyRef polys[most];
        int count = 0;
        query->findPath(first, last, start, end, &everywhere, polys, &count, most);
        // The goal can't be reached, or not within `most` polygons. The way then ends at the point
        // of the last polygon nearest to it.
        if (count > 0 && polys[count - 1] != last)
            query->closestPointOnPoly(polys[count - 1], end, end, nullptr);
        float corners[most * 3];
        int found = 0;
        query->findStraightPath(start, end, polys, count, corners, nullptr, nullptr, &found, most);
        for (int i = 0; i < found; i++) path.push_back({corners[i * 3], corners[i * 3 + 2]});
    }
    // The wanted place itself ends the path, even off the floor. So the path is never empty, and
    // GoTo can compare its end with a new destination.
    if (path.empty() || !(path.back() == to)) path.push_back(to);
    return path;
}

namespace {
Roster<Walker> walkers;
Roster<Area> areas;
Roster<Body> bodies;
}  // namespace

void Walker::GoTo(Vec2 destination, Callback<> then) {
    // Replaced even when the walker is already on its way there; the earlier callback is then not
    // called.
    arrived = std::move(then);
    if (Walking() && path.back() == destination) return;
    path = Floor::Path(Host().Position(), destination);
    next = 0;
}

void Walker::Stop() {
    path.clear();
    arrived = {};
}

void Walker::Teleport(Vec2 place) {
    Stop();
    Host().SetPosition(place);
}

Vec2 Walker::Heading() const {
    Vec2 here = Host().Position();
    for (size_t i = next; i < path.size(); i++)
        if (Vec2 way = path[i] - here; way.LengthSquared() > 1e-8f) return way / way.Length();
    return {};
}

void Walker::Step(float distance) {
    if (path.empty() || Speed <= 0) return;
    Vec2 here = Host().Position();
    for (; next < path.size(); next++) {
        Vec2 way = path[next] - here;
        float length = way.Length();
        // What a corner leaves of the distance goes into the next stretch. With 5 to go and
        // corners 3 and then 4 further on, 2 remain after the first, which is half of the second.
        if (length > distance) {
            Host().SetPosition(here + way * (distance / length));
            return;
        }
        here = path[next];
        distance -= length;
    }
    Host().SetPosition(here);
    path.clear();
    // Path and callback are emptied before the call, because it may send the walker on with a new
    // GoTo.
    std::exchange(arrived, {}).Try();
}

void Walker::OnEnable() {
    walkers.Add(this);
}
void Walker::OnDisable() {
    walkers.Remove(this);
    Stop();
}
void Walker::Frame() {
    // While game time stands still nobody moves or arrives.
    if (Time::Delta() <= 0) return;
    walkers.Each([](Walker& walker) { walker.Step(walker.Speed * Time::Delta()); });
}

bool Area::Contains(Vec2 point) const {
    return Rect::Around(Host().Position(), Size).Contains(point);
}

Vec2 Area::RandomPoint() const {
    // Position is the middle: at (10, 10) with size (4, 2) the corner is (8, 9), and x runs from 8
    // to 12.
    Vec2 corner = Host().Position() - Size / 2;
    return {static_cast<float>(Random::Number(corner.x, corner.x + Size.x)),
            static_cast<float>(Random::Number(corner.y, corner.y + Size.y))};
}

void Area::OnEnable() {
    areas.Add(this);
}
void Area::OnDisable() {
    areas.Remove(this);
}

void Area::Fixed() {
    bodies.Each([](Body& body) {
        Vec2 at = body.Host().Position();
        areas.Each([&](Area& area) {
            auto known = std::find_if(body.inside.begin(), body.inside.end(),
                                      [&](const Ref<Area>& one) { return one.Get() == &area; });
            bool was = known != body.inside.end(), is = area.Contains(at);
            // `inside` remembers the last step, so only a change is told. An earlier callback in
            // this walk may have disabled the body, which then hears no more.
            if (was == is || !body.Working()) return;
            if (is)
                body.inside.push_back(&area);
            else
                body.inside.erase(known);
            // `inside` is brought up to date first, since these callbacks may disable the body and
            // so clear it.
            Tell(is ? area.OnEnter : area.OnLeave, body.Host());
            Tell(is ? body.OnEnter : body.OnLeave, area.Host());
        });
    });
}

void Body::OnEnable() {
    bodies.Add(this);
}
void Body::OnDisable() {
    bodies.Remove(this);
    // Forgotten without OnLeave; enabled again within an area, the body enters it anew.
    inside.clear();
}
