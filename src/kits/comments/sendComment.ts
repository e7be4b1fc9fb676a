import type { Cancelable } from '@/api/cancelable';
import type { getApi } from '@/api/getApi';
import { asHtml } from '@/common/storedText';
import { t } from '@/config/languages/i18n';
import type { CommentBody, CommentRecord } from '@/records/blog';
import { sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import { withAnswers } from './withAnswers';

type Api = ReturnType<typeof getApi>;
const newestFirst = { per_page: 20, order: 'desc', _embed: true };

/** Sends a comment by one request, and finds it again by another that lists them. */
export const sendCommentBy = (
  state: RootState,
  { post, parent, content }: CommentBody,
  send: (html: string) => Cancelable<CommentRecord>,
  list: (query: typeof newestFirst) => Cancelable<{ data: CommentRecord[] }>,
) => {
  const text = asHtml(content);
  return sendOnce({
    state,
    kind: 'comment',
    place: [post, parent],
    text,
    send: () => send(text),
    look: () =>
      list(newestFirst).then(({ data }) =>
        data.flatMap(withAnswers).map(record => ({
          author: record.author,
          place: [post, record.parent],
          text: record.content.raw ?? record.content.rendered,
          date: record.date_gmt,
          record,
        })),
      ),
  });
};

/** Sends a comment on a post or lesson of the site. */
export const sendComment = (api: Api, state: RootState, comment: CommentBody) =>
  sendCommentBy(
    state,
    comment,
    content => api.createComment({ ...comment, content }),
    query => api.getSingleComments({ post: comment.post, ...query }),
  ).then(sent => {
    // It stands in the list until that is loaded anew.
    if (sent.status === 'hold') tell(t('blog:commentHeld'));
    return sent;
  });
