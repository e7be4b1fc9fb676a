import { useSyncExternalStore } from 'react';

import type { Id } from '@/common/records';
import { createEmitter } from '@/platform/emitter';
import type { ReportItemType } from '@/records/moderation';

export type ReportKind = Exclude<ReportItemType, 'user_report'> | 'member';

export interface ReportParams {
  title: string;
  itemType: ReportKind;
  itemId: Id;
}

export type ModerationSheet =
  | { kind: 'report'; reportParams: ReportParams }
  | { kind: 'block'; userId: Id; name?: string }
  | { kind: 'notice'; text: string }
  | { kind: 'waiting' }; // for what opens as soon as the site answers

let sheet: ModerationSheet | null = null;
const changes = createEmitter<[]>();

const set = (next: ModerationSheet | null) => {
  sheet = next;
  changes.emit();
};
export const readOpenSheet = () => sheet;

/** One sheet for the whole app, over all screens and over the photo viewer. */
export const useOpenSheet = () => useSyncExternalStore(changes.add, readOpenSheet, readOpenSheet);
export const openSheet: (next: ModerationSheet) => void = set;
/** A late end of one sheet leaves another one alone that has been opened since. */
export const closeSheet = (shown = sheet) => {
  if (shown === sheet) set(null);
};

/** Asks for a confirmation before the member is blocked. */
export const openBlockModal = (userId: Id, name?: string) => openSheet({ kind: 'block', userId, name });
