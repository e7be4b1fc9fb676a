/** What a member may do; the first three decide most of what the app shows in the feed. */
export type Right =
  | 'post' // and comment
  | 'photos'
  | 'videos'
  | 'documents'
  | 'polls'
  | 'schedule'
  | 'createGroups'
  | 'joinGroups'
  | 'discuss'
  | 'message'
  | 'messageStrangers'
  | 'corner'; // the page for members and the night course

export type MemberRow = {
  id: number;
  login: string;
  password: string;
  email: string;
  name: string;
  role: 'admin' | 'moderator' | 'member';
  without: readonly Right[];
  picture: string; // name of the drawn portrait or path of a sent one; empty: none yet
  cover: string;
  types: readonly string[];
  isInvitedByFriendsOnly?: boolean; // to groups
  joined: string;
  seenAt: number; // ms; online for five minutes after a request
  isSuspended?: boolean;
  code?: string; // still needed to activate the account
  following: readonly number[];
  wishes: readonly number[]; // courses
  points: number;
  badges: number;
};

export type FriendshipRow = {
  id: number;
  from: number;
  to: number;
  isConfirmed: boolean;
  date: string;
};

/** An invitation that went out by e-mail. */
export type EmailInviteRow = {
  id: number;
  from: number;
  name: string;
  email: string;
  date: string;
  hasJoined: boolean;
};

declare module '../../core/types' {
  interface Tables {
    emailInvites: EmailInviteRow;
    members: MemberRow;
    friendships: FriendshipRow;
  }
}
