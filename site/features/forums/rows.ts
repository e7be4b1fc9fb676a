export type ForumRow = {
  id: number;
  title: string;
  text: string;
  group: number;
  isClosed: boolean;
  date: string;
};
export type DiscussionRow = {
  id: number;
  forum: number;
  author: number;
  title: string;
  text: string;
  replies: number;
  isClosed: boolean;
  date: string;
};

declare module '../../core/types' {
  interface Tables {
    forums: ForumRow;
    discussions: DiscussionRow;
  }
}
