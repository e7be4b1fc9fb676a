import { type Id, isSameId } from '@/common/records';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { PostRecord } from '@/records/blog';

/** Posts, comments and categories on a page. */
export const PERPAGE = 10;

const defaultBlogGetParam = { per_page: PERPAGE, page: 1, order: 'asc', orderby: 'date', _embed: true };

/** What a page of posts asks for; a customer's code may change it. */
export const getBlogParamFactory = (params: Query): Query =>
  getExternalCodeSetup().blogApi.fetchParamsFilter({ ...defaultBlogGetParam, ...params });

const inUtc = (date: Date) => `${date.toISOString().slice(0, 19)}Z`;

/** The site knows no year or month, only a first and a last moment. */
export function mapBlogSubfilters(subfilters: Query = {}, newestYear = new Date().getFullYear()): Query {
  const { month, year, ...others } = subfilters;
  if (!month && !year) return others;
  if (!month)
    return { ...others, after: `${String(year)}-01-01T00:00:00Z`, before: `${String(year)}-12-31T23:59:59Z` };
  const of = Number(year) || newestYear;
  return {
    ...others,
    after: `${of}-${String(month)}-01T00:00:00Z`,
    before: inUtc(new Date(of, Number(month), 1)), // the next month: they count from 0
  };
}

const rendered = ({ title, excerpt, content }: PostRecord) =>
  [title, excerpt, content].map(text => text?.rendered ?? '').join(' ');

/** The phone searches these posts by itself. */
export const withSearchContent = (post: PostRecord): PostRecord => ({
  ...post,
  search_content: rendered(post).toLowerCase(),
});

export interface LocalSearch {
  searchTerm?: string;
  categories?: Id;
  year?: unknown;
}

/** Whether a post that is known already belongs to what is looked for. */
export const isFound =
  ({ searchTerm, categories, year }: LocalSearch) =>
  (post: PostRecord): boolean =>
    (!categories || (post.categories ?? []).some(id => isSameId(id, categories))) &&
    (!year || new Date(post.date ?? '').getFullYear() === Number(year)) &&
    (!searchTerm || Boolean(post.search_content?.includes(searchTerm.toLowerCase())));
