// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { ImageSizes, OneOf, PhpMap, PhpObject, PlainText, RenderedText, UtcTime } from './common';
import type { ForumRecord, TopicRecord } from './forums';
import type { MemberRecord } from './members';

export interface NotificationRecord {
  id: number;
  date: UtcTime;
  is_new: 0 | 1;
  readonly?: boolean;
  object?: OneOf<'user' | 'group'>;
  object_id?: number;
  component?: string;
  action?: string;
  title?: PlainText;
  description: RenderedText;
  link_url?: string;
  avatar_urls?: ImageSizes;
  user?: { id: number; name: PlainText };
  user_id?: number;
  rest_actions?: PhpObject<{
    status: OneOf<'Pending' | 'Accepted' | 'Rejected'>;
    accept?: RestActionRecord;
    reject?: RestActionRecord;
  }>;
  _embedded?: { user?: (MemberRecord | MemberRecord[])[] }; // the first element may be a list itself
}

/** `endpoint` is a full address. */
export interface RestActionRecord {
  endpoint: string;
  method: string;
}

export interface PushSettingsRecord {
  label: PlainText;
  settings: PhpMap<{
    label: PlainText;
    enabled: boolean;
    available: boolean;
    is_topic?: boolean;
    topic?: string;
  }>;
}

export interface SubscriptionTypeRecord {
  type: OneOf<'forum' | 'topic' | 'group'>;
  label: PlainText;
  count: number;
}

export interface SubscriptionBody {
  type: string;
  item_id: number;
  user_id: number;
}

export interface SubscriptionRecord {
  id: number;
  type: string;
  item_id: number;
  title: PlainText;
  icon?: ImageSizes;
  link?: string;
  parent_html?: string;
  description_html?: string;
  _embedded?: { forum?: ForumRecord[]; topic?: TopicRecord[] };
}
