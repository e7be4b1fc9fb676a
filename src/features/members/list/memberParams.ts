import { getExternalCodeSetup } from '@/hooks/registry';

export const perPage = 15;

interface ListRequest {
  filter: string;
  subfilters?: Readonly<Record<string, unknown>> | null;
  searchTerm?: string;
}

/** What a page of the directory asks for; of parameters of the same name the last one counts. */
export const getMembersParamFactory = ({ filter, subfilters, searchTerm }: ListRequest, page: number) =>
  getExternalCodeSetup().membersListHooksApi.fetchParamsFilter({
    per_page: perPage,
    page,
    scope: filter,
    ...(searchTerm && { search: searchTerm }),
    ...subfilters,
  });
