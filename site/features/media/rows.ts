import type { Audience } from '@/records/common';

export type MediaRow = {
  id: number;
  kind: 'photo' | 'video';
  author: number;
  picture: string; // name of the painted view, or the path of a sent file; of a video: its poster
  clip: string; // of a video: name or path
  frame?: string; // of a video whose poster was changed: the name of the first one
  posters?: string[]; // of a video: paths of those that were sent
  width: number;
  height: number;
  seconds: number;
  title: string;
  description: string;
  privacy: Audience;
  group: number;
  activity: number; // the post that shows it; 0: none
  album: number;
  entry?: number; // where it is liked and commented on by itself
  date: string;
  upload?: number; // the file's own id, where a member sent it
};

declare module '../../core/types' {
  interface Tables {
    media: MediaRow;
  }
}
