/*
 * Fills a new site with sample folders and documents for several members and groups. The contents
 * are written as nested lists, in which a string is a document and an object a folder. The method
 * fill walks them, adds a row for each and passes the new folder's id down as the parent. Dates
 * and sizes are computed from position and name, not drawn at random, so the same lists give the
 * same values when the ids are the same.
 */
import type { Audience } from '@/records/common';

import { stamp } from '../../core/clock';
import type { Site } from '../../core/types';
import { groups } from '../groups/names';
import { members } from '../members/names';

/** Name of a document, or a folder. */
type Content = string | Folder;
interface Folder {
  title: string;
  contents: readonly Content[];
}
const folder = (title: string, ...contents: readonly Content[]): Folder => ({ title, contents });

interface Owner {
  author: number;
  group?: number;
  privacy?: Audience;
}

/**
 * Covers uneven cases: folders three deep, an empty one, one with twenty files, and names with
 * quotes, a slash, Arabic letters or great length, which the presenter has to encode for
 * addresses.
 */
const ofMaya: readonly Content[] = [
  folder(
    'Boat restoration',
    folder(
      'Plans',
      folder('Old drawings', 'Keel 1962.png', 'Sail plan 1962.jpg'),
      'Deck layout.pdf',
      'Rigging.pdf',
    ),
    folder('Receipts', 'Paint.pdf', 'Timber.pdf', 'Bronze screws.pdf'),
    'Work list.xlsx',
    'Diary of a slow repair.docx',
  ),
  folder(
    'Choir',
    'Songs for the summer concert, in the order in which we sing them.pdf',
    'Rehearsals.csv',
    'Words.txt',
  ),
  folder('Ideas for later'),
  folder(
    'Regatta',
    ...Array.from({ length: 20 }, (_, index) => `Results of heat ${String(index + 1).padStart(2, '0')}.pdf`),
  ),
  'Allotment plan.pptx',
  'Ferry timetable.pdf',
  'Garden "east side".doc',
  'Knots.gif',
  'Letter to the harbour office.rtf',
  'Moorings 2025/26.xls',
  'Night sky over the pier.jpeg',
  'Slides for the open day.ppt',
  'Tide table winter.csv',
  'Wooden boats, an introduction for people who have never held a plane.pdf',
  'خريطة الميناء.pdf',
];

const ofHarbour: readonly Content[] = [
  folder('Minutes', 'January.pdf', 'February.pdf', 'March.pdf'),
  folder('Forms', 'Key for the crane.docx', 'Berth request.pdf'),
  'House rules.pdf',
  'Who has which key.xlsx',
];

/**
 * Keyed by the title without its extension, as fill looks it up after splitting the name. Other
 * documents get an empty description.
 */
const descriptions: Readonly<Record<string, string>> = {
  'Ferry timetable':
    'Valid from the first Monday in April. The last boat waits for the choir on Thursdays, as long as somebody rings the harbour office before nine.',
  'House rules': 'Short and friendly.',
};

function fill(site: Site, owner: Owner, contents: readonly Content[], parent = 0): void {
  const { author, group = 0, privacy = 'public' } = owner;
  contents.forEach((content, index) => {
    // Each later entry is five days older than the one before. The third entry at the top level is
    // 3 + 2 * 5 = 13 days old; under parent 650001, whose remainder by 7 is 2, the first entry is
    // 3 + 22 = 25 days old.
    const date = stamp(site.ago(`${3 + index * 5 + (parent % 7) * 11}d`));
    if (typeof content !== 'string') {
      const { title, contents: inner } = content;
      const { id } = site.db.folders.add({ author, group, privacy, title, parent, date });
      // The folder has to be added first, because its contents need the new id as their parent.
      fill(site, owner, inner, id);
      return;
    }
    // Splits only at a dot followed by nothing but word characters up to the end, so earlier dots
    // stay in the title. A name without such a dot becomes a txt document.
    const [title = content, extension = 'txt'] = content.split(/\.(?=\w+$)/);
    // Stays between 18 and 2617 KB, so that sizes in both KB and MB occur. Paint.pdf, nine
    // characters long and first in its folder, gets 18 + 873 = 891.
    const kilobytes = 18 + ((content.length * 97 + index * 331) % 2600);
    // The empty path makes the presenter compose an address from title and extension.
    const place = { author, group, privacy, folder: parent, activity: 0, path: '' };
    site.db.documents.add({
      ...place,
      title,
      extension,
      kilobytes,
      date,
      description: descriptions[title] ?? '',
    });
  });
}

export function seed(site: Site): void {
  fill(site, { author: members.maya }, ofMaya);
  // The privacy of the owner applies to the folder and to the document in it alike.
  fill(site, { author: members.maya, privacy: 'onlyme' }, [folder('Private', 'Passport copy.pdf')]);
  fill(site, { author: members.ben }, [
    folder('Workshop', 'Tools to share.xlsx', 'Opening hours.txt'),
    'Varnish, compared.pdf',
  ]);
  fill(site, { author: members.tomas, group: groups.harbour }, ofHarbour);
  fill(site, { author: members.ben, group: groups.boatShed }, [
    folder('Safety', 'Band saw.pdf', 'First aid.pdf'),
    'Shed plan.pdf',
  ]);
}
