// Makes what the game loads but nobody draws by hand: sheets of icons and flags, the pixels of shapes, the world map,
// and the package that the content server gives out. Does again only what changed since the last time.
//   packer PROJECT_FOLDER
#include <fmt/format.h>

#include <exception>
#include <filesystem>
#include <fstream>
#include <functional>
#include <future>
#include <iterator>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/packages/PackageWriter.h"
#include "engine/ui/Sprites.h"
#include "tools/packer/Drawing.h"
#include "tools/packer/Sheet.h"
#include "tools/packer/WorldMap.h"

namespace {

namespace fs = std::filesystem;

// Grows when this program makes something else of the same sources.
constexpr int Form = 3;

// What a result was made from: its list of sprites, its source files, and this program itself.
std::string Fingerprint(const std::set<std::string>& files, const std::vector<packer::Sprite>& sprites) {
    std::string text = fmt::format("form {}\n", Form);
    for (const std::string& file : files)
        text +=
            fmt::format("{} {} {}\n", file, fs::file_size(file), fs::last_write_time(file).time_since_epoch().count());
    for (const packer::Sprite& sprite : sprites) {
        text += fmt::format("{} {}x{}", sprite.name, sprite.width, sprite.height);
        for (const packer::Layer& layer : sprite.layers)
            text += fmt::format(";{} {} {} {} {} {} {} {} {}", layer.source, layer.colored ? layer.color.Text() : "",
                                layer.off, layer.flipped, layer.scaleX, layer.scaleY, layer.x, layer.y, layer.turn);
        text += '\n';
    }
    return text;
}

class Packer {
public:
    explicit Packer(std::string project) : m_project(std::move(project)), m_output(m_project + "/build/content") {}

    void Run() {
        for (const fs::directory_entry& file : fs::directory_iterator(m_project + "/content/art/sheets")) {
            const std::vector<packer::Sprite> sprites = packer::ReadSheet(file.path().string());
            const std::string name = file.path().stem().string();
            if (name == "Pictures")
                AddJob(name, sprites, [=, this] { packer::WritePictures(m_project, m_output, sprites); });
            else
                AddSheet(name, sprites);
        }
        AddSheet("Flags", packer::NationFlags(m_project));
        const std::vector<packer::Sprite> teamFlags = packer::TeamFlags(m_project);
        AddJob("TeamFlags", teamFlags, [=, this] { packer::WritePictures(m_project, m_output, teamFlags); });
        DrawShapes();
        const std::string world = m_project + "/node_modules/world-atlas/countries-50m.json";
        AddJob("HalfSizeWorldMap", {},
               [=, this] {
                   const std::string folder = m_output + "/Assets/ArtRes/Textures";
                   fs::create_directories(folder);
                   // Half the page units that it covers: about a pixel for each of a usual window.
                   packer::DrawWorldMap(world, 4084, 3086).Resized(2042, 1543).SavePng(folder + "/WorldMap.png");
               },
               {world});
        Finish();
        // The package holds what lies below "Assets"; the rest belongs to the program.
        std::set<std::string> files;
        for (const std::string& folder : {m_project + "/content/Assets", m_output + "/Assets"})
            for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder))
                if (file.is_regular_file()) files.insert(file.path().string());
        AddJob(
            "GameResPackage", {},
            [=, this] {
                engine::PackageWriter package("GameResPackage");
                for (const std::string& file : files) {
                    package.Add(file.substr(file.find("/Assets/", m_project.size()) + 1), packer::ReadFile(file));
                }
                if (!package.Write(m_project + "/build/packages/GameResPackage"))
                    throw std::runtime_error("the package can't be written");
            },
            files);
        Finish();
    }

private:
    // Beside each shape, where the game finds them first: it takes much longer to draw one than to read its pixels.
    void DrawShapes() {
        const std::string folder = "/Theme/Shapes";
        std::set<std::string> files;
        for (const fs::directory_entry& file : fs::directory_iterator(m_project + "/content" + folder))
            if (file.path().extension() == ".svg") files.insert(file.path().string());
        AddJob(
            "Shapes", {},
            [=, this] {
                fs::remove_all(m_output + folder);  // some may have gone
                fs::create_directories(m_output + folder);
                for (const std::string& file : files) {
                    const auto shape = engine::Picture::Decode(packer::ReadFile(file), engine::Sprites::ShapeScale);
                    const std::string path = m_output + folder + "/" + fs::path(file).stem().string() + ".png";
                    if (!shape || !shape->SavePng(path)) throw std::runtime_error(file + " can't be drawn");
                }
            },
            files);
    }

    void AddSheet(const std::string& name, const std::vector<packer::Sprite>& sprites) {
        AddJob(name, sprites, [=, this] { packer::WriteSheet(m_project, m_output, name, sprites); });
    }

    void AddJob(const std::string& name, const std::vector<packer::Sprite>& sprites, std::function<void()> work,
                std::set<std::string> files = {}) {
        for (const packer::Sprite& sprite : sprites)
            for (const packer::Layer& layer : sprite.layers) {
                const std::string file = packer::SourceFile(m_project, layer.source);
                if (file.empty())
                    throw std::runtime_error(
                        fmt::format("{}, {}: there is no picture \"{}\"", name, sprite.name, layer.source));
                files.insert(file);
            }
        const std::string stamp = m_project + "/build/packed/" + name, now = Fingerprint(files, sprites);
        std::ifstream last(stamp, std::ios::binary);
        if (last && std::string(std::istreambuf_iterator<char>(last), {}) == now) return;
        m_jobs.push_back(std::async(std::launch::async, [=, work = std::move(work)] {
            work();
            fs::create_directories(fs::path(stamp).parent_path());
            std::ofstream(stamp, std::ios::binary) << now;
            fmt::print("packed {}\n", name);
        }));
    }

    void Finish() {
        for (std::future<void>& job : m_jobs) job.get();
        m_jobs.clear();
    }

    std::string m_project, m_output;
    std::vector<std::future<void>> m_jobs;
};

}  // namespace

int main(int count, char** arguments) {
    try {
        Packer(fs::canonical(count > 1 ? arguments[1] : ".").string()).Run();
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "packer: {}\n", error.what());
        return 1;
    }
}
