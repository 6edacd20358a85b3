// Makes what the game loads but nobody draws by hand: sheets of icons and flags, the pixels of pictures, the world map,
// and the package that the content server gives out. Does again only what changed since the last time.
//   packer PROJECT_FOLDER
#include <fmt/format.h>

#include <exception>
#include <filesystem>
#include <fstream>
#include <functional>
#include <future>
#include <iterator>
#include <map>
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
constexpr int Form = 4;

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
                AddPictures(name, sprites);
            else
                AddSheet(name, sprites);
        }
        AddSheet("Flags", packer::NationFlags(m_project));
        AddPictures("TeamFlags", packer::TeamFlags(m_project));
        AddPixelsOf("Shapes", "Theme/Shapes", engine::Sprites::ShapeScale);
        AddPixelsOf("Textures", "Assets", 1);
        const std::string world = m_project + "/node_modules/world-atlas/countries-50m.json";
        const std::string map = PathOf("Assets/ArtRes/Textures/WorldMap");
        // Half the page units that it covers: about a pixel for each of a usual window.
        AddJob("HalfSizeWorldMap", {},
               [=] { packer::WritePixels(map, packer::DrawWorldMap(world, 4084, 3086).Resized(2042, 1543)); }, {world});
        Finish();
        RemoveOld();
        // The package holds what lies below "Assets"; the rest belongs to the program. Of pictures it has the pixels.
        std::set<std::string> files;
        for (const std::string& folder : {m_project + "/content/Assets", m_output + "/Assets"})
            for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder))
                if (file.is_regular_file() && !(folder.starts_with(m_project + "/content") && IsPicture(file.path())))
                    files.insert(file.path().string());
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
    static bool IsPicture(const fs::path& path) { return path.extension() == ".png" || path.extension() == ".svg"; }

    // Where a picture with this address goes.
    std::string PathOf(const std::string& address) {
        return *m_pictures.insert(m_output + "/" + address + ".pixels").first;
    }

    // Those that nothing makes any more.
    void RemoveOld() const {
        std::vector<fs::path> old;
        for (const fs::directory_entry& file : fs::recursive_directory_iterator(m_output))
            if (file.path().extension() == ".png" ||
                (file.path().extension() == ".pixels" && !m_pictures.contains(file.path().string())))
                old.push_back(file.path());
        for (const fs::path& file : old) fs::remove(file);
    }

    // The pixels of all pictures below a folder. The game finds them first: it takes much longer to draw a shape, or to
    // read a PNG.
    void AddPixelsOf(const std::string& name, const std::string& folder, float scale) {
        const std::string content = m_project + "/content/";
        std::set<std::string> sources;
        std::map<std::string, std::string> results;
        for (const fs::directory_entry& file : fs::recursive_directory_iterator(content + folder)) {
            if (!IsPicture(file.path())) continue;
            sources.insert(file.path().string());
            results[file.path().string()] = PathOf(fs::relative(file.path(), content).replace_extension().string());
        }
        AddJob(
            name, {},
            [=] {
                for (const auto& [source, result] : results) {
                    const auto picture = engine::Picture::Decode(packer::ReadFile(source), scale);
                    if (!picture) throw std::runtime_error(source + " can't be read");
                    packer::WritePixels(result, *picture);
                }
            },
            sources);
    }

    // Each sprite as a file of its own, its name being the address.
    void AddPictures(const std::string& name, const std::vector<packer::Sprite>& sprites) {
        for (const packer::Sprite& sprite : sprites) PathOf(sprite.name);
        AddJob(name, sprites, [=, this] {
            for (const packer::Sprite& sprite : sprites)
                packer::WritePixels(m_output + "/" + sprite.name + ".pixels", packer::Draw(m_project, sprite));
        });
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
    std::set<std::string> m_pictures;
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
