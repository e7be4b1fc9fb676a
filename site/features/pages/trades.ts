/*
 * A small directory of local trades: the block that shows it in the app, the routes that the block
 * reads from, and a plain web page for each trade. The entries live in a constant list instead of
 * the database, so they are the same for every site and can't be changed by requests. Only the
 * bookmarks depend on who is asking.
 */
import type { BlockRecord, DirectoryItemRecord } from '@/records/pages';

import { finds, list, page, text } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { isBookmarked } from '../blog/present';
import { photoOf } from './blocks';

interface Trade {
  id: number;
  name: string;
  kind: string;
  quay: string;
  about: string;
  since: string;
  comments: number;
}

/**
 * The keys are what trades store and filters send; the values are what people read.
 */
const kinds = { boats: 'Boats', food: 'Food', repairs: 'Repairs', lessons: 'Lessons' };
const quays = { north: 'North quay', south: 'South quay', town: 'Old town' };

const firstId = 3_180_001;

/**
 * The position in this list decides id, date, number of comments and picture. Add new trades at
 * the end, or the ids of those behind them move and bookmarks point elsewhere.
 */
const rows: readonly (readonly [
  name: string,
  kind: keyof typeof kinds,
  quay: keyof typeof quays,
  about: string,
])[] = [
  ['Ropes & Rigging', 'boats', 'north', 'Splices while you wait, and the coffee is free.'],
  ['The Smoke House', 'food', 'south', 'Mackerel on Fridays, until it is gone.'],
  ['Bike Kitchen', 'repairs', 'town', 'Bring the bike, borrow the tools.'],
  ['Sail Loft', 'repairs', 'north', 'Torn on Sunday, mended by Wednesday.'],
  ['Knots for Beginners', 'lessons', 'north', 'Seven knots in two evenings.'],
  ['Harbour Bakery', 'food', 'town', 'Rye bread from six in the morning.'],
  ['Dinghy Rental', 'boats', 'south', 'Four boats, eight oars, one parrot.'],
  ['Clock Doctor', 'repairs', 'town', 'Also barometers, and the odd music box.'],
  ['Evening Navigation', 'lessons', 'town', 'Stars when it is clear, charts when it is not.'],
  ['Oyster Cart', 'food', 'south', 'Follow the bell.'],
  ['Wooden Boats', 'boats', 'north', 'Builds two a year and repairs twenty.'],
  ['Swimming at Slack Water', 'lessons', 'south', 'For everybody from five to ninety.'],
  ['Soup by the Slipway', 'food', 'north', 'One soup a day: ask for the green one.'],
];

/**
 * The fourth row, at 3, gets the id 3180004, the date 2021-04-12 and 9 % 7 = 2 comments. The month
 * stays between 1 and 9, so the fixed 0 before it always makes two digits; the last row, at 12,
 * falls into 2012-04.
 */
const trades: readonly Trade[] = rows.map(([name, kind, quay, about], at) => ({
  id: firstId + at,
  name,
  kind,
  quay,
  about,
  since: `${2024 - at}-0${(at % 9) + 1}-12T09:00:00`,
  comments: (at * 3) % 7,
}));

/**
 * Anything but a to z, digits included, shrinks to one hyphen per run: 'Ropes & Rigging' becomes
 * 'ropes-rigging'. Link, picture and the lookup in tradePage all rely on it, so two trades must
 * not end up with the same slug.
 */
const slugOf = ({ name }: Trade) => name.toLowerCase().replace(/[^a-z]+/g, '-');

/**
 * Trades whose id divides by 5 go without a picture, here 3180005 and 3180010, so the list has
 * both cases. Without a bookmark, its id and date are undefined.
 */
const show = (trade: Trade, ask: Ask): DirectoryItemRecord => {
  const bookmark = isBookmarked(ask, trade.id);
  return {
    id: trade.id,
    link: `${ask.site.url}/trades/${slugOf(trade)}/`,
    meta_1: { type: 'text', value: `<h3>${trade.name}</h3>` },
    meta_2: { type: 'text', value: kinds[trade.kind as keyof typeof kinds] },
    meta_3: { type: 'text', value: `<p>${trade.about}</p><p>Ask at the quay.</p>` },
    meta_4: { type: 'date', value: trade.since },
    thumbnail: trade.id % 5 === 0 ? '' : photoOf(ask.site)(slugOf(trade), '300x300'),
    comments: String(trade.comments),
    app_bookmark: {
      is_bookmarked: bookmark !== undefined,
      bookmark_id: bookmark?.id,
      bookmark_date: bookmark?.date,
    },
  };
};

/** Each chosen term comes as a pair: the taxonomy and its slug. */
const isWanted = ({ query }: Ask, trade: Trade) =>
  list(query.filter).every(each => {
    // All terms must fit, and no filter at all lets every trade through. A term of another
    // taxonomy is passed over instead of excluding everything.
    const { type, value } = each as { type?: string; value?: string };
    return type === 'kind' || type === 'quay' ? trade[type] === value : true;
  });

const terms = (names: Readonly<Record<string, string>>) =>
  Object.entries(names).map(([slug, name]) => ({ slug, name }));

/**
 * Holds no trades, only the route to fetch them from and the settings of the list. The names in
 * filter_options have to match the taxonomies that the filter route and isWanted know.
 */
export const tradesBlock = (): BlockRecord => ({
  type: 'fxapp/directory',
  data: {
    data_source: {
      route: '/wp/v2/trades',
      request_params: { post_type: 'trade', thumbnail: true, show_comment: true, show_bookmark: true },
    },
    directory_settings: {
      show_filter: true,
      show_search: true,
      filter_options: [
        { name: 'kind', label: 'Trade' },
        { name: 'quay', label: 'Place' },
      ],
      show_meta_1: true,
      show_meta_2: true,
      show_meta_3: true,
      show_meta_4: true,
    },
  },
  style: [],
});

export const tradeRoutes: NonNullable<Feature['routes']> = on => {
  on.get('wp/v2/trades', 'anyone', ask => {
    // Search covers name and about, not the labels of kind and quay.
    const found = trades.filter(
      trade => isWanted(ask, trade) && finds(ask.query.search, trade.name, trade.about),
    );
    return page(ask, found, trade => show(trade, ask));
  });
  on.get('wp/v2/trades/filter', 'anyone', ({ query }) => {
    // The taxonomies arrive as one string with commas, and the answer has a key for each known
    // one: 'kind,colour' gives just kind, with its four terms.
    const known: Record<string, object> = { kind: terms(kinds), quay: terms(quays) };
    return Object.fromEntries(
      text(query.taxonomies)
        .split(',')
        .flatMap(name => (known[name] ? [[name, known[name]]] : [])),
    );
  });
};

export const tradePage = (ask: Ask) => {
  // The slug is worked out anew for each trade and compared. An unknown one still gets a page,
  // with a general title and a sentence that the trade has moved away.
  const trade = trades.find(each => slugOf(each) === ask.params.slug);
  return sitePage(
    ask,
    trade?.name ?? 'Who does what',
    `<p>${trade?.about ?? 'This trade has moved away.'}</p>`,
  );
};
