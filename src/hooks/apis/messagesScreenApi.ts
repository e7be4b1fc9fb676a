import { filter, hookApi, type Query, slot } from '../define';

/** The list of conversations. */
export const createMessagesScreenApi = () =>
  hookApi({
    MessageSingleComponent: slot(),
    fetchParamsFilter: filter<(query: Query) => Query>(),
  });
