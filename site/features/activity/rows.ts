import type { Audience } from '@/records/common';

export type Reaction = { member: number; reaction: number };
export type Preview = { url: string; title: string; description: string; image: string; isEmbed: boolean };
export type Gif = { url: string; mp4: string };

/** A post or a comment. Most have none of the last fields, and there can be 40,000 rows. */
export type ActivityRow = {
  id: number;
  author: number;
  type: string;
  component: 'activity' | 'groups' | 'blogs';
  text: string; // as typed, with what markup the editor makes
  date: string;
  privacy: Audience;
  group: number;
  root: number; // of a comment: its post
  parent: number; // of a comment: what it answers
  reactions: readonly Reaction[];
  isScheduled?: boolean; // until its date
  title?: string;
  action?: string; // what the author did, where it isn't "posted an update"
  item?: number; // the discussion or blog post that it tells of
  media?: readonly number[];
  videos?: readonly number[];
  documents?: readonly number[];
  gif?: Gif;
  poll?: number;
  topic?: number;
  preview?: Preview;
  featured?: string; // path of the picture above the post
  isPinned?: boolean;
  isClosed?: boolean;
  isEdited?: boolean;
  mutedBy?: readonly number[];
};

export type ActivityTopicRow = {
  id: number;
  name: string;
  slug: string;
  order: number;
  group: number; // 0: for everybody
  posting: 'members' | 'mods' | 'admins';
};

declare module '../../core/types' {
  interface Tables {
    activity: ActivityRow;
    activityTopics: ActivityTopicRow;
  }
}
