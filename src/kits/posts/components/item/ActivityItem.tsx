/*
 * Puts together the card of a post: a featured picture, the content, a customer's addition, the
 * row of buttons and a notice when comments are closed. One set of handlers is made here and
 * shared by the content, the options, the buttons and the actions of a screen reader. The options
 * can also be opened from outside their own button: a spoken action sets a flag, the options
 * receive it as shouldOpen, and onOpened clears it.
 */
import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useWindow } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

import { ActivityButtons } from '../ActivityButtons';
import { ActivityOptions } from '../options/ActivityOptions';
import { ActivityContent } from './ActivityContent';
import { itemWidths } from './itemWidth';
import { spokenItem } from './spokenItem';
import type { ActivityItemProps } from './types';
import { useItemHandlers } from './useItemHandlers';
import { useItemText } from './useItemText';

/** The card of a post, the same in every list and at the head of its own screen. */
export const ActivityItem = memo(function ActivityItem(props: ActivityItemProps) {
  const { item, isSingle, errorMessage, showPrivacyOptions = true } = props;
  const { global, colors, baseFontStyle } = useTheme();
  const handlers = useItemHandlers(props);
  const store = useAppStore();
  // It has to fall back to false once the options are open, or asking a second time would change
  // nothing and cause no render.
  const [areOptionsAsked, askOptions] = useState(false); // by a screen reader
  // ActivityContent is memoized, so the flag reaches the options only because this function gets a
  // new identity when the flag changes. Leaving areOptionsAsked out of the dependencies would keep
  // the options shut.
  const renderActivityOptions = useCallback(
    () => (
      <ActivityOptions
        item={item}
        handlers={handlers}
        errorMessage={errorMessage}
        shouldOpen={areOptionsAsked}
        onOpened={() => askOptions(false)}
      />
    ),
    [item, handlers, errorMessage, areOptionsAsked],
  );
  // At the head of its own screen a post isn't merged into one stop: undefined spreads to no
  // props, and its parts stay reachable one by one.
  const spoken = useMemo(
    () => (isSingle ? undefined : spokenItem(item, store, handlers, () => askOptions(true))),
    [isSingle, item, store, handlers],
  );
  const maxWidth = useWindow(
    window => itemWidths(props.depth ?? 0, item.isDiscussionActivity, window).content,
  );
  // The key of the view below joins the id and the reported state. When either changes, the whole
  // card body mounts anew and drops the state kept inside it, while the state of this component
  // stays.
  const { featuredImage, comment_closed_notice: notice } = item;

  return (
    <>
      {featuredImage.url ? (
        <AppImage source={{ uri: featuredImage.url }} resizeMode="cover" style={styles.featured} />
      ) : null}
      <View
        key={`${item.id}-${item.reported}`}
        {...spoken}
        style={[styles.body, item.isSchedulePost && styles.waiting, props.style]}
      >
        <View style={{ maxWidth }}>
          <ActivityContent
            {...props}
            handlers={handlers}
            renderActivityOptions={showPrivacyOptions ? renderActivityOptions : undefined}
          />
          <AfterContent {...props} />
          {item.isSchedulePost ? null : (
            <ActivityButtons
              item={item}
              onComment={handlers.onComment}
              style={isSingle && global.bottomBorder}
            />
          )}
        </View>
        {notice ? (
          <View style={[styles.notice, { backgroundColor: colors.bodyBg }]}>
            <Text style={[baseFontStyle(15), styles.noticeText]}>{notice}</Text>
          </View>
        ) : null}
      </View>
    </>
  );
});

/** A place for the customer's own content below that of a post. */
function AfterContent(props: ActivityItemProps) {
  // Both hooks run before the check for a customer's component, because they may not be skipped on
  // some renders. With no such component the result is simply dropped.
  const text = useItemText(props);
  const currentUser = useAppSelector(state => state.user.userObject);
  const Custom = getHookApiByName('activitiesScreenApi')?.AfterActivityContentComponent;
  if (!Custom) return null;
  return (
    <HookComponent Custom={Custom} {...text} itemContent={props.item.content} currentUser={currentUser} />
  );
}

/**
 * The notice cancels the side padding of the body with a negative margin, so its background
 * reaches both edges, and then adds the same padding again for its text.
 */
const styles = StyleSheet.create({
  featured: { width: '100%', height: 128, borderRadius: 0 },
  body: { paddingTop: 20, paddingHorizontal: GUTTER },
  waiting: { paddingBottom: 8 },
  notice: { marginHorizontal: -GUTTER, paddingVertical: 12, paddingHorizontal: GUTTER },
  noticeText: { textAlign: 'center', fontWeight: '600' },
});
