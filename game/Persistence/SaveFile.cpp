/*
 * Enciphers texts on their way to disk and deciphers them on the way back. A stored copy counts as
 * good when both the decryption and the caller's check pass without an exception. The JSON methods
 * are layers over the text ones and add the parsing and the check.
 */
#include "game/Persistence/SaveFile.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "game/Persistence/Encryption.h"

namespace kickvane {

std::optional<std::string> SaveFile::ReadText(void (*check)(const std::string&)) const {
    for (const std::string& path : {m_path, BackupPath()}) {
        const std::optional<std::string> stored = engine::Files::Read(path);
        if (!stored || stored->empty()) continue;  // a new career starts with empty files
        try {
            std::string text = Encryption::Decrypt(*stored);
            check(text);
            if (path != m_path) {
                engine::LogWarning("{} was restored from its backup", m_path);
                // Puts the enciphered bytes back unchanged, so the next read finds the main file
                // again. The text is returned even if this write reports failure.
                engine::Files::WriteAtomic(m_path, *stored);
            }
            return text;
        } catch (const std::exception& error) {
            engine::Files::SetAside(path, error.what());
        }
    }
    return {};
}

std::optional<engine::Json> SaveFile::Read() const {
    const std::optional<std::string> text = ReadText([](const std::string& plain) {
        // This parse serves only to raise an error while the backup can still be tried; its result
        // is dropped, and the text is parsed again below.
        const engine::Json json = engine::Json::ParseOrThrow(plain);
        if (!json.IsObject() && !json.IsList()) throw engine::JsonError("neither an object nor a list");
    });
    return text ? engine::Json::Parse(*text) : std::nullopt;
}

bool SaveFile::WriteText(std::string_view text, Backup backup, End end) const {
    std::string stored = Encryption::Encrypt(text);
    // Added after enciphering, so the line feed is part of the file but not of the enciphered
    // text.
    if (end == End::LineFeed) stored += '\n';
    // Stopping here leaves the backup as it was, so a failed write doesn't cost the older copy.
    if (!engine::Files::WriteAtomic(m_path, stored)) return false;
    return backup == Backup::None || engine::Files::WriteCopy(BackupPath(), stored);
}

bool SaveFile::Write(const engine::Json& json, Backup backup, End end) const {
    return WriteText(json.WriteTexts(), backup, end);
}

}  // namespace kickvane
