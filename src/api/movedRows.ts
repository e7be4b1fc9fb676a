import { getCountFromHeaders } from '@/common/records';

import type { ApiResponse } from './request';

interface PageQuery {
  page?: unknown;
  per_page?: unknown;
}

const totals = new Map<string, number>(); // of the lists that are being read, by what is asked of them

/**
 * Lists are asked for by the number of the page. Rows that others have deleted since the page before have let later ones
 * move up onto it. The total tells how many: they come along, and lists leave out what they have.
 */
export async function withMovedRows(
  place: string,
  query: PageQuery,
  ask: (query: PageQuery) => Promise<ApiResponse>,
): Promise<ApiResponse> {
  const { page, per_page: size, ...question } = query;
  const answer = await ask(query);
  const total = getCountFromHeaders(answer.headers);
  if (!Array.isArray(answer.data) || !(Number(size) > 0) || !total) return answer; // some sites tell no total
  const list = `${place} ${JSON.stringify(question)}`;
  const moved = Number(page) > 1 ? (totals.get(list) ?? 0) - total : 0;
  const count = Math.min(Number(page) - 1, Math.ceil(moved / Number(size)));
  const pages = Array.from({ length: Math.max(0, count) }, (_, at) => Number(page) - count + at);
  const earlier = await Promise.all(pages.map(number => ask({ ...query, page: number })));
  totals.set(list, total);
  if (pages.length === 0) return answer;
  const rows = earlier.flatMap(({ data }) => data as unknown[]);
  return { ...answer, data: [...rows.slice(-moved), ...(answer.data as unknown[])] };
}
