/*
 * Fills the groups table, first with the named groups written out here, then with as many made-up
 * ones as size asks for. Both start from blank, which is groupOf with the admin as creator plus a
 * slug, pictures and a date, and lay their own fields over it. The named ones take fixed ids from
 * names.ts, so that other seeds and parent fields can point to them.
 */
import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import { textOf } from '../../core/texts';
import type { Site, Size } from '../../core/types';
import { firstGenerated, members } from '../members/names';
import { groups } from './names';
import { groupOf, type GroupRow } from './rows';

/**
 * Neither id nor slug can be written by hand, because seed takes both from the key.
 */
type Named = Partial<Omit<GroupRow, 'id' | 'slug'>> & { name: string; description: string };

const { admin, tomas, maya, ben, layla, lea, greta, kurt, yuki, omar } = members;
/**
 * A run of neighbouring ids: some(5, 30) gives 30, 31, 32, 33 and 34.
 */
const some = (count: number, from = firstGenerated) =>
  Array.from({ length: count }, (_, index) => from + index);

/**
 * Each key must also be in groups, which holds its id. A list given here replaces the one from
 * blank and isn't merged with it, so members has to name the organisers again: roleIn gives no
 * role to an admin who is missing from members.
 */
const named: Record<keyof typeof groups, Named> = {
  harbour: {
    name: 'Harbour Life',
    description: 'Everything that happens between the old pier and the lighthouse.',
    admins: [tomas],
    mods: [greta, lea],
    members: [tomas, greta, lea, maya, ben, layla, omar, kurt, ...some(8)],
    types: ['club'],
    forum: 700_003,
  },
  boatShed: {
    name: 'Boat Shed',
    description: 'We build, mend and varnish. Ask Ben for a key.',
    status: 'private',
    admins: [ben],
    members: [ben, maya, tomas, ...some(5, 30)],
    requests: some(18, 60),
    types: ['crew', 'project'],
  },
  choir: {
    name: 'Tide Choir',
    description: 'Wednesdays at seven in the church hall. Nobody has to read music.',
    status: 'hidden',
    admins: [maya],
    mods: [layla],
    members: [maya, layla, ben, greta, ...some(6, 40)],
    types: ['club'],
    forum: 700_004,
  },
  rowing: {
    name: 'Rowing &amp; Sculling',
    description: 'Early mornings on flat water.',
    admins: [omar],
    members: [omar, ben, ...some(4, 50)],
    parent: groups.harbour,
  },
  oars: {
    name: 'Oars and Repairs',
    description: 'Who has broken what, and who can mend it.',
    parent: groups.harbour,
  },
  invited: {
    name: 'Lantern Night',
    description: 'Planning the lantern walk in November.',
    status: 'private',
    invited: [
      {
        to: maya,
        from: admin,
        message: 'Your lanterns were the best last year!',
        date: '',
      },
    ],
  },
  requested: {
    name: 'Night Sailors',
    description: 'For those who know the buoys by heart.',
    status: 'private',
    requests: [maya],
  },
  byType: {
    name: 'Garden Plots',
    description: 'Open to all gardeners.',
    status: 'private',
    admits: ['gardener'],
  },
  albumMembers: {
    name: 'Sunday Photographers',
    description: 'One walk, many pictures.',
    members: [admin, maya, ...some(3)],
  },
  albumMods: {
    name: 'Harbour Archive',
    description: 'Old photos of the port, sorted slowly.',
    albums: 'mods',
    members: [admin, maya],
  },
  albumAdmins: {
    name: 'Regatta Pictures',
    description: 'The official pictures of each summer.',
    albums: 'admins',
    members: [admin, maya],
  },
  noPictures: {
    name: 'Tool Library',
    description: 'Borrow a drill, bring back a drill.',
    picture: '',
    cover: '',
  },
  announcements: {
    name: 'Harbour Office News',
    description: 'Tides, closures and ferries.',
    posting: 'admins',
    members: [admin, maya, ben],
  },
  full: {
    name: 'Friends and Neighbours of the Old Lighthouse, its Garden and its Library',
    description: 'We look after the lighthouse, open it on Sundays and collect money for its lamp.',
    types: ['crew', 'course', 'project', 'club'],
  },
  council: {
    name: 'Commons Council',
    description: 'Budget and keys.',
    status: 'hidden',
    members: [admin, tomas, yuki],
  },
};

export function seed(site: Site, size: Size): void {
  const blank = (slug: string): Omit<GroupRow, 'id' | 'name' | 'description'> => ({
    ...groupOf(admin),
    slug,
    picture: `group-${slug}`,
    cover: `group-${slug}`,
    created: stamp(site.ago('300d')),
  });
  for (const [name, fields] of Object.entries(named)) {
    // Turns the key into an address: boatShed becomes boat-shed, albumMods becomes album-mods.
    const slug = name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`);
    // The first organiser counts as the founder; a group that names none keeps the admin from
    // blank in both places.
    const creator = fields.admins?.[0] ?? admin;
    // The empty date of a written invitation is replaced here by one twelve days ago.
    const invited = fields.invited?.map(each => ({ ...each, date: stamp(site.ago('12d')) })) ?? [];
    // Later lines win. The fields have to come after blank, or the empty picture and cover of
    // noPictures would be lost, and invited after the fields, or the empty dates would come back.
    site.db.groups.add({
      ...blank(slug),
      creator,
      ...fields,
      invited,
      id: groups[name as keyof typeof groups],
    });
  }
  // Values are drawn in the order the properties stand: two words for the name, then the number of
  // members. Moving these lines or drawing once more between them gives each draw another place in
  // the row.
  const random = site.random('groups');
  // Slugs count from 0 and names from 1, so circle-0 carries the number 1. No id is given, so the
  // table has to provide it.
  for (let count = 0; count < size.groups; count++)
    site.db.groups.add({
      ...blank(`circle-${count}`),
      name: `${pick(random, ['Friends of', 'Neighbours at', 'Evenings at'])} the ${pick(random, ['Quay', 'Mill', 'Meadow', 'Market'])} ${count + 1}`,
      description: textOf(`group ${count}`, 14),
      members: [admin, ...some(between(random, 2, 40))],
    });
}
