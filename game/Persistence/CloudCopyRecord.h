#pragma once

#include <string>
#include <string_view>

namespace kickvane {

// What this device knows of a career's file and its copy in the store: which version it last exchanged, and which
// contents are the player's own. All records lie in the open settings, which anybody may have written, so one seal
// covers them together: what an older state of the career knew fits no newer one.
class CloudCopyRecord {
public:
    explicit CloudCopyRecord(std::string_view fileId);

    // What has become of the file since this version was exchanged. The store may have got the next one when no answer
    // came; and what he removed himself is not missing.
    enum class Since { Nothing, Sent, Removed };

    int Version() const { return m_facts.version; }
    bool Is(Since since) const { return m_facts.since == since; }
    void Note(Since since) const { Take(Version(), since); }
    void Take(int version, Since since = Since::Nothing) const;
    void Take(int version, const std::string& content) const;
    // Whether this is what was exchanged.
    bool Holds(const std::string& content) const;

    // Whether this player's game has written it here, or got it from the store.
    bool IsOwn(const std::string& content) const;
    // What the store replaces stays his: it is kept beside the file, and he may put it back.
    enum class Last { Goes, StaysHis };
    void Sign(const std::string& content, Last last = Last::Goes) const;

    // Before the first use. There are none when this player's game hasn't written them.
    static void LoadAll();
    static void ForgetAll();

private:
    struct Facts {
        int version = 0;
        Since since = Since::Nothing;
        std::string stored, own;  // digests: of what was exchanged, and of all that is his, the last one first
    };
    struct Store;

    std::string m_key;
    Facts& m_facts;
};

}  // namespace kickvane
