import { isSameId, type Id } from '@/common/records';
import type { MemberRecord } from '@/records/members';
import { storeRecords } from '@/store/reducerHelpers';

import type { CachedActivity } from '../records';
import type { ById } from './changes';

type Member = Partial<MemberRecord>;

/** The headline is ready HTML, and begins with the author. */
const renamed = (title: string | undefined, before: string | undefined, name: string) =>
  before ? title?.replace(before, () => name) : title;

function withAuthor(record: CachedActivity, author: Member): CachedActivity {
  const { name = record.name, profile_name, avatar_urls } = author;
  const pictures = avatar_urls?.thumb ? avatar_urls : undefined; // some answers name them by other sizes
  const { user, user_avatar, _embedded: embedded } = record;
  return {
    ...record,
    name,
    title: name === undefined ? record.title : renamed(record.title, record.name, name),
    user: user && profile_name !== undefined ? { ...user, profile_name } : user,
    user_avatar: pictures ? { ...user_avatar, full: pictures.full, thumb: pictures.thumb } : user_avatar,
    _embedded: Array.isArray(embedded?.user)
      ? {
          ...embedded,
          user: embedded.user.map(member =>
            member.id === record.user_id
              ? {
                  ...member,
                  name,
                  profile_name: profile_name ?? member.profile_name,
                  avatar_urls: pictures ?? member.avatar_urls,
                }
              : member,
          ),
        }
      : embedded,
  };
}

/** The site keeps back who has been suspended: the post comes with a word in place of the name, and without member. */
const isNameless = ({ _embedded: embedded }: CachedActivity) => embedded?.user?.length === 0;

function renew(byId: ById, id: Id | undefined, author: Member): ById {
  const isTheirs = (record: CachedActivity) => isSameId(record.user_id, id) && !isNameless(record);
  return id
    ? storeRecords(
        byId,
        byId
          .filter(isTheirs)
          .map(record => withAuthor(record, author))
          .toObject(),
      )
    : byId;
}

/** Posts bring their author's name and pictures along. Who has changed them since is seen so beside all their posts. */
export const renewAuthor = (byId: ById, { user }: { user?: Member }): ById =>
  user ? renew(byId, user.id, user) : byId;

interface Pictured {
  userId?: Id;
  action?: string;
  media?: MemberRecord['avatar_urls'];
}
export const renewPictures = (byId: ById, { userId, action, media }: Pictured): ById =>
  action === 'cover' || !media ? byId : renew(byId, userId, { avatar_urls: media });
