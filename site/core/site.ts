/*
 * Puts a site together from the list of features. `makeSite` makes a table for each name in their
 * `firstIds`, builds the `Site` around the tables, lets the features seed it, checks that the id
 * ranges stay apart and applies the preset last. Features are run in the order of their list, for
 * seeding as for presets. Records are made through `show`, which looks at the site's current
 * preset whenever a presenter is fetched, so a later `applyPreset` counts there too.
 */
import { type Clock, before } from './clock';
import { features } from './features';
import { randomOf } from './random';
import { makeSessions } from './sessions';
import { makeTable } from './table';
import type { Ask, Presenters, Preset, Row, Site, Size, Table } from './types';
import { makeUploads } from './uploads';

const none: Size = {
  members: 0,
  activities: 0,
  comments: 0,
  groups: 0,
  discussions: 0,
  replies: 0,
  threads: 0,
  messages: 0,
  photos: 0,
  documents: 0,
  posts: 0,
  notifications: 0,
  courses: 0,
};
const large: Size = {
  members: 2000,
  activities: 10_000,
  comments: 30_000,
  groups: 300,
  discussions: 2000,
  replies: 20_000,
  threads: 500,
  messages: 20_000,
  photos: 5000,
  documents: 1000,
  posts: 1000,
  notifications: 1000,
  courses: 200,
};

export type SizeOption = 'small' | 'large' | Partial<Size>;
/**
 * Kinds left out of a partial size count as zero: `{ members: 50 }` asks for 50 members and 0 of
 * the rest.
 */
export const sizeOf = (size: SizeOption = 'small'): Size =>
  size === 'small' ? none : size === 'large' ? large : { ...none, ...size };

type AnyTable = Table<Row>;
type Show = (row: Row, ask: Ask) => object;

function makeTables(): Map<string, { table: AnyTable; first: number }> {
  const tables = new Map<string, { table: AnyTable; first: number }>();
  for (const { firstIds, gone } of features)
    for (const [name, first] of Object.entries<number>(firstIds)) {
      const code = (gone as Record<string, string> | undefined)?.[name] ?? 'bp_rest_invalid_id';
      tables.set(name, { table: makeTable<Row>(name, first, code), first });
    }
  return tables;
}

/** Ids of two kinds that meet would hide a mixed-up id. */
function checkIds(tables: ReturnType<typeof makeTables>): void {
  // Sorted by first id, each table need only be compared with the next. If one begins at 100 and
  // the next at 200, a last id of 199 passes and 200 throws. The table with the highest start has
  // no upper limit.
  const inOrder = [...tables].sort(([, a], [, b]) => a.first - b.first);
  for (const [index, [name, { table }]] of inOrder.entries()) {
    const next = inOrder[index + 1];
    const last = table.all().at(-1)?.id ?? 0;
    if (next && last >= next[1].first)
      throw new Error(`Ids of "${name}" reach ${last}, where those of "${next[0]}" begin.`);
  }
}

const idAlone: Show = ({ id }) => ({ id });

/** Records for whoever asks. A kind that nobody has written yet shows its id alone. */
function makeShow(site: () => Site): Presenters {
  const shows = Object.assign({}, ...features.map(({ show }) => show)) as Record<string, Show>;
  const oldFields = Object.assign({}, ...features.map(feature => feature.oldFields)) as Record<
    string,
    readonly string[]
  >;
  const find = (_: unknown, name: string | symbol): Show => {
    const show = shows[String(name)] ?? idAlone;
    // Only the preset "bare" cuts records down, and only those for which a feature lists old
    // fields; others are shown whole.
    const kept = site().preset === 'bare' ? oldFields[String(name)] : undefined;
    if (!kept) return show;
    return (row, ask) =>
      Object.fromEntries(Object.entries(show(row, ask)).filter(([field]) => kept.includes(field)));
  };
  // A proxy answers for names that no feature has, where a plain object would give undefined and
  // the call would throw.
  return new Proxy({}, { get: find }) as Presenters;
}

export function applyPreset(site: Site, preset: Preset): void {
  site.preset = preset;
  for (const feature of features) feature.preset?.(site, preset);
}

export function makeSite(options: {
  url: string;
  outsideUrl: string;
  size: Size;
  preset: Preset;
  clock: Clock;
  live: Site['live'];
}): Site {
  const { url, outsideUrl, size, preset, clock, live } = options;
  const tables = makeTables();
  const site: Site = {
    db: Object.fromEntries([...tables].map(([name, { table }]) => [name, table])) as unknown as Site['db'],
    show: makeShow(() => site),
    preset,
    settings: { languages: {} },
    menu: { tabbar: [], more: [], headerbar: [] },
    url,
    outsideUrl,
    now: clock.now,
    ago: text => before(clock.now(), text),
    random: randomOf,
    live,
    mail: [],
    sessions: makeSessions(clock.now),
    uploads: makeUploads(),
    isInMaintenance: false,
  };
  for (const feature of features) feature.seed?.(site, size);
  checkIds(tables);
  applyPreset(site, preset);
  return site;
}
