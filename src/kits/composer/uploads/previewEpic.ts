/*
 * Fetches the preview of a link and passes the answer or the error on together with its url.
 */
import { errorToAction } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { previewDataFail, previewDataLoading, previewDataSuccess } from './previewActions';

export const getPreviewData = createEpic({
  trigger: on('PREVIEW_DATA_REQUESTED'),
  loadingActionBuilder: previewDataLoading,
  requestPromiseBuilder: ({ url, component }, _state, api) => api.getPreviewData(url, component),
  successActionBuilder: ({ url }, record) => previewDataSuccess(record, url),
  // The url comes from the request, so that the slice can end the loading of that link.
  errorActionBuilder: (error, _state, { url }) =>
    errorToAction(error, message => previewDataFail(message, url)),
  // The key is the same for every url, so requests aren't told apart by link.
  newestOf: () => 'preview',
});
