/*
 * Passes the unread count in an answer's header on to a listener, and the answer itself on
 * unchanged.
 */
import type { RequestDecorator } from '../request';

/** While a moderator changes eyes, answers already tell another member's counts: those are nobody's yet. */
const countDecorator =
  (header: string) =>
  (listener: (count: number, url: string) => void, viewedMember: () => unknown): RequestDecorator =>
  next =>
  async request => {
    const response = await next(request);
    // A missing header becomes NaN and is skipped; '0' is a count and is told.
    const count = parseInt(response.headers[header] ?? '', 10);
    const named = response.headers['fxapp-switched-user'];
    // An answer that names no member counts as ours.
    const isOurs = !named || named === String(viewedMember());
    if (!Number.isNaN(count) && isOurs) listener(count, request.url);
    return response;
  };

export const HeaderNotificationDecoratorBuilder = countDecorator('fxapp-unread-notifications');
export const HeaderMessageDecoratorBuilder = countDecorator('fxp-unread-messages');
