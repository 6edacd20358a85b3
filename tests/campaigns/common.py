"""What the three campaigns share: a work folder, the driver, and reading a career's files."""
import base64, collections, concurrent.futures, ctypes, ctypes.util, gzip, json, os, re, shutil, struct, subprocess, sys, tempfile, threading
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
DRIVER = Path(os.environ.get("DRIVER", ROOT / "build/dev/tools/driver/driver")).resolve()
JOBS = int(os.environ.get("JOBS", 3))
SAMPLE = int(os.environ.get("SAMPLE", 1))
WORK = Path(tempfile.mkdtemp(prefix="campaign-"))
LOGIN = "until Button_Login in 60\ntap Button_Login\n"
HOME_PAGE = LOGIN + "until Panel_MainNav in 60\nwait 1\n"
SEASON_ENDS = "debug FinishSeason\nmatch won\nmatches 1\ndebug FinishSeason\n"  # the league ends, then the cup
FIRST_MINUTES = LOGIN + re.sub(r"(?m)^(picture|say) .*\n", "", (ROOT / "tests/journeys/guide/new_player.txt").read_text())
# What he has won and not seen yet comes first.
OPENS_BOXES = "whenever Container_LevelUp tap 576,1700\nwhenever GetRewardsGUI tap 576,1700\n"
_BOXES = "until no Container_LevelUp in 60\nuntil no GetRewardsGUI in 90\nwait 1\n"
_PAGE = "whenever Container_{0} tap Container_{0}/Button_Continue\nuntil no Container_{0} in 60\nwait 1\n"
NO_BOXES = ("wait 2\n" + OPENS_BOXES + 2 * _BOXES + _PAGE.format("EndCompetition") + _BOXES +
            _PAGE.format("ReviewCompetition") + _BOXES)


def data(folder):
    """Any folder as a name for `start data=` and `keep`, which look below build/careers."""
    return os.path.relpath(folder, DRIVER.parents[3] / "careers")


def begin(script, folder, environment={}, before=()):
    """Starts the driver; its script, log, pictures and the player's data all lie in `folder`."""
    folder.mkdir(parents=True, exist_ok=True)
    (DRIVER.parents[3] / "careers").mkdir(exist_ok=True)
    (folder / "script.txt").write_text(script)
    # The software renderer draws on the game's own thread: its others free locks that they still hold, and once in
    # eighty hours of play that ends a game.
    environment = {**os.environ, "TMPDIR": str(folder), "LP_NUM_THREADS": "0", "BROWSER": "true", **environment}
    with open(folder / "log", "w") as log:
        return subprocess.Popen([*before, DRIVER, folder / "script.txt", folder], stdout=log, stderr=log, env=environment)


def play(script, folder, seconds=500, **more):
    """(status, log); the status is None when the game hangs."""
    game = begin(script, folder, **more)
    try:
        status = game.wait(seconds)
    except subprocess.TimeoutExpired:
        game.kill(), game.wait()
        status = None
    return status, (folder / "log").read_text(errors="replace")


_preparing = collections.defaultdict(threading.Lock)


def prepare(name, script):
    """Plays a script that has to work, once, and keeps the player's data."""
    kept = WORK / "careers" / name
    kept.parent.mkdir(exist_ok=True)
    with _preparing[name]:
        if not kept.exists():
            status, log = play(f"{script}start data=same\nkeep {data(kept)}\n", WORK / f"prepare-{name}")
            if status != 0:
                finish(f"the career \"{name}\" can't be prepared: {log[-400:]}", True)
    return kept


def journey_career(name):
    """A career that the journeys keep; they are played when it isn't there."""
    for journey in ("first_career", "tutorial"):
        if not (ROOT / "build/careers" / name).exists():
            subprocess.run([DRIVER, ROOT / f"tests/journeys/{journey}.txt", WORK], capture_output=True)
    return ROOT / "build/careers" / name


def sample(cases):
    """One in SAMPLE of them, evenly spread."""
    return list(cases)[SAMPLE // 2::SAMPLE]


def each(function, cases):
    with concurrent.futures.ThreadPoolExecutor(JOBS) as pool:
        yield from pool.map(function, cases)


def finish(figures, failed):
    if failed or os.environ.get("KEEP"):
        print(f"scripts, logs and pictures: {WORK}")
    else:
        shutil.rmtree(WORK)
    print(figures)
    sys.exit(1 if failed else 0)


_crypto = ctypes.CDLL(ctypes.util.find_library("crypto"))
_key = ctypes.create_string_buffer(256)
_crypto.AES_set_decrypt_key(
    re.search(rb'SAVE_KEY "(\d+)"', (ROOT / "cmake/BuildSettings.cmake").read_bytes())[1], 256, _key)


def read(path):
    """The JSON in a save file, or None."""
    try:
        text = path.read_bytes()
        if text[:1] not in b"[{":
            stored, block, text = base64.b64decode(text), ctypes.create_string_buffer(16), b""
            for place in range(0, len(stored), 16):
                _crypto.AES_decrypt(stored[place:place + 16], block, _key)
                text += block.raw
            text = text[:-text[-1]]
        if text.startswith(b"H4sI"):
            text = gzip.decompress(base64.b64decode(text))
        return json.loads(text)
    except Exception:
        return None


def facts(folder):
    """What a player would miss, from the files of his career."""
    file = lambda name, empty={}: read(folder / "0" / f"{name}.txt") or empty
    lasting = lambda name: " ".join(
        f"{next(iter(row.values()))}:{left}" for row in file(name, [])
        for key, left in row.items() if key.startswith("durRest") and left != "0")
    season, player, records = file("Temporada"), file("PlayerStats"), file("PlayerCareerStats").get("ClubCareer", {})
    profile, settings = (read(folder / "Profiles") or [{}])[0], read(folder / "settings.json") or {}
    relations, skills, tactics = file("Relaciones"), file("Habilidades"), file("Boosters")
    # Golden boxes share a counter; the scorer's one, which starts a wait, is no prize of a match and is left out.
    wait_ends, opened, _ = file("Rewards").get("Slow", "01/01/0001,0,0").split(",")
    record = folder / "Saves/PlayerOffersPackSaveData.mpack"
    packs = record.read_bytes() if record.exists() else b""
    return {
        "name": profile.get("Name"), "club": profile.get("TeamID"),
        "year": season.get("AñoActual"), "matchdays": season.get("PartidosAcumulados"),
        "matches": records.get("Matches"), "goals": records.get("Goals"),
        "level": player.get("Level"), "experience": player.get("CurrentEXP"),
        "coins": player.get("Coins"), "gems": player.get("Gems"), "energy": file("Dump").get("EnergyPieces"),
        "relations": "/".join(relations.get(who, "") for who in ("entrenador", "equipo", "fans")),
        "relation points": sum(float(relations.get(who, 0)) for who in ("entrenador", "equipo", "fans")) +
        5 * int(settings.get("DRINK_POINTS_OWED_0", "0,0").split(",")[1]),  # with those that he has yet to share out
        "skills": "/".join(skills.get(skill, "") for skill in ("Potencia", "Tecnica", "TirosLibres", "Vision")),
        "drills left": skills.get("EntrenamientosMax"), "cards left": relations.get("EntrenosMAX"),
        "stars": sum(int(star) for key, stars in file("PlayerTrainings").items() if key.startswith("Level")
                     for star in stars.split(",") if star.isdigit()),
        "boots": lasting("Botas"), "agent": lasting("Agente"), "trainer": lasting("Entrenador"), "luxury": lasting("Lujo"),
        "tactics": " ".join(sorted(":".join(row.values()) for row in tactics.get("Boosters", []))),
        "salary": file("Contract").get("CurrentSalary"),
        "history": sum(len(year.get("History", [])) for year in file("SeasonsHistory", [])),
        "awards": sum(len(part) for year in file("PlayerAwards", []) for part in year.values() if isinstance(part, list)),
        "achievements": sum(int(row.get("CurrentStep", 0)) + (row.get("Collected") == "True") for row in file("Achievements", [])),
        "boxes": int(opened) - (not wait_ends.startswith("01/01/0001")) + settings.get("LEVEL_BOXES_OWED_0", 0),
        "call-up": profile.get("ConvocadoSeleccion"),
        "piggy bank": (file("PiggyBank").get("AccumulatedHc"), file("PiggyBank").get("Purchased")),
        "packs": struct.unpack_from("<i", packs, 6)[0] if packs else 0,  # those that he owns
        "last talk": settings.get("LAST_PREMATCH_MESSAGE_0"),
        "daily gift": settings.get("DAILY_REWARD_NUMBER_REWARD0"),
        "guide": file("Tutorial").get("TutorialStep"),
    }
