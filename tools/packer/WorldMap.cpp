#include "tools/packer/WorldMap.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include <numbers>
#include <vector>

#include "engine/storage/Json.h"
#include "tools/packer/Drawing.h"

namespace packer {
namespace {

struct Point {
    double x = 0, y = 0;
};

class Map {
public:
    Map(const engine::Json& topology, int width, int height) : m_width(width), m_height(height) {
        const engine::Json &scale = topology["transform"]["scale"], &start = topology["transform"]["translate"];
        for (const engine::Json& arc : topology["arcs"].Items()) {
            std::vector<Point>& points = m_arcs.emplace_back();
            long long x = 0, y = 0;  // each point is stored as its way from the last one
            for (const engine::Json& step : arc.Items()) {
                x += step[0].Long();
                y += step[1].Long();
                points.push_back({double(x) * scale[0].Double() + start[0].Double(),
                                  double(y) * scale[1].Double() + start[1].Double()});
            }
        }
        m_uses.resize(m_arcs.size());
        for (const engine::Json& country : topology["objects"]["countries"]["geometries"].Items()) {
            if (country["type"].Text() == "Polygon")
                AddPolygon(country["arcs"]);
            else
                for (const engine::Json& polygon : country["arcs"].Items()) AddPolygon(polygon);
        }
    }

    const std::string& Land() const { return m_land; }

    // Lines between two countries.
    std::string Borders() const {
        std::string path;
        for (std::size_t i = 0; i < m_arcs.size(); ++i)
            if (m_uses[i] > 1) Draw(path, Unrolled(m_arcs[i]));
        return path;
    }

private:
    // The same line without leaps from one edge of the map to the other: it may leave the map instead.
    static std::vector<Point> Unrolled(std::vector<Point> line) {
        for (std::size_t i = 1; i < line.size(); ++i) line[i].x += 360 * std::round((line[i - 1].x - line[i].x) / 360);
        return line;
    }

    void AddPolygon(const engine::Json& rings) {
        for (const engine::Json& ring : rings.Items()) {
            std::vector<Point> line;
            for (const engine::Json& item : ring.Items()) {
                const long long number = item.Long();
                std::vector<Point> part = m_arcs[std::size_t(number < 0 ? ~number : number)];
                ++m_uses[std::size_t(number < 0 ? ~number : number)];
                if (number < 0) std::ranges::reverse(part);
                line.insert(line.end(), part.begin(), part.end());
            }
            line = Unrolled(std::move(line));
            if (std::abs(line.back().x - line.front().x) > 180) {  // round the pole
                const double first = line.front().x, last = line.back().x;
                line.push_back({last, -90});
                line.push_back({first, -90});
            }
            const auto [west, east] = std::ranges::minmax(line, {}, &Point::x);
            for (const double turn : {-360.0, 0.0, 360.0})  // what leaves the map comes in again on the other side
                if (west.x + turn < 180 && east.x + turn > -180) {
                    Draw(m_land, line, turn);
                    m_land += 'Z';
                }
        }
    }

    void Draw(std::string& path, const std::vector<Point>& line, double turn = 0) const {
        const auto ordinate = [](double degrees) {
            return std::log(std::tan(std::numbers::pi / 4 + degrees * std::numbers::pi / 360));
        };
        const double top = ordinate(80);
        char command = 'M';
        for (const Point& point : line) {
            const double x = (point.x + turn + 180) / 360 * m_width;
            const double y = (top - ordinate(std::max(point.y, -84.0))) / (2 * top) * m_height;
            fmt::format_to(std::back_inserter(path), "{}{:.1f} {:.1f}", command, x, y);
            command = 'L';
        }
    }

    int m_width, m_height;
    std::vector<std::vector<Point>> m_arcs;  // in degrees
    std::vector<int> m_uses;
    std::string m_land;
};

}  // namespace

engine::Picture DrawWorldMap(const std::string& topologyPath, int width, int height) {
    std::ifstream file(topologyPath, std::ios::binary);
    const Map map(engine::Json::ParseOrThrow(std::string(std::istreambuf_iterator<char>(file), {})), width, height);
    // Shallow water round the coasts, the land's thick lower edge, the land, its borders.
    return DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}">
<defs><linearGradient id="sea" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#0b5e9c"/><stop offset="1" stop-color="#0a4b86"/></linearGradient>
<linearGradient id="land" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="{1}"><stop offset="0" stop-color="#8fd35c"/><stop offset=".5" stop-color="#62bd45"/><stop offset="1" stop-color="#3f9f47"/></linearGradient>
<path id="shape" d="{2}"/></defs>
<rect width="{0}" height="{1}" fill="url(#sea)"/>
<g fill="none" stroke-linejoin="round" stroke="#29a6e6"><use href="#shape" stroke-width="44" stroke-opacity=".18"/><use href="#shape" stroke-width="22" stroke-opacity=".3"/></g>
<use href="#shape" y="7" fill="#17603a" stroke="#17603a" stroke-width="3" stroke-linejoin="round"/>
<use href="#shape" fill="url(#land)" stroke="#a6e27a" stroke-width="1.5" stroke-linejoin="round"/>
<path d="{3}" fill="none" stroke="#f2ffe6" stroke-opacity=".6" stroke-width="2" stroke-dasharray="8 6"/></svg>)svg",
                               width, height, map.Land(), map.Borders()),
                   width, height);
}

}  // namespace packer
