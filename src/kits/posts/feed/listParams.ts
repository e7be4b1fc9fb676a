import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';

interface ListRequest {
  filter: string;
  searchTerm?: string;
  subfilters?: Readonly<Record<string, unknown>> | null;
  groupId?: Id;
  userId?: Id;
}

/** What every list of posts asks the site for; of fields of the same name the last one counts. */
export function getActivitiesParamFactory(
  { filter, searchTerm, subfilters, groupId, userId }: ListRequest,
  hasScope = true,
  isScopeSuppressed = false,
  context?: string,
): Readonly<Record<string, unknown>> {
  return getExternalCodeSetup().activitiesScreenApi.fetchParamsFilter({
    _embed: true,
    ...(searchTerm !== undefined && { search: searchTerm }),
    ...subfilters,
    ...(hasScope && filter !== 'all' && !isScopeSuppressed && { scope: filter }),
    ...(groupId && { component: 'groups', primary_id: groupId }),
    ...(userId && { user_id: userId }),
    ...(typeof context === 'string' && { context }),
  });
}
