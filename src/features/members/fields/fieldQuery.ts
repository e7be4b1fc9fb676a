import type { Id } from '@/common/records';

/** What the site tells of a member's fields when it is asked for them. */
export const xProfileGetParamFactory = ({ userId }: { userId?: Id }) => ({
  fetch_fields: true,
  fetch_field_data: true,
  fetch_visibility_level: true,
  ...(userId && { user_id: userId }),
});
