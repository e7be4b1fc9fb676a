import type { Id } from '@/common/records';

/** What is fetched; also the folder that it passes through. */
export type DownloadTypes = 'course' | 'courseDetails' | 'lesson' | 'topic' | 'asset';

export type DownloadStatus =
  | 'Pending'
  | 'Started'
  | 'Paused'
  | 'Canceled' // while it is being deleted
  | 'Complete'
  | 'Update' // complete, with newer content on its way
  | 'Failed';

export interface DownloadParams {
  type: DownloadTypes;
  postId: number; // of a file: whose content it is in
  recursive?: boolean; // with all that it holds
  url?: string; // of a file
  path?: string; // the name under which a file is kept
}

/** A course that the member keeps (without `parentId`), or one of the many things fetched for it. */
export interface DownloadRecord extends DownloadParams {
  id: string; // of a thing: where it passes through, in the app's folder
  siteId: number;
  userId: number;
  parentId?: string;
  status: DownloadStatus;
  attempts?: number; // failed ones
  inVain?: number; // tries in a row that broke off and left nothing more; not stored
  dateAdded: number; // ms, like the other dates
  dateCompleted?: number;
  lastModified?: number;
}

export interface QueuedRequest {
  id: string;
  siteId: number;
  userId: number;
  moderatorId?: number; // who did it in the member's name
  courseId: number;
  api: 'completeLesson' | 'completeTopic';
  args: (number | string)[];
  status: 'Pending' | 'Started' | 'Failed';
  dateAdded: number; // ms
  attempts: number;
}

/** Once it was complete, a course stays readable while its update is under way, interrupted or has failed. */
export const isOnPhone = (parent: DownloadRecord | undefined): boolean => parent?.lastModified !== undefined;

/** A press on an update under way must not delete the course: only what was never complete can be stopped. */
export function shownStatus(download: DownloadRecord | undefined): DownloadStatus | undefined {
  const status = download?.status;
  if (!isOnPhone(download)) return status;
  if (status === 'Started') return 'Update';
  return status === 'Paused' ? 'Complete' : status;
}

export const parentDownloadId = (siteId: number, userId: number, postId: Id): string =>
  `${siteId}-${userId}-${postId}`;
