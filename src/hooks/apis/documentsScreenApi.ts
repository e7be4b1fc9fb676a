import type { DocumentRecord } from '@/api/records/media';
import type { DocumentViewModel } from '@/store/viewModels/media';

import { filter, hookApi, type Query, slot } from '../define';

/** Lists of documents. */
export const createDocumentsScreenApi = () =>
  hookApi(
    {
      /** Its result wins over the list's own page and number of rows. */
      fetchParamsFilter: filter<(query: Query) => Query>(),
    },
    {
      /** A list keeps the one it began with. */
      DocumentItemComponent: slot<
        'currentUserId profileUserId formatDateFunc isGroup t token global colors navigation',
        { viewModel: DocumentViewModel; item: DocumentRecord }
      >(),
    },
    api => ({
      setDocumentItemComponent: (component: typeof api.DocumentItemComponent) =>
        (api.DocumentItemComponent = component),
    }),
  );
