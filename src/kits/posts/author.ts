import { titleTrim } from '@/common/text';
import type { ImageSizes } from '@/records/common';
import type { MemberRecord } from '@/records/members';

import type { ActivityWithComments } from './records';

/** Who wrote a post: the member's record where the site sends it, else at least id and name. */
export type ActivityAuthor = Partial<MemberRecord> & { id: number; name: string };

const picturesOf = (pictures: ImageSizes | undefined) => ({
  full: pictures?.full ?? '',
  thumb: pictures?.thumb ?? '',
});

export function authorOf(record: Partial<ActivityWithComments>): ActivityAuthor {
  const { user, user_id: id, name, user_avatar: pictures } = record;
  const sent = record._embedded?.user;
  const members = Array.isArray(sent) ? sent : [];

  const member = members.find(each => each?.id === id);
  if (member) return { ...member, name: titleTrim(member.profile_name) };
  if (user)
    return { id: user.user_id, name: titleTrim(user.profile_name), avatar_urls: picturesOf(pictures) };
  if (!id || name === undefined || name === null)
    return { id: members[0]?.id ?? 0, name: titleTrim(members[0]?.profile_name) };
  return { id, name: titleTrim(name), avatar_urls: picturesOf(pictures) };
}
