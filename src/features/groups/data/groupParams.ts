import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';

export const defaultGroupGetParam = {
  per_page: 10,
  page: 1,
  search: null,
  order: 'asc',
  orderby: 'last_activity',
  type: 'active',
};

/** What a list of groups asks for; a customer's code has the last word. */
export const getGroupsParamFactory = (
  { parent }: { parent?: Id },
  params: Readonly<Record<string, unknown>>,
) =>
  getExternalCodeSetup().groupsListHooksApi.fetchParamsFilter({
    ...defaultGroupGetParam,
    ...params,
    ...(parent && { parent_id: parent }),
  });
