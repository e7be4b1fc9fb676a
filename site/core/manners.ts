import type { Audience } from '@/records/common';

import type { Answer, Ask } from './types';

/** An answer that says no: thrown by handlers, sent as the site's error record. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly data: object = {},
  ) {
    super(message);
  }

  get record() {
    return { code: this.code, message: this.message, data: { status: this.status, ...this.data } };
  }
}

export function refuse(status: number, code: string, message: string, data?: object): never {
  throw new Refusal(status, code, message, data);
}

export const forbid = (message = 'You are not allowed to do that.'): never =>
  refuse(403, 'rest_forbidden', message);

/** Bad input, with a sentence for each field. */
export const reject = (params: Record<string, string>): never =>
  refuse(400, 'rest_invalid_param', `Invalid parameter(s): ${Object.keys(params).join(', ')}`, { params });

/** Truth comes as true, "true", 1 or "1". */
export const isTrue = (value: unknown): boolean => ['true', '1'].includes(String(value).toLowerCase());

export const text = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

export const audience = (value: unknown) => text(value) as Audience;

export const number = (value: unknown, otherwise = 0): number => {
  const read = Number.parseInt(text(value), 10);
  return Number.isNaN(read) ? otherwise : read;
};

/** A list that came as a list, as a record with numbered keys, or joined by commas. */
export function list(value: unknown): unknown[] {
  if (Array.isArray(value)) return value;
  if (typeof value === 'object' && value !== null) return Object.values(value);
  return text(value)
    .split(',')
    .map(part => part.trim())
    .filter(part => part !== '');
}

export const ids = (value: unknown): number[] =>
  list(value)
    .map(each => number(each))
    .filter(id => id > 0);

/** Without accents and capitals. */
export const plainText = (words: string): string =>
  words
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .toLowerCase();

/** Whether one of the texts holds what the member looks for, whatever the case and accents. */
export function finds(search: unknown, ...texts: (string | undefined)[]): boolean {
  const wanted = plainText(text(search).trim());
  return wanted === '' || texts.some(each => each !== undefined && plainText(each).includes(wanted));
}

/** `include` and `exclude` of a list request. */
export function chosen<R extends { id: number }>(ask: Ask, rows: readonly R[]): readonly R[] {
  const { include, exclude } = ask.query;
  if (include === undefined && exclude === undefined) return rows;
  const wanted = new Set(ids(include));
  const unwanted = new Set(ids(exclude));
  return rows.filter(row => (include === undefined || wanted.has(row.id)) && !unwanted.has(row.id));
}

/** Sorted by a value of the row; ties by id, so that pages never overlap. */
export function sorted<R extends { id: number }>(
  rows: readonly R[],
  value: (row: R) => string | number,
  order: unknown = 'asc',
): R[] {
  const way = text(order).toLowerCase() === 'desc' ? -1 : 1;
  return rows
    .map(row => ({ row, value: value(row) }))
    .sort((a, b) => {
      if (a.value === b.value) return way * (a.row.id - b.row.id);
      return a.value < b.value ? -way : way;
    })
    .map(({ row }) => row);
}

/** One page of a list. A page past the end is empty: the app learns so that it has seen the last one. */
export function page<R>(
  ask: Ask,
  rows: readonly R[],
  show: (row: R) => object,
  headers: Record<string, string> = {},
): Answer {
  const size = Math.min(100, Math.max(1, number(ask.query.per_page, 10)));
  const first = (Math.max(1, number(ask.query.page, 1)) - 1) * size;
  return {
    headers: {
      'x-wp-total': String(rows.length),
      'x-wp-totalpages': String(Math.ceil(rows.length / size)),
      ...headers,
    },
    body: rows.slice(first, first + size).map(row => show(row)),
  };
}

export const html = (body: string, status = 200): Answer => ({
  status,
  headers: { 'content-type': 'text/html; charset=utf-8' },
  body,
});
