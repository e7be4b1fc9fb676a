import { parseIntSafe } from '@/common/records';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ActionOf } from '@/store/actions';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

const perPage = 15;

type PageSize = 'FORUMS_PER_PAGE' | 'TOPICS_PER_PAGE' | 'REPLIES_PER_PAGE';

/** The site may have a page size of its own, as a number or a text. */
export const pageSizeOf = (state: RootState, setting: PageSize): number =>
  parseIntSafe(getPlatformSettings(state)[Settings[setting]]) || perPage;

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
  forumId?: number | string;
  userId?: number | string;
  tagId?: number | string;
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
