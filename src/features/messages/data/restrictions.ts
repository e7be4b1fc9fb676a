import type { Thread } from '@/kits/messages/records';

/** Why a member can't write in a conversation. */
export const restrictionsTypes = {
  authenticationRequired: 'bp_rest_authorization_required',
  friendshipRequired: 'bp_rest_friendship_required',
  userBlocked: 'bp_rest_user_blocked',
  userSuspended: 'bp_rest_user_suspended',
  archivedConversation: 'bp_rest_archived_conversation',
} as const;

/** The reason's code and the site's words for it; nothing where the member may write. */
export function restrictionOf(canSendMessage: Thread['can_send_message']) {
  if (!canSendMessage || canSendMessage === true) return undefined;
  const [type = '', [message = ''] = []] = Object.entries(canSendMessage.errors)[0] ?? [];
  return { type, message };
}
