#pragma once

#include <functional>
#include <string>

#include "game/system/Saving/SaveFile.h"

namespace kickvane {

// One record of the career that is played: an enciphered document in the career's folder. It has a copy, from which a
// missing or damaged file comes back; when both fail, the career starts afresh in this one respect and he is told.
class CareerFile {
public:
    // "Botas" lies in "Botas.txt".
    explicit CareerFile(const char* name, SaveFile::End end = SaveFile::End::LineFeed);

    // Hands the document over; what "take" raises makes the file count as damaged. False when there is no usable one.
    bool Load(int profile, const std::function<void(const engine::Json&)>& take) const;
    // For a manager that still holds another career: "forget" clears it, and after a damaged file what that has left.
    bool Load(int profile, const std::function<void()>& forget,
              const std::function<void(const engine::Json&)>& take) const;
    // Into the folder of the selected career. The reason goes to the cloud save, which knows the files that it keeps.
    void Save(const engine::Json& record, const char* reason = "") const;
    // For lists of all that a table names. What the file says of other things that he has stays there: content from a
    // server may lack them for a day.
    void SaveOwned(engine::Json record, const char* reason = "") const;
    void Remove() const;

    std::string Path(int profile) const;
    // Whether the game gives this name to a file in a career's folder.
    static bool IsName(std::string_view name);
    // The career that is played; 0 before one is selected.
    static int Profile();

private:
    const char* m_name;
    SaveFile::End m_end;
};

}  // namespace kickvane
