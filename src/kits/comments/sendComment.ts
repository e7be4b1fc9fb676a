import type { getApi } from '@/api/getApi';
import type { CommentBody } from '@/api/records/blog';
import { sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

/** Sends a comment on a post or lesson of the site. */
export const sendComment = (api: ReturnType<typeof getApi>, state: RootState, comment: CommentBody) =>
  sendOnce({
    state,
    kind: 'comment',
    place: [comment.post, comment.parent],
    text: comment.content,
    send: () => api.createComment(comment),
    look: () =>
      api
        .getSingleComments({ post: comment.post, per_page: 20, order: 'desc', _embed: true })
        .then(({ data }) =>
          data
            .filter(({ author }) => author === state.auth.user?.user_id)
            .map(record => ({
              text: record.content.raw ?? record.content.rendered,
              date: record.date_gmt,
              record,
            })),
        ),
  });
