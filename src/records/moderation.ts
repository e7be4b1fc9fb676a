// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { Flag, NumberText, ReportFlags } from './common';
import type { MemberRecord } from './members';

export interface ReportFormRecord {
  options: {
    name: string;
    value: string;
    description?: string;
    is_default_option?: Flag;
    show_when?: string;
  }[];
}

export type ReportItemType =
  | 'activity'
  | 'activity_comment'
  | 'comment'
  | 'document'
  | 'media'
  | 'video'
  | 'groups'
  | 'forum'
  | 'forum_topic'
  | 'forum_reply'
  | 'user_report';

export interface ReportBody {
  item_id: NumberText;
  item_type: ReportItemType;
  report_category: string;
  note: string;
  user_report?: 1;
}

export interface ReportedItem extends ReportFlags {
  id: number;
}

export interface ReportAnswerRecord {
  item_type: string;
  item_id: NumberText;
  hide_sitewide?: Flag;
  _embedded?: { user?: MemberRecord[] } & Partial<
    Record<
      'activity' | 'media' | 'document' | 'comment' | 'reply' | 'topic' | 'forum' | 'group',
      ReportedItem[]
    >
  >;
}

export interface BlockedMemberRecord {
  id: number;
  last_updated: string;
  hide_sitewide?: Flag;
  _embedded?: { user?: MemberRecord[] };
}
