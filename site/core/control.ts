import type { Mail, Preset, Row, Tables } from './types';

/** 'fenwix/v1/activity/:id/favorite', '*' = any rest; a leading slash for addresses outside wp-json/. */
export type Match = {
  path?: string;
  method?: string;
  member?: string; // sign-in name
  query?: Record<string, string>;
  body?: object;
};

export type Fault = {
  match: Match;
  skip?: number; // let so many matching requests pass first
  times?: number; // then act on so many and go on normally; absent: until cleared
  delay?: number; // ms; may stand beside each of the others
  hold?: string; // wait for `release` of this name
  bytesPerSecond?: number; // both directions: shows progress bars
  headers?: Record<string, string>;
  change?: object; // laid over the real answer
  before?: string; // what a stray PHP file prints ahead of each record
  answer?:
    | { status: number; code?: string; message?: string } // the site's error record
    | { empty: 'list' | 'record' | 'body'; status?: number }
    | { html: true; status?: number } // a proxy's or plugin's page
    | { cut: 'before' | 'within' } // connection closed before the answer, or in its middle
    | { body: unknown; status?: number };
  done?: boolean; // the store takes the change, only the answer is spoilt (default: nothing happened)
};

export type Command =
  | ({ do: 'fault' } & Fault)
  | { do: 'clear'; id?: number }
  | { do: 'release'; name: string }
  | { do: 'log'; match?: Match; after?: number } // after: entry number
  | { do: 'wait'; match: Match; after?: number; count?: number; timeout?: number } // answers when so many have come
  | { do: 'settings'; preset?: Preset; settings?: object; menu?: object } // laid over what is there
  | { do: 'maintenance'; on: boolean }
  | { do: 'appUpdate'; version: string; styles: object } // signed with the test key; headers on the next answers
  | { do: 'live'; channel: string; event: string; data: unknown }
  | { do: 'sockets' } // who is connected, with which channels
  | { do: 'drop'; refuse?: number } // close all sockets, refuse the next authorisations
  | { do: 'tokens'; member?: string; access?: number; refresh?: number; revoke?: boolean } // lifetimes in seconds
  | { do: 'clock'; now?: string; forward?: number } // seconds
  | { do: 'row'; table: keyof Tables; id?: number; change?: object } // read, change or add a row
  | { do: 'mail' } // what the site "sent"
  | { do: 'unused' } // faults that no request has met
  | { do: 'reset'; preset?: Preset; size?: 'small' | 'large' }; // store, faults, log, sockets, clock

export type LogEntry = {
  n: number;
  at: string;
  ms: number;
  method: string;
  url: string; // as it was sent; outside hosts with their address
  route: string;
  inBatch: boolean;
  member?: string;
  headers: Record<string, string>;
  body?: unknown;
  files?: { field: string; name: string; type: string; size: number }[];
  status: number;
};

export type SocketEntry = {
  member: string;
  channels: string[];
  events: { channel: string; event: string; data: unknown }[]; // those that the app sent
};

export type Results = {
  fault: { id: number };
  log: LogEntry[];
  wait: LogEntry[];
  row: Row;
  mail: Mail[];
  sockets: SocketEntry[];
  unused: Match[];
};

export type ResultOf<K extends Command['do']> = K extends keyof Results ? Results[K] : void;

/** What another member does, through the real routes. */
export type Member = Record<
  'get' | 'post' | 'put' | 'patch' | 'delete',
  (path: string, body?: object) => Promise<unknown>
>;

export type Control = {
  [K in Command['do']]: (what?: Omit<Extract<Command, { do: K }>, 'do'>) => Promise<ResultOf<K>>;
} & { as(member: string): Member };
