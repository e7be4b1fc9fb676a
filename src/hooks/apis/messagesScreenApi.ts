import { hookApi, type Query, requestFilter, slot } from '../define';

/** The list of conversations. */
export const createMessagesScreenApi = () =>
  hookApi({
    MessageSingleComponent: slot(),
    fetchParamsFilter: requestFilter<(query: Query) => Query>(),
  });
