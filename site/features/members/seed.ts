/*
 * Fills the members and friendships tables with a fixed cast and a run of generated neighbours.
 * The cast has ids that other code refers to by name, the generated ones take consecutive ids from
 * firstGenerated. Both kinds of members have to be in the table before the last step of seed,
 * which changes Maya's and Ben's rows.
 */
import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import type { Site, Size } from '../../core/types';
import { firstGenerated, lastGenerated, members } from './names';
import type { MemberRow, Right } from './rows';

/**
 * Fields of a row that differ from the defaults in addNamed. `joinedDays` and `seenMinutes` are
 * ages counted back from now; they are turned into `joined` and `seenAt` and don't reach the row
 * themselves.
 */
type Named = Partial<MemberRow> & { name: string; joinedDays?: number; seenMinutes?: number };

/**
 * Used as a `without` list, so it takes every right away; a new Right has to be added here by
 * hand, as the type accepts a shorter list.
 */
const everything: readonly Right[] = [
  'post',
  'photos',
  'videos',
  'documents',
  'polls',
  'schedule',
  'createGroups',
  'joinGroups',
  'discuss',
  'message',
  'messageStrangers',
  'corner',
];
/**
 * What an ordinary member lacks unless the entry says otherwise.
 */
const usual: readonly Right[] = ['schedule'];
const allTypes = ['neighbour', 'gardener', 'boatbuilder', 'singer', 'teacher', 'sailor'];

/**
 * The key type demands an entry for each name in `members` but 'deleted', so a new name without
 * one fails to compile. That id deliberately gets no row here: it plays the member who has left.
 */
const named: Record<Exclude<keyof typeof members, 'deleted'>, Named> = {
  admin: {
    name: 'Ines Albrecht',
    role: 'admin',
    picture: 'f-ines-8',
    types: ['teacher'],
    without: [],
    points: 2100,
  },
  tomas: {
    name: 'Tomás Rivera',
    role: 'moderator',
    picture: 'tomas-8',
    types: ['boatbuilder'],
    without: [],
    points: 1450,
  },
  maya: {
    name: 'Maya Lindqvist',
    picture: 'f-maya-5',
    types: ['gardener'],
    points: 860,
    badges: 3,
    seenMinutes: 1,
  },
  ben: {
    name: 'Ben Okafor',
    picture: 'ben-13',
    types: ['boatbuilder'],
    without: [],
    points: 1320,
    badges: 4,
    seenMinutes: 2,
  },
  rosa: { name: 'Rosa Keller', picture: 'f-rosa-11', types: ['neighbour'], without: everything },
  sven: { name: 'Sven Dahl', picture: 'sven-14', types: ['sailor'], isSuspended: true },
  nia: {
    name: 'Nia Brooks',
    picture: '',
    cover: '',
    joinedDays: 0,
    points: 0,
    without: ['videos', 'documents', 'polls', 'schedule', 'createGroups', 'messageStrangers', 'corner'],
  },
  layla: { name: 'ليلى حداد', picture: 'f-layla-3', types: ['singer'], points: 540, seenMinutes: 3 },
  pavel: { name: 'Pavel Novák', picture: '', code: '123456', joinedDays: 0 },
  lea: { name: 'Léa Fontaine', picture: 'f-lea-13', types: ['teacher'], points: 990 },
  greta: {
    name: 'Greta-Annelie von der Hohenwald-Sternberg 🌻',
    picture: 'f-greta-14',
    types: allTypes,
    points: 4200,
    badges: 12,
  },
  kurt: { name: 'Kurt Meise', picture: 'kurt-14', types: ['neighbour'] },
  yuki: {
    name: '田中 由紀',
    picture: 'f-yuki-11',
    types: ['gardener'],
    without: ['schedule', 'messageStrangers'],
  },
  omar: { name: 'Omar Haddad', picture: 'omar-9', types: ['sailor'], points: 310 },
};

/**
 * Names are drawn from these lists, and logins and e-mail addresses are built from the names, so a
 * change here renames generated members throughout.
 */
const women = [
  'Anna',
  'Bella',
  'Clara',
  'Dorte',
  'Elif',
  'Freya',
  'Grace',
  'Hanna',
  'Ida',
  'Jana',
  'Karin',
  'Lucia',
  'Mina',
  'Nora',
  'Olga',
  'Priya',
  'Ruth',
  'Sofia',
  'Thea',
  'Zoe',
];
const men = [
  'Adam',
  'Bruno',
  'Carl',
  'Dennis',
  'Emil',
  'Felix',
  'Goran',
  'Hugo',
  'Ivan',
  'Jonas',
  'Kofi',
  'Luis',
  'Mats',
  'Noah',
  'Oskar',
  'Paul',
  'Rafael',
  'Stefan',
  'Theo',
  'Viktor',
];
const families = [
  'Andersson',
  'Baker',
  'Castro',
  'Demir',
  'Engel',
  'Fischer',
  'Green',
  'Hansen',
  'Ibsen',
  'Jensen',
  'Kowalski',
  'Larsen',
  'Moreau',
  'Nkosi',
  'Olsen',
  'Petrov',
  'Quist',
  'Rossi',
  'Sato',
  'Torres',
  'Ueda',
  'Vogel',
  'Weber',
  'Young',
];

/**
 * Spreads the entry's fields over the defaults, so they have to come after them, and sets the id
 * last so that no entry can replace it. Without `seenMinutes` a member was last seen 600 minutes
 * ago and is offline; Maya, at 1 minute, is within the five that isOnline allows.
 */
function addNamed(site: Site): void {
  for (const [login, { joinedDays = 400, seenMinutes = 600, ...fields }] of Object.entries(named))
    site.db.members.add({
      login,
      password: `${login}-pw`,
      email: `${login}@harbour.example`,
      role: 'member',
      without: usual,
      picture: login,
      cover: login,
      types: [],
      joined: stamp(site.ago(`${joinedDays}d`)),
      seenAt: site.ago(`${seenMinutes}m`).getTime(),
      following: [],
      wishes: [],
      points: 120,
      badges: 0,
      ...fields,
      id: members[login as keyof typeof members],
    });
}

/**
 * All values come from one random stream, so the order of the draws matters: one more draw, or one
 * moved, changes what follows for this member and for those after. The type is one of the first
 * three in `allTypes`.
 */
function addGenerated(site: Site, count: number): void {
  const random = site.random('members');
  for (let id = firstGenerated; id < firstGenerated + count; id++) {
    const isWoman = random() < 0.5;
    const name = `${pick(random, isWoman ? women : men)} ${pick(random, families)}`;
    // The id keeps logins apart when two members draw the same name: 'Anna Baker' with id 60
    // becomes 'anna.baker.60'.
    const login = `${name.toLowerCase().replace(/[^a-z]+/g, '.')}.${id}`;
    // About 15 in 100 were seen at most 4 minutes ago and are online; the others at least 6
    // minutes and up to 30 days ago. The gap keeps everyone clear of the five-minute limit.
    const seen = random() < 0.15 ? between(random, 0, 4) : between(random, 6, 60 * 24 * 30);
    site.db.members.add({
      id,
      login,
      password: `${login}-pw`,
      email: `${login}@harbour.example`,
      name,
      role: 'member',
      without: usual,
      picture: `${isWoman ? 'f' : 'm'}${id}`,
      cover: random() < 0.6 ? String(id) : '',
      types: [pick(random, allTypes.slice(0, 3))],
      joined: stamp(site.ago(`${between(random, 2, 900)}d`)),
      seenAt: site.ago(`${seen}m`).getTime(),
      following: [],
      wishes: [],
      points: between(random, 0, 900),
      badges: between(random, 0, 3),
    });
  }
}

/** Maya's 40 connections and 12 waiting requests; the others know some of their neighbours. */
function addFriendships(site: Site): void {
  const add = (from: number, to: number, isConfirmed: boolean, age: number) =>
    site.db.friendships.add({ from, to, isConfirmed, date: stamp(site.ago(`${age}d`)) });
  const { admin, tomas, maya, ben, layla, lea, greta, yuki, omar } = members;
  add(ben, maya, true, 300);
  // Ben and these 39 make the forty. The id serves as the age of the friendship in days, too.
  for (let id = firstGenerated; id < firstGenerated + 39; id++) add(maya, id, true, id);
  add(yuki, maya, false, 1);
  // Ids 55 to 65 are eleven requests, aged 5 to 15 days; with Yuki's they make twelve. The friends
  // above have to end before 55, or a pair would get two rows.
  for (let id = 55; id < 66; id++) add(id, maya, false, id - 50);
  add(maya, omar, false, 2);
  for (const [one, other] of [
    [ben, tomas],
    [ben, lea],
    [tomas, admin],
    [layla, greta],
    [lea, omar],
    [greta, ben],
  ] as const)
    add(one, other, true, 200);
  // The twenty even ids from 20 to 58, which Ben shares with Maya as far as her own run of friends
  // reaches.
  for (let id = 20; id < 60; id += 2) add(ben, id, true, id);
}

export function seed(site: Site, size: Size): void {
  addNamed(site);
  // Both ends of the fixed range count, hence the 1: ids 16 to 60 would be 45 members.
  // `size.members` adds more behind them, so the fixed ids stay the same at any size.
  addGenerated(site, lastGenerated - firstGenerated + 1 + size.members);
  addFriendships(site);
  site.db.members.change(members.maya, { following: [members.ben, members.yuki, members.greta, 16, 17] });
  site.db.members.change(members.ben, { following: [members.maya, members.tomas] });
}
