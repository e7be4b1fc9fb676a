/*
 * Sends a comment on a post through the store and follows that one request, so that onSent belongs
 * to what was sent from here.
 */
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { blogComment } from '../comments/commentActions';

/** Sends comments, one after the other. */
export function useSendComment(post: number, onSent: () => void) {
  const dispatch = useAppDispatch();
  const { begin, isSending, sent } = useOwnRequest(
    useAppSelector(({ blog }) => blog.comment),
    onSent,
  );
  const send = (content: string, parent: number) => {
    // Blank text, or a second press while sending, is dropped silently. begin comes before the
    // dispatch, so the request is being followed when its state changes.
    if (isSending || content.trim() === '') return;
    begin();
    dispatch(blogComment({ content, parent, post }));
  };
  return { send, isSending, sent };
}
