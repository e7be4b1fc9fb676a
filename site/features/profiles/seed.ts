/*
 * Fills the table of profile answers: hand-written ones for five named members, then two drawn at
 * random for each generated member. Both parts store through one small helper, which marks each
 * answer public. The random part walks the member table, so the members must be in it before this
 * runs.
 */
import { pick } from '../../core/random';
import type { Site } from '../../core/types';
import { firstGenerated, members } from '../members/names';
import type { Value } from './rows';

type Values = Readonly<Record<number, Value>>;

/**
 * Keyed by login, then by field number. A login that the members list lacks won't compile here,
 * and a member may be left out.
 */
const own: Readonly<Partial<Record<keyof typeof members, Values>>> = {
  maya: {
    22: '<p>Gardener by trade, sailor by accident. I look after the raised beds behind the boathouse.</p><p>Ask me about <strong>tomatoes</strong>, or come along on <a href="/groups/community-garden/">garden Saturdays</a>.</p>',
    23: '1989-04-17 00:00:00',
    24: 'her',
    26: 'Old Harbour',
    31: 'maya@harbour.example',
    32: '+49 30 5550 1234',
    33: 'https://garden.harbour.example/',
    39: { twitter: 'https://twitter.com/mayagrows', instagram: 'https://instagram.com/mayagrows' },
    41: '12',
    42: ['Garden', 'Festival', 'Repair café'],
    43: ['English', 'German', 'Swedish'],
    44: 'Mornings',
  },
  ben: {
    22: '<p>I build wooden boats and mend the rest. The workshop is open on Wednesdays.</p>',
    24: 'his',
    26: 'North Quay',
    35: 'workshop@harbour.example',
    34: 'https://boats.harbour.example/',
    39: { instagram: 'https://instagram.com/ben.builds.boats' },
    41: '31',
    42: ['Boats', 'Tea &amp; cake'],
    43: ['English', 'French'],
    44: 'Afternoons',
  },
  layla: {
    22: '<p>أغني في جوقة الميناء منذ ثلاث سنوات.</p>',
    26: 'Market Quarter',
    43: ['Arabic', 'English'],
  },
  tomas: { 22: '<p>I look after this place. Write to me when something is wrong.</p>', 41: '8' },
  lea: { 22: '<p>Teacher, early swimmer.</p>', 32: '+49 30 5550 8812', 43: ['French', 'English'] },
};

/** The second one was never filled in. */
const work: readonly (readonly [string, string, string])[] = [
  ['Head gardener', 'Harbour gardens', '2016-03-01 00:00:00'],
  ['', '', ''],
  ['Deckhand', 'Ferry “Nordstern”', '2010-06-01 00:00:00'],
];

const parts = ['Old Harbour', 'Lighthouse Hill', 'Market Quarter', 'North Quay'];
const sentences = [
  'New in town and glad of company.',
  'Happy to lend tools, happier to get them back.',
  'Here for the choir, staying for the soup.',
  'You’ll find me at the quay with a thermos.',
];

export function seed(site: Site): void {
  const add = (member: number, field: number, value: Value, place = 0) =>
    site.db.profileValues.add({ member, field, value, place, visibility: 'public' });
  // Object.entries gives its keys as plain strings, hence the cast and Number. Integer keys come
  // in rising order, so ben's 34 is added before his 35.
  for (const [login, values] of Object.entries(own))
    for (const [field, value] of Object.entries(values))
      add(members[login as keyof typeof members], Number(field), value);
  // An entry spreads over the fields 51 to 53, and places count from 1: 'Deckhand', at index 2,
  // becomes field 51, place 3. The blank entry is stored too, as place 2.
  work.forEach((entry, at) => entry.forEach((value, field) => add(members.maya, 51 + field, value, at + 1)));
  const random = site.random('profiles');
  for (const { id } of site.db.members.all()) {
    // The helper doesn't look for an answer that is already there, so this check keeps the random
    // ones away from members with lower ids.
    if (id < firstGenerated) continue;
    add(id, 22, `<p>${pick(random, sentences)}</p>`);
    add(id, 26, pick(random, parts));
  }
}
