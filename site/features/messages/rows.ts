import type { Gif } from '../activity/rows';

export type ThreadRow = {
  id: number;
  group: number; // whose members it is for; 0: none
  creator: number;
  members: readonly number[];
  archivedBy: readonly number[];
  unread: Readonly<Record<number, number>>; // how many messages, by member
  created: string;
  last: string; // date of the newest message
};

export type MessageRow = {
  id: number;
  thread: number;
  author: number;
  text: string;
  date: string;
  change?: 'join' | 'left'; // a notice that the author, and `changed`, came or went
  changed?: readonly number[];
  media?: readonly number[];
  videos?: readonly number[];
  documents?: readonly number[];
  gif?: Gif;
};

declare module '../../core/types' {
  interface Tables {
    threads: ThreadRow;
    messages: MessageRow;
  }
}
