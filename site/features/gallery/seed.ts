/*
 * Fills the gallery with made-up media and albums for a few members and one group. Values follow
 * from a running index, so titles, shapes, dates and file names come out the same way in each run
 * relative to the current time. Albums are added before the media that go into them, since the
 * media rows need their ids.
 */
import { stamp } from '../../core/clock';
import type { Site } from '../../core/types';
import { groups } from '../groups/names';
import { members } from '../members/names';

const titles = [
  'Fog over the inner basin',
  'Fresh paint',
  'The old crane',
  'Two herons',
  'Market morning',
  'Wind from the west',
  'Knots and splices',
  'Evening swim',
  'Lanterns on the water',
  'New sail, old boat',
  'First ice',
];

const albumTitles = [
  'Regatta',
  'Winter harbour',
  'Boat shed',
  'Lighthouse walks',
  'Summer market',
  'Sails',
  'Islands',
  'Night ferry',
  'Birds',
  'Choir trip',
  'Odds and ends',
];

const shapes = [
  [1600, 1200],
  [1200, 1600],
  [1600, 1600],
  [1600, 900],
] as const;

/** Maya has one more of each than fills a page, and an album of 25; others have a few. */
export function seed(site: Site): void {
  const add = (
    author: number,
    kind: 'photo' | 'video',
    index: number,
    more: { album?: number; group?: number },
  ) => {
    // Photo shapes take turns: index 5 gives 5 % 4 = 1, so 1200 by 1600.
    const [width, height] = kind === 'video' ? [1280, 720] : (shapes[index % shapes.length] ?? shapes[0]);
    // The extra fields are spread last so that a given album or group replaces the zeros. The
    // title at index 7 must stay equal to the text that removeMedia compares with. Dates go back
    // 240 hours plus 17 per index, so index 2 lies 274 hours ago.
    return site.db.media.add({
      kind,
      author,
      picture: `${kind}-${author}-${index}`,
      clip: kind === 'video' ? (index % 3 === 2 ? 'voyage.mp4' : 'waves.mp4') : '',
      width,
      height,
      seconds: kind === 'photo' ? 0 : index % 3 === 2 ? 20 : 3,
      title: index === 7 ? 'Under glass' : (titles[index % titles.length] ?? ''), // the site won't let it go
      description: index % 4 === 0 ? `${titles[index % titles.length]}, seen from the north slipway.` : '',
      privacy: index === 5 ? 'onlyme' : 'public',
      activity: 0,
      album: 0,
      group: 0,
      date: stamp(site.ago(`${10 * 24 + index * 17}h`)),
      ...more,
    });
  };
  const albums = albumTitles.map((title, index) =>
    site.db.albums.add({
      title,
      author: members.maya,
      group: 0,
      privacy: 'public',
      parent: 0,
      date: stamp(site.ago(`${12 + index * 9}d`)),
    }),
  );
  const first = albums[0]?.id ?? 0;
  // The first album gets photos 0 to 24, one more than the 24 that an album shows by default; the
  // last eight belong to none.
  for (let index = 0; index < 33; index++) {
    add(members.maya, 'photo', index, index < 25 ? { album: first } : {});
    // Videos go round the ten other albums: index 12 lands in 1 + 12 % 10 = 3. Of the 22 placed,
    // the first two albums get three each and the rest two.
    const album = albums[1 + (index % (albums.length - 1))]?.id;
    add(members.maya, 'video', index, index < 22 ? { album } : {});
  }
  for (const author of [members.ben, members.lea, members.yuki])
    for (let index = 0; index < 4; index++) add(author, 'photo', index, {});
  const shared = site.db.albums.add({
    title: 'Harbour days',
    author: members.ben,
    group: groups.harbour,
    privacy: 'grouponly',
    parent: 0,
    date: stamp(site.ago('20d')),
  });
  // Starting at 20 keeps the picture names apart from Ben's first four and steers clear of the
  // special cases at 5 and 7. Five photos go into the shared album, and four belong to the group
  // alone.
  for (let index = 0; index < 9; index++)
    add(members.ben, 'photo', index + 20, { group: groups.harbour, album: index < 5 ? shared.id : 0 });
}
