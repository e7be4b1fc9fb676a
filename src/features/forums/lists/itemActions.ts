/*
 * Builds the action buttons for a topic or a forum out of the record, the site's settings and the
 * callbacks that the caller passes. A config lists cases in its `flow`, each with a `check` on the
 * record and the buttons for that case. The two exported functions first decide by settings and
 * callbacks which configs take part, then give them with the record to `filterActions`. A button's
 * `getError` reads the message of a failed request from the state, so it has to name the slice
 * that the matching request fills.
 */
import { isUserAdmin } from '@/kits/groups/rights';
import type { ForumRecord, TopicRecord } from '@/records/forums';
import type { MemberRecord } from '@/records/members';
import type { PlatformSettingsRecord } from '@/records/settings';
import { Settings } from '@/store/platformSettingNames';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { glyph } from '@/ui/icons/glyph';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';
import { reportAction } from '@/ui/itemActions/reportAction';

import { onTopic } from '../topic/operations';
import { subscribeForum, unsubscribeForum } from './forumActions';

/**
 * The id may be undefined, so a handler has to cope with that.
 */
type Report<R> = (id: number | undefined, record: R) => void;

/** Sites with the older way of mailing have a switch of its own for it. */
const hasSubscriptions = (settings: PlatformSettingsRecord): boolean =>
  Boolean(
    settings[
      settings[Settings.LEGACY_EMAIL_PREFERENCE_ENABLED]
        ? Settings.ENABLE_LEGACY_FORUM_SUBSCRIPTIONS
        : Settings.ENABLE_FORUM_SUBSCRIPTIONS
    ],
  );

/**
 * The two checks exclude each other through `subscribed`, so at most one case holds. Both also
 * need `open`: a closed topic, or a record without `action_states`, gets neither button.
 */
const topicSubscribeConfig: ActionConfig<TopicRecord> = {
  flow: [
    {
      check: ({ action_states: states }) => states?.subscribed && states.open,
      buttons: [
        {
          icon: glyph('hand-pointer'),
          iconColor: 'subscribedActive',
          label: 'forums:unsubscribe',
          doFunction: topic => onTopic('unsubscribe', topic),
          // This slice is filled by the reducer for the `TOPIC_UNSUBSCRIBE` actions, apart from
          // the one for subscribing, so each button shows its own error.
          getError: ({ topics }) => topics.unsubscribe.error,
        },
      ],
    },
    {
      check: ({ action_states: states }) => !states?.subscribed && states?.open,
      buttons: [
        {
          icon: glyph('hand-pointer'),
          iconColor: 'subscribedInactive',
          label: 'forums:subscribe',
          doFunction: topic => onTopic('subscribe', topic),
          getError: ({ topics }) => topics.subscribe.error,
        },
      ],
    },
  ],
};

/**
 * Works like the subscription pair, but the error codes come from `singleTopic` and not from
 * `topics`. The operations are spelled `favourite` and `unfavourite`, while the flag on the record
 * is `favorited`; the spellings are not interchangeable.
 */
const topicFavoriteConfig: ActionConfig<TopicRecord> = {
  flow: [
    {
      check: ({ action_states: states }) => states?.favorited && states.open,
      buttons: [
        {
          icon: glyph('star', 300),
          label: 'forums:unfavorite',
          doFunction: topic => onTopic('unfavourite', topic),
          getError: ({ singleTopic }) => singleTopic.unfavouriteErrorMessageCode,
        },
      ],
    },
    {
      check: ({ action_states: states }) => !states?.favorited && states?.open,
      buttons: [
        {
          icon: glyph('star'),
          label: 'forums:favorite',
          doFunction: topic => onTopic('favourite', topic),
          getError: ({ singleTopic }) => singleTopic.favouriteErrorMessageCode,
        },
      ],
    },
  ],
};

/**
 * Without `onReport` the report button is left out.
 */
interface TopicOptions {
  topic: TopicRecord;
  settings: PlatformSettingsRecord;
  onReport?: Report<TopicRecord>;
}

/** What a member can do with a discussion from a list, or beside its title. */
export const topicActionButtons = ({ topic, settings, onReport }: TopicOptions) =>
  filterActions(
    [
      ...(hasSubscriptions(settings) ? [topicSubscribeConfig] : []),
      ...(settings[Settings.ENABLE_FORUM_FAVORITES] ? [topicFavoriteConfig] : []),
      ...(onReport ? [reportAction(onReport, topic.report_button_text)] : []),
    ],
    topic,
  );

/**
 * Unlike the topic checks, these two can both hold: an open forum that is subscribed and has
 * `show_topics` passes the first and the second. The order of the cases therefore carries meaning,
 * and the subscribed case has to stay first.
 */
const forumSubscribeConfig = (isAdmin: boolean): ActionConfig<ForumRecord> => ({
  flow: [
    {
      // A forum without `user_permission` fails here, even when it is subscribed.
      check: ({ action_states: states, user_permission: may }) => states?.subscribed && may?.show_topics,
      buttons: [
        {
          icon: glyph('hand-pointer'),
          iconColor: 'subscribedActive',
          label: 'forums:unsubscribe',
          doFunction: unsubscribeForum,
          getError: ({ forums }) => forums.unsubscribe.error,
        },
      ],
    },
    {
      // A closed forum passes for an administrator and fails for other members; an open one passes
      // for both.
      check: ({ is_closed: isClosed }) => isAdmin || !isClosed,
      buttons: [
        {
          icon: glyph('hand-pointer'),
          iconColor: 'subscribedInactive',
          label: 'forums:subscribe',
          doFunction: subscribeForum,
          getError: ({ forums }) => forums.subscribe.error,
        },
      ],
    },
  ],
});

/**
 * Takes the callback as an argument because it belongs to the screen that shows the button, not to
 * the forum record.
 */
const createDiscussionConfig = (createDiscussion: () => void): ActionConfig<ForumRecord> => ({
  flow: [
    {
      check: ({ user_permission: may }) => may?.create_topic,
      buttons: [
        {
          icon: glyph('plus'),
          label: 'forums:createDiscussion',
          isNavigation: true,
          // Hands back the callback without calling it, so whoever runs `doFunction` receives a
          // function and not a finished action.
          doFunction: () => createDiscussion,
        },
      ],
    },
  ],
});

/**
 * `userObject` may be null or undefined and goes to `isUserAdmin` as it is. Leaving out
 * `createDiscussion` or `onReport` drops the button that needs it.
 */
interface ForumOptions {
  forum: ForumRecord;
  userObject: Partial<MemberRecord> | null | undefined;
  settings: PlatformSettingsRecord;
  createDiscussion?(): void;
  onReport?: Report<ForumRecord>;
}

/** What a member can do with a forum; its own screen offers more than lists. */
export const forumActionButtons = (options: ForumOptions): ActionButtonSpec<ForumRecord>[] => {
  const { forum, userObject, settings, createDiscussion, onReport } = options;
  // The order of the configs is new discussion, subscription, report; an empty array in place of a
  // config adds nothing to the list.
  return filterActions(
    [
      ...(createDiscussion ? [createDiscussionConfig(createDiscussion)] : []),
      ...(hasSubscriptions(settings) ? [forumSubscribeConfig(isUserAdmin(userObject))] : []),
      ...(onReport ? [reportAction(onReport, forum.report_button_text)] : []),
    ],
    forum,
  );
};
