import { type Id, parseIntSafe } from '@/common/records';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ActionOf } from '@/store/actions';
import { listPageOf } from '@/store/listActions';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

const perPage = 15;

type PageSize = 'FORUMS_PER_PAGE' | 'TOPICS_PER_PAGE' | 'REPLIES_PER_PAGE';

/** The site's own page size, a number or a text, wins over what a customer's code asks for. */
export const withPageSize = (state: RootState, setting: PageSize, query: Query) => ({
  ...query,
  per_page:
    parseIntSafe(getPlatformSettings(state)[Settings[setting]]) || parseIntSafe(query.per_page) || perPage,
});

/** What a page of a discussion's replies asks for: by its number, or as the one that holds a reply. */
export const repliesQuery = (
  state: RootState,
  topicId: Id,
  wanted: { page: number } | { reply_jump: unknown },
) =>
  withPageSize(state, 'REPLIES_PER_PAGE', {
    _embed: true,
    search: '',
    order: 'asc',
    orderby: 'date',
    parent: topicId,
    advance_filter: 'none',
    view: 'all',
    ...wanted,
  });

/** The page that answers a query. */
export const pageOf = <T>(answer: { data: T[]; headers: object }, page: number, { per_page: asked }: Query) =>
  listPageOf(answer, page, Number(asked));

/** What a page of forums asks for; a customer's code may change it. */
export function getForumsParamFactory(
  provider: () => RootState,
  requiredPage: number,
  { filter, subfilters, searchTerm: search }: ActionOf<'FORUMS_REQUESTED'>,
): Query {
  const params = {
    _embed: true,
    per_page: perPage,
    search,
    page: requiredPage,
    orderby: 'date',
    order: 'desc',
    ...subfilters,
  };
  const request = { provider, requiredPage, filter, search, embed: true } as const;
  return getExternalCodeSetup().forumsHooksApi.fetchParamsFilter(params, request);
}

interface TopicsWanted {
  forumId?: Id;
  userId?: Id;
  tagId?: Id;
  filter?: string;
  searchTerm?: string;
  subfilters?: Query | null;
}

/** What a page of discussions asks for, whichever list they belong to. */
export const getTopicsParamFactory = (page: number, wanted: TopicsWanted): Query =>
  getExternalCodeSetup().topicsApi.fetchParamsFilter({
    _embed: true,
    per_page: perPage,
    page,
    orderby: 'activity',
    order: 'desc',
    parent: wanted.forumId ?? 0,
    author: wanted.userId ?? 0,
    advance_filter: 'none',
    show_stickies: true,
    'filter[post_status]': ['publish', 'closed'],
    ...(wanted.searchTerm && { search: wanted.searchTerm }),
    ...(wanted.tagId && { tag: wanted.tagId }),
    ...(wanted.filter === 'subscribedTopics' && { subscriptions: 1 }),
    ...(wanted.filter === 'favoriteTopics' && { favorites: 1 }),
    ...wanted.subfilters,
  });
