/**
 * Stored shapes of polls, options and votes, added to the shared tables by declaration merging;
 * rows refer to each other by number, not by nesting.
 */
export type PollRow = {
  id: number;
  author: number;
  question: string;
  isMultiple: boolean;
  isOpen: boolean; // members may add options
  days: number;
  ends: string;
  activity: number; // 0: no post has claimed it yet
  group: number;
};
export type PollOptionRow = { id: number; poll: number; title: string; order: number; author: number };
export type PollVoteRow = { id: number; poll: number; option: number; member: number };

declare module '../../core/types' {
  interface Tables {
    polls: PollRow;
    pollOptions: PollOptionRow;
    pollVotes: PollVoteRow;
  }
}
