/*
 * Fills the site's tables with sample attachments for a post: pictures, clips, documents and
 * polls. The post must have its id beforehand, because the rows point back to it, and the ids of
 * the new rows are returned for the caller to use. Media and documents also copy author, date,
 * privacy and group from the post. Gifs get no row, just two addresses.
 */
import type { Site } from '../../core/types';
import type { ActivityRow } from './rows';

type Owner = Pick<ActivityRow, 'id' | 'author' | 'date' | 'privacy' | 'group'>;

const titles = [
  'Morning at the quay',
  'After the rain',
  'From the north slipway',
  'Last light',
  'Sunday crew',
  'Low tide',
  'Before the regatta',
];

/** Painted views, each with a name of its own. */
export const photos = (site: Site, owner: Owner, names: readonly string[]): number[] =>
  names.map((picture, index) => {
    // The name 'wide' stands for an extreme format, 6000 by 400, with a file of its own.
    const isWide = picture === 'wide';
    return site.db.media.add({
      kind: 'photo',
      picture: isWide ? 'bad/wide.png' : picture,
      clip: '',
      width: isWide ? 6000 : 1600,
      height: isWide ? 400 : 1200,
      seconds: 0,
      title: titles[index % titles.length] ?? '',
      description: '',
      album: 0,
      activity: owner.id,
      ...place(owner),
    }).id;
  });

export const clips = (site: Site, owner: Owner, names: readonly string[]): number[] =>
  names.map(
    (clip, index) =>
      site.db.media.add({
        kind: 'video',
        picture: `clip-${owner.id}-${index}`,
        clip,
        width: 1280,
        height: 720,
        seconds: clip.startsWith('voyage') ? 20 : 3,
        title: 'Out with the tide',
        description: '',
        album: 0,
        activity: owner.id,
        ...place(owner),
      }).id,
  );

export const papers = (site: Site, owner: Owner, names: readonly string[]): number[] =>
  names.map((name, index) => {
    // Splits at the last dot only: "tide.table.pdf" gives "tide.table" and "pdf". A name without a
    // dot becomes a txt.
    const [title = name, extension = 'txt'] = name.split(/\.(?=\w+$)/);
    return site.db.documents.add({
      title,
      extension,
      path: '',
      kilobytes: 24 + index * 190,
      folder: 0,
      activity: owner.id,
      ...place(owner),
    }).id;
  });

const place = ({ author, date, privacy, group }: Owner) => ({ author, date, privacy, group });

export const gif = ({ url }: Site, name: string) => ({
  url: `${url}/wp-content/uploads/gif/${name}-still.png`,
  mp4: `${url}/wp-content/uploads/gif/${name}.mp4`,
});

type PollSeed = {
  question: string;
  options: readonly string[];
  votes: readonly number[];
  days: number;
  isMultiple?: boolean;
  isOpen?: boolean;
};

/** `votes` says how many members chose each option; ends so many days from now, or before now. */
export function poll(site: Site, { id, author, group }: Owner, seed: PollSeed, firstVoter: number): number {
  const { question, options, votes, days, isMultiple = false, isOpen = false } = seed;
  // The sign is turned round because `ago` counts backwards: 3 days become "-3d", a time ahead,
  // and -2 become "2d", a time past. The cut drops milliseconds and the Z.
  const ends = site.ago(`${-days}d`).toISOString().slice(0, 19);
  const row = site.db.polls.add({
    author,
    question,
    isMultiple,
    isOpen,
    days: Math.max(1, Math.abs(days)),
    ends,
    activity: id,
    group,
  });
  // Runs on across the options, so nobody votes twice: votes of 2 and 1 from member 10 give 10 and
  // 11, then 12.
  let voter = firstVoter;
  options.forEach((title, index) => {
    const option = site.db.pollOptions.add({ poll: row.id, title, order: index, author });
    for (let vote = votes[index] ?? 0; vote > 0; vote--)
      site.db.pollVotes.add({ poll: row.id, option: option.id, member: voter++ });
  });
  return row.id;
}
