#include "game/system/Saving/SaveFile.h"

#include "engine/storage/Files.h"
#include "game/system/Saving/Encryption.h"

namespace kickvane {

static int g_filesWritten = 0, g_filesLoaded = 0;
int SaveFile::Writes() { return g_filesWritten; }
int SaveFile::Changes() { return g_filesWritten + g_filesLoaded; }

engine::Json SaveFile::Decode(const std::string& stored) {
    engine::Json json = engine::Json::ParseOrThrow(Encryption::Decrypt(stored));
    if (!json.IsObject() && !json.IsList()) throw engine::JsonError("neither an object nor a list");
    return json;
}

SaveFile::Found SaveFile::Load(const std::function<void(const engine::Json&)>& take) const {
    ++g_filesLoaded;
    return m_file.Load([&](const std::string& stored) {
        // A flipped bit deciphers to sixteen bytes of noise, which inside a text may still pass for JSON.
        constexpr std::string_view NoCharacter = "\uFFFD";
        if (Encryption::Decrypt(stored).contains(NoCharacter) &&
            engine::Files::Read(m_file.CopyPath()).value_or(stored) != stored)
            throw engine::JsonError("it holds noise");
        take(Decode(stored));
    });
}

std::optional<engine::Json> SaveFile::Read() const {
    std::optional<engine::Json> document;
    Load([&](const engine::Json& json) { document = json; });
    return document;
}

bool SaveFile::IsLost() const {
    for (const std::string& path : {m_file.Path(), m_file.CopyPath()}) try {
            Decode(engine::Files::Read(path).value_or(""));
            return false;
        } catch (const std::exception&) {
        }
    return m_file.WasWritten();
}

bool SaveFile::WriteText(std::string_view text, End end) const {
    ++g_filesWritten;
    return m_file.Write(Encryption::Encrypt(text) + (end == End::LineFeed ? "\n" : ""));
}

bool SaveFile::Write(const engine::Json& json, End end) const { return WriteText(json.WriteTexts(), end); }

}  // namespace kickvane
