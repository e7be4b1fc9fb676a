import type { Id } from '@/common/records';
import type { GroupRecord } from '@/records/groups';

export const privacyOptions = {
  open: { value: 'open', text: 'Group Thread' },
  private: { value: 'private', text: 'Private Reply (BCC)' },
} as const;
export type PrivacyOption = (typeof privacyOptions)[keyof typeof privacyOptions];

/** The ways to write to a group's members; the names are those of their labels, too. */
export const messageTypes = [
  'allMembersGroupMessage',
  'selectedMembersGroupMessage',
  'privateMessage',
] as const;
export type MessageType = (typeof messageTypes)[number];

/** What the pages of a group's message hand on to each other. */
export interface GroupMessageParams {
  groupId?: Id;
  group?: GroupRecord;
  screenTitle?: string;
  key?: MessageType;
  groupMessagePrivacy?: PrivacyOption;
}
