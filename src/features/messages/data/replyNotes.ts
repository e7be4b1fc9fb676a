import type { Id } from '@/common/records';
import { withoutStill } from '@/kits/composer/frame/keptAttachments';
import type { MessageParams } from '@/kits/messages/records';
import type { RootState } from '@/store/state';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

type Replies = Readonly<Record<string, MessageParams>>; // by their hash

const useReplies = createUnsent<Replies>({
  name: 'sent replies',
  isPersonal: true,
  lasting: replies => replies,
});
const placeOf = (state: RootState) => useReplies.get(state, 'all');

/**
 * A reply has left the composer before the site has it: it is kept in case the app or the session ends. Without `params` it
 * has arrived, or isn't wanted any more.
 */
export function noteReply(state: RootState, hash: Id, params?: MessageParams) {
  const place = placeOf(state);
  const { [String(hash)]: _before, ...others } = place.read() ?? {};
  const replies = params
    ? { ...others, [String(hash)]: { ...params, videos: params.videos?.map(withoutStill) } }
    : others;
  if (Object.keys(replies).length > 0) place.keep(replies);
  else place.forget();
}

/** With their hashes. */
export const notedReplies = (state: RootState) => Object.entries(placeOf(state).read() ?? {});
