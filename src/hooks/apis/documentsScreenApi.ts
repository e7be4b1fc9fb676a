import type { DocumentRecord } from '@/records/media';
import type { DocumentViewModel } from '@/store/viewModels/media';

import { hookApi, type Query, requestFilter, slot } from '../define';

/** Lists of documents. */
export const createDocumentsScreenApi = () =>
  hookApi(
    {
      /** Its result wins over the list's own page and number of rows. */
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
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
