import type { DeepLinkRecord } from '@/records/common';
import type { MenuRecord, SettingsRecord } from '@/records/settings';

import type { MemberRow } from '../features/members/rows';
import type { Sessions } from './sessions';
import type { Uploads } from './uploads';

/** Each feature adds its rows: `interface Tables { groups: GroupRow }`. */
// oxlint-disable-next-line typescript/no-empty-object-type -- filled by declaration merging
export interface Tables {}

/** Each feature adds its records: `interface Presenters { group(row: GroupRow, ask: Ask): GroupRecord }`. */
// oxlint-disable-next-line typescript/no-empty-object-type -- filled by declaration merging
export interface Presenters {}

export type Row = { id: number };

export type Table<R extends Row> = {
  add(row: Omit<R, 'id'> & { id?: number }): R;
  get(id: unknown): R | undefined; // 12 and "12" are one
  must(id: unknown): R; // else 404 with the feature's code
  change(id: unknown, fields: Partial<R>): R;
  remove(id: unknown): R | undefined;
  all(): readonly R[];
  by<K extends keyof R>(field: K, value: R[K]): readonly R[]; // indexed on first use
};

export type Size = {
  members: number;
  activities: number;
  comments: number;
  groups: number;
  discussions: number;
  replies: number;
  threads: number;
  messages: number;
  photos: number;
  documents: number;
  posts: number;
  notifications: number;
  courses: number;
};

export type Preset =
  | 'full'
  | 'like'
  | 'bare'
  | 'private'
  | 'page'
  | 'locked'
  | 'network'
  | 'arabic'
  | 'old'
  | 'noPlatform'
  | 'noCommunity'
  | 'noCourses'
  | 'tutor'
  | 'memberpress'
  | 'shop'
  | 'social'
  | 'preview'
  | 'dark'
  | 'loud'
  | 'pale';

export type Mail = { to: string; subject: string; text?: string; code?: string; link?: string };

export type Site = {
  db: { readonly [K in keyof Tables]: Table<Tables[K] & Row> };
  show: Presenters;
  preset: Preset;
  settings: SettingsRecord; // features add their part while seeding
  menu: MenuRecord;
  url: string;
  outsideUrl: string;
  now(): Date;
  ago(text: `${number}${'m' | 'h' | 'd'}`): Date;
  random(stream: string): () => number; // one repeatable stream per name
  live: {
    publish(channel: string, event: string, data: unknown): void;
    isRefusing(): boolean; // the next authorisations, when a test wants it so
  };
  mail: Mail[]; // codes and links the site "sent"
  sessions: Sessions;
  uploads: Uploads;
  isInMaintenance: boolean;
  update?: { version: string; record: object }; // a configuration that the site announces to the app
};

export type Fields = { readonly [name: string]: unknown };
export type SentFile = { name: string; type: string; size: number; bytes: Uint8Array };

/** One request, already read. */
export type Ask = {
  site: Site;
  me: MemberRow | undefined;
  realMe: MemberRow | undefined; // differs from `me` while an administrator views the site as somebody else
  session: string; // empty for guests
  params: Record<string, string>;
  query: Fields;
  body: Fields;
  files: Record<string, SentFile>;
  header(name: string): string;
  cookies: Record<string, string>;
  embed: boolean;
  inside(path: string): Promise<{ status: number; body: unknown }>; // a GET of the same member, as in a batch
};

/** A body that is text or bytes needs a content type among the headers, else it is sent as JSON. */
export type Answer = { status?: number; headers?: Record<string, string>; body: unknown };

export type Handler = (ask: Ask) => unknown; // a record, a promise of one, page(...) or an Answer
export type Method = 'get' | 'post' | 'put' | 'patch' | 'delete';
export type Who = 'anyone' | 'member';

/** Paths lie below wp-json/; one with a leading slash is a whole path. */
export type Routes = Record<Method, (path: string, who: Who, handler: Handler) => void>;

/** What an address of the site ('/groups/:slug/:tab?') leads to: an app screen, and a page for web views. */
export type Links = (
  address: string,
  what: { resolve?(ask: Ask): DeepLinkRecord | undefined; page?(ask: Ask): string | Answer },
) => void;

export type Feature = {
  name: string;
  firstIds: { readonly [K in keyof Tables]?: number };
  /** Code of the 404 for a row that isn't there; "bp_rest_invalid_id" unless said otherwise. */
  gone?: { readonly [K in keyof Tables]?: string };
  show?: Partial<Presenters>;
  /** What the oldest sites send of a record, for the preset "bare". */
  oldFields?: { readonly [K in keyof Presenters]?: readonly string[] };
  seed?(site: Site, size: Size): void;
  after?: readonly string[]; // features whose seed must have run
  preset?(site: Site, name: Preset): void; // what it changes, after all have seeded
  headers?(me: MemberRow, site: Site): Record<string, string>; // on every JSON answer to a member
  routes?(on: Routes): void;
  links?(on: Links): void;
};
