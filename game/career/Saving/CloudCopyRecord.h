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
    // The store may have lost a few versions, but one far above them it never had: somebody else has answered in its
    // place. Then what was known before that holds again, also whether he has played since.
    void Correct(int versionInStore) const;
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
        std::string beforeLeaps;  // the version and what was exchanged, a line for each leap, the last one first
    };
    struct Store;
    void Take(int version, Since since, std::string stored) const;

    std::string m_key;
    Facts& m_facts;
};

}  // namespace kickvane
