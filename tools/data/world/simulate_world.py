#!/usr/bin/env python3
"""Plays careers over the six tables and stops where the football world breaks.

    python3 simulate_world.py                 one career on every continent, 12 seasons each
    python3 simulate_world.py --all           one career in every nation with a league
    python3 simulate_world.py --moves         footballers who change nation every second season
    python3 simulate_world.py --seasons 30 --seed 7

The season runs as in the game: set-up, week by week, places taken when a phase ends or the next one
starts, rollover. Scores are drawn simply by strength, and ties in a table are broken without the
head-to-head results. Every season is "saved and loaded" in one of its weeks: from then on the two
ends of a promotion place no longer share one record.
"""
import argparse
import copy
import random
import sys
from collections import Counter, defaultdict, deque

from world_tables import (ALL, ALL_BUT_CONTINENTAL, CONTINENTAL, CONTINENTAL_CLUBS, CUP_WINNER, FIRST_SEASON, SHIPPED,
                          KEEPS_TEAMS, KNOCKOUTS, LAST_WEEK, LEAGUE, LOSERS, OF_NATIONS, POSITION, WINNERS,
                          Competition, World, read_tables)


class Broken(Exception):
    """The tables ask for something that cannot be played."""


# Matches and standings.

def round_robin(teams, cycles):
    """Matchdays of an all-play-all calendar by the circle method."""
    order = random.sample(teams, len(teams)) + [None] * (len(teams) % 2)
    days = []
    for day in range(cycles * (len(order) - 1)):
        pairs = [(order[i], order[-1 - i]) for i in range(len(order) // 2)]
        days.append([(b, a) if day % 2 == 0 else (a, b) for a, b in pairs if a is not None and b is not None])
        order.append(order.pop(1))
    return days


def score(home, away):
    """Goals of two teams: the stronger one wins unless luck is against it."""
    a, b = home.strength + 5, away.strength
    edge = abs(a - b) / max(a, b)
    if random.random() < 0.5 + edge / 2:
        favourite_wins = True
    else:
        luck = random.random()
        if luck < 0.5:
            goals = random.randint(0, 2)
            return goals, goals
        favourite_wins = luck < 0.65
    won = random.randint(1, 4)
    lost = random.randrange(won)
    return (won, lost) if favourite_wins == (a >= b) else (lost, won)


class Table:
    """A calendar with its standings: a league or one group."""

    def __init__(self, teams, legs):
        self.teams = list(teams)
        self.days = round_robin(self.teams, legs)
        self.record = {team: [0, 0, 0] for team in teams}       # points, goal difference, goals

    def play(self, day, world):
        for home, away in self.days[day - 1]:
            goals, against = score(world.teams[home], world.teams[away])
            for team, made, got in ((home, goals, against), (away, against, goals)):
                record = self.record[team]
                record[0] += 3 if made > got else made == got
                record[1] += made - got
                record[2] += made

    def order(self, world):
        return sorted(self.teams, key=lambda team: (self.record[team], world.teams[team].strength), reverse=True)


# Competition phases.

class Phase(Competition):
    """A competition phase with its state in the season."""

    def __init__(self, fields, line):
        super().__init__(fields, line)
        self.forget()

    def forget(self):
        self.day, self.started, self.finished = 1, False, False
        self.tables, self.ties, self.qualified, self.eliminated = [], [], [], []

    def clear(self):
        """Back to the state before a season; leagues and the nations' own phases keep their teams."""
        self.forget()
        if self.kind != LEAGUE and self.id not in KEEPS_TEAMS:
            self.teams = []
        for rule in self.entry_rules + self.end_rules:
            rule.done = False

    def draw(self, world):
        if len(self.teams) != self.planned_teams or len(set(self.teams)) != len(self.teams):
            twice = [world.teams[team].name for team, times in Counter(self.teams).items() if times > 1]
            raise Broken(f"{self.title} has {len(self.teams)} teams instead of {self.planned_teams}"
                         + (f", twice: {', '.join(twice)}" if twice else ""))
        self.started = True
        if self.kind in KNOCKOUTS:
            order = random.sample(self.teams, len(self.teams))
            self.ties = [(order[i], order[-1 - i]) for i in range(len(order) // 2)]
        elif self.kind == LEAGUE:
            self.tables = [Table(self.teams, self.legs)]
        else:
            groups, free = [[] for _ in range(self.group_count)], []
            for team in sorted(self.teams, key=lambda team: -world.teams[team].strength):
                free = free or random.sample(range(self.group_count), self.group_count)
                groups[free.pop()].append(team)
            self.tables = [Table(group, self.legs) for group in groups]

    @property
    def total_days(self):
        return self.legs if self.kind in KNOCKOUTS else max(len(table.days) for table in self.tables)

    def play_day(self, world):
        for table in self.tables:
            if self.day <= len(table.days):
                table.play(self.day, world)
        if self.day < self.total_days:
            self.day += 1
            return
        self.finished = True
        if self.kind in KNOCKOUTS:
            self.settle_ties(world)

    def settle_ties(self, world):
        for a, b in self.ties:
            goals, against = score(world.teams[a], world.teams[b])
            first_wins = goals > against or goals == against and random.random() < 0.5
            self.qualified.append(a if first_wins else b)
            self.eliminated.append(b if first_wins else a)
        played = set(self.qualified + self.eliminated)
        self.qualified += [team for team in self.teams if team not in played]


# Promotion places.

def team_at(world, table, rule):
    """The team on the position of a place."""
    order = table.order(world)
    if rule.position > len(order):
        raise Broken(f"{world.competitions[rule.origin].title} has no position {rule.position}")
    return order[rule.position - 1]


def clubs_abroad(world):
    return set(world.competitions[350].teams + world.competitions[360].teams)


def cup_winner_or_next_best(world, cup, target):
    """The cup winner, or his league's best team without a continental place when he has one already."""
    winner = cup.qualified[0]
    first_divisions = [phase for phase in world.competitions.values()
                       if phase.kind == LEAGUE and phase.nation == cup.nation and phase.division == 1]
    league = next((phase for phase in first_divisions if phase.id in world.teams[winner].competitions),
                  first_divisions[0])
    table = league.tables[0]
    places = [rule for rule in league.end_rules if rule.kind == POSITION]
    if winner not in target.teams and winner not in [team_at(world, table, rule) for rule in places]:
        return winner
    sent = {rule.position for rule in places if world.competitions[rule.target].kind in CONTINENTAL_CLUBS}
    return next(team for position, team in enumerate(table.order(world), 1)
                if position not in sent and team not in target.teams)


def named_by(world, rule, target):
    """The teams that a place names; none when its origin has not come so far."""
    origin = world.competitions[rule.origin]
    if rule.kind == POSITION:
        if origin.kind in KNOCKOUTS:
            raise Broken(f"{origin.title} is a knockout round and has no position {rule.position}")
        return [team_at(world, table, rule) for table in origin.tables] if origin.finished else []
    if rule.kind == CUP_WINNER:
        return [cup_winner_or_next_best(world, origin, target)] if origin.qualified else []
    if rule.kind in (ALL_BUT_CONTINENTAL, CONTINENTAL):
        abroad = clubs_abroad(world)
        return [team for team in origin.teams if (team in abroad) == (rule.kind == CONTINENTAL)]
    return {ALL: origin.teams, WINNERS: origin.qualified, LOSERS: origin.eliminated}[rule.kind]


def in_order(rules):
    """Open places: the positions first, then the codes."""
    return sorted((rule for rule in rules if not rule.done), key=lambda rule: rule.kind != POSITION)


def pull_entrants(world, phase):
    """Fills a phase from its entry rules; true when all of them are met."""
    ready = True
    for rule in in_order(phase.entry_rules):
        teams = named_by(world, rule, phase)
        if teams or rule.kind == CONTINENTAL:
            phase.teams += [team for team in teams if team not in phase.teams]
            rule.done = True
        else:
            ready = False
    return ready


def push_teams(world, competitions, phase):
    """Sends the teams of a finished phase where its end rules say."""
    for rule in in_order(phase.end_rules):
        target = competitions.get(rule.target)
        if target is None:
            raise Broken(f"{phase.title} sends teams to {rule.target}, which is not in the season")
        teams = named_by(world, rule, target)
        if target.kind == LEAGUE:
            if phase.kind != LEAGUE:
                raise Broken(f"{phase.title} is a play-off into {target.title}; this world has none")
            for team in teams:
                phase.teams.remove(team)
                target.teams.append(team)
                own = world.teams[team].competitions
                own[own.index(phase.id)] = target.id
        else:
            target.teams += [team for team in teams if team not in target.teams]
            if (phase.id, target.id) == (290, 330):
                target.teams.sort(key=lambda team: -world.teams[team].strength)
                competitions[10].teams += target.teams[:6]
                target.teams = []
        rule.done = True


# Seasons.

class Season:
    """The competitions around one footballer, season after season."""

    def __init__(self, tables, club, nation):
        self.tables = tables
        self.club, self.nation, self.called_up = club, nation, False
        self.year = 1
        self.world = World(tables, Phase)
        self.start_counters()
        self.choose_competitions()
        for phase in self.continental_cups():
            for rule in phase.entry_rules:
                if phase.id in FIRST_SEASON.get(rule.kind, ()):
                    rule.done = True
        self.first_draws()
        self.start_ready_phases()

    def start_counters(self):
        self.week, self.player_week, self.index, self.player_index = 1, 1, 0, 0
        self.weeks, self.player_weeks = defaultdict(list), defaultdict(list)
        self.today = 0          # the week being played; what is drawn now must start later
        self.reload_week = random.randint(2, LAST_WEEK)

    def choose_competitions(self):
        home = self.world.teams[self.world.teams[self.club].nation]
        self.competitions = {
            phase.id: phase for phase in self.world.competitions.values()
            if phase.kind in OF_NATIONS
            or phase.nation == (home.continent if phase.kind in CONTINENTAL_CLUBS else home.id)}

    def continental_cups(self):
        return [phase for phase in self.competitions.values() if phase.kind in CONTINENTAL_CLUBS]

    def first_draws(self):
        for phase in self.competitions.values():
            if phase.is_played and not phase.started and (
                    phase.kind == LEAGUE or phase.week == 1 and (phase.kind in KNOCKOUTS or phase.first_year == 1)):
                self.start(phase)

    def start_ready_phases(self):
        for phase in self.competitions.values():
            if phase.kind != LEAGUE and not phase.started and phase.is_played_in(self.year) \
                    and pull_entrants(self.world, phase):
                self.start(phase)

    def start(self, phase):
        """Draws a phase and enters its weeks into the footballer's calendar or into the other one."""
        phase.draw(self.world)
        if phase.week <= self.today:
            raise Broken(f"{phase.title} starts in week {phase.week}, but its last feeder ends in week {self.today}")
        if phase.week + phase.total_days - 1 > LAST_WEEK:
            raise Broken(f"{phase.title} would end in week {phase.week + phase.total_days - 1}")
        side = self.nation if phase.kind in OF_NATIONS else self.club
        takes_part = side in phase.teams and (phase.kind not in OF_NATIONS or self.called_up)
        calendar = self.player_weeks if takes_part else self.weeks
        for day in range(phase.total_days):
            calendar[phase.week + day].append(phase.id)

    def play(self):
        while self.player_week <= LAST_WEEK:
            if self.player_week == self.reload_week and self.player_index == 0:
                self.save_and_load()
            self.step()
        self.check_end()

    def step(self):
        """The footballer's next matchday, then the other competitions up to his week."""
        his_week = self.player_weeks.get(self.player_week)
        if his_week:
            self.today = self.player_week
            self.play_matchday(his_week[self.player_index])
        while self.week <= self.player_week:
            self.today = self.week
            if self.week in self.weeks:
                self.play_matchday(self.weeks[self.week][self.index])
                self.index += 1
            if self.index >= len(self.weeks.get(self.week, ())):
                self.index = 0
                self.week += 1
        self.player_index += 1
        if not his_week or self.player_index == len(his_week):
            self.player_index = 0
            self.player_week += 1

    def play_matchday(self, id):
        phase = self.competitions[id]
        phase.play_day(self.world)
        if phase.finished:
            if phase.id == 60:
                self.competitions[10].teams = []
            push_teams(self.world, self.competitions, phase)
            self.start_ready_phases()

    def save_and_load(self):
        """A loaded season has a record of its own at each end of a place."""
        for phase in self.competitions.values():
            phase.entry_rules = [copy.copy(rule) for rule in phase.entry_rules]
            phase.end_rules = [copy.copy(rule) for rule in phase.end_rules]

    def check_end(self):
        for phase in self.competitions.values():
            if phase.is_played_in(self.year) and not phase.finished:
                raise Broken(f"{phase.title} " + (f"stopped at matchday {phase.day}" if phase.started
                                                  else "never started"))
        leagues = [phase for phase in self.competitions.values() if phase.kind == LEAGUE]
        for league in leagues:
            if len(league.teams) != league.planned_teams:
                raise Broken(f"{league.title} ends with {len(league.teams)} clubs instead of {league.planned_teams}")
        homes = Counter(team for league in leagues for team in league.teams)
        for team in self.world.teams.values():
            if not team.is_nation and team.nation == leagues[0].nation and homes[team.id] != 1:
                raise Broken(f"{team.name} is in {homes[team.id]} leagues")

    def roll_over(self):
        """Turns the finished season into the next one."""
        self.year += 1
        self.start_counters()
        ended, teams = self.competitions, self.world.teams
        self.world = World(self.tables, Phase)
        for phase in ended.values():
            self.world.teams.update((team, teams[team]) for team in phase.teams)
            if phase.kind not in CONTINENTAL_CLUBS:
                self.world.competitions[phase.id] = phase
        self.choose_competitions()
        for phase in self.continental_cups():
            phase.clear()
        self.fill_continental_cups()
        for phase in self.competitions.values():
            if phase.is_played and phase.kind not in CONTINENTAL_CLUBS and (
                    phase.kind not in OF_NATIONS or phase.finished and phase.is_played_in(self.year)):
                phase.clear()
        self.first_draws()
        self.start_ready_phases()

    def fill_continental_cups(self):
        """Plays the feeders that have no final table yet, then draws the cups that are complete."""
        cups = self.continental_cups()
        feeders = {rule.origin for phase in cups for rule in phase.entry_rules} - {phase.id for phase in cups}
        # The season's own feeders ended with last season. Only after a move to another nation its
        # leagues are new here; they are played through like the foreign ones.
        for feeder in sorted(feeders, reverse=True):
            for phase in self.feeders_first(feeder):
                if not phase.finished and (phase.kind == LEAGUE or pull_entrants(self.world, phase)):
                    phase.draw(self.world)
                    while not phase.finished:
                        phase.play_day(self.world)
        for phase in cups:
            if pull_entrants(self.world, phase):
                self.start(phase)
            elif phase.stage == 1:
                raise Broken(f"{phase.title} cannot start in year {self.year}")

    def feeders_first(self, id):
        """The phase and all that feed it: leagues first, then cup rounds from the earliest on."""
        seen, queue = [], deque([id])
        while queue:
            phase = self.world.competitions[queue.popleft()]
            if phase.is_played and phase not in seen:
                seen.append(phase)
                queue += sorted({rule.origin for rule in phase.entry_rules}, reverse=True)
        return sorted(reversed(seen), key=lambda phase: phase.kind != LEAGUE)


# Careers.

def career(tables, start, seasons, moves):
    """Plays a career that begins in the given nation; returns what it has seen."""
    clubs = defaultdict(list)
    for team in World(tables).teams.values():
        if not team.is_nation:
            clubs[team.nation].append(team.id)
    season = Season(tables, random.choice(clubs[start]), start)
    champions, finals = set(), Counter()
    for year in range(1, seasons + 1):
        if year > 1:
            if moves and year % 2 == 1:
                season.club = random.choice(clubs[random.choice(list(clubs))])
            season.called_up = not season.called_up
            season.roll_over()
        season.play()
        for phase in season.competitions.values():
            if phase.kind == LEAGUE and phase.division == 1:
                champions.add(phase.tables[0].order(season.world)[0])
            if phase.is_played_in(year) and phase.planned_teams == 2:
                finals[phase.kind in OF_NATIONS] += 1
    return len(champions), finals[False], finals[True]


def main():
    parser = argparse.ArgumentParser(description=__doc__.split("\n\n")[0])
    parser.add_argument("--seasons", type=int, default=12)
    parser.add_argument("--seed", type=int, default=1)
    parser.add_argument("--all", action="store_true", help="one career in every nation with a league")
    parser.add_argument("--moves", action="store_true", help="change nation every second season")
    options = parser.parse_args()
    random.seed(options.seed)
    try:
        tables = read_tables(SHIPPED)
        world = World(tables)
    except ValueError as problem:
        sys.exit(f"The tables cannot be read ({problem}); check_world.py names the rows.")
    nations = [world.teams[phase.nation] for phase in world.competitions.values()
               if phase.kind == LEAGUE and phase.division == 1]
    if not options.all:
        nations = {nation.continent: nation for nation in reversed(nations)}.values()
    for nation in nations:
        try:
            champions, club_cups, nation_cups = career(tables, nation.id, options.seasons, options.moves)
        except Broken as problem:
            sys.exit(f"BROKEN in a career that began in {nation.name}: {problem}")
        print(f"{nation.name:16}{options.seasons} seasons, {champions:2} different champions, "
              f"{club_cups} club cups and {nation_cups} cups of nations decided", flush=True)
    print("The world holds.")


if __name__ == "__main__":
    main()
