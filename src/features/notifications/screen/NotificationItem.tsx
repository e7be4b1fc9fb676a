/*
 * Draws one notification as a swipeable row, used both in the list and in a block of a page. A
 * press goes to the notifications screen from a block, closes an open row in a list, or else
 * follows the link, with the sheet as fallback. Swipe state lives in a map that the rows of a list
 * share, while each row keeps for itself whether its sheet is open. The wrapper, avatar and inner
 * row can be replaced through the hook registry, so what is passed to them also serves custom
 * components.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo, useEffect, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindow } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateToNotifications } from '@/navigation/links/shortcuts';
import type { Linking } from '@/navigation/links/useLinking';
import type { NavigationTarget } from '@/navigation/types';
import type { SharedValue } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import {
  collapseExpandedItem,
  type CollapseRowMap,
  createCollapseRowMap,
  isAnyExpanded,
  rowCollapsed,
  rowExpanded,
} from '@/ui/lists/openRows';
import { actionsWidth, type SwipeableHandle } from '@/ui/lists/SwipeableRow';
import { SwipeActions } from '@/ui/lists/SwipeActions';

import { AvatarComponent, notificationAvatarSource } from './NotificationAvatar';
import { MetadataComponent, NotificationRow } from './NotificationRow';
import { NotificationSheet, notificationSheetProps } from './NotificationSheet';
import { NotificationText } from './NotificationText';
import type { NotificationViewModel } from './notificationViewModel';
import { RequestButtons } from './RequestButtons';
import { SwipeableWrapper } from './SwipeableWrapper';

export interface NotificationItemProps {
  notification: NotificationViewModel;
  notList?: boolean; // in a block of an app page
  attemptDeepLink: Linking['attemptDeepLink'];
  formatDateFunc(date: string): string;
  bgColor?: string;
  textColor?: string;
  headerStyle?: StyleProp<ViewStyle>;
  isFirst?: boolean;
  selectedFilter?: string;
  shouldOpen?: boolean; // with its sheet
  shouldView?: boolean; // what it leads to
  disableGroupAvatarUpload?: boolean;
  collapseRowMap?: CollapseRowMap;
  navigation: NavigationTarget;
}

const readingDelay = 1000; // ms after which an opened notification counts as read
const closingDelay = 100; // ms
const dotSize = 9;
const dotGap = 8;
const avatarGap = 14;
const avatarSize = 50;
/**
 * Where the text begins without a dot: GUTTER + 50 + 14, so GUTTER + 64. The request buttons are
 * indented by it to line up with the text.
 */
const textStart = GUTTER + avatarSize + avatarGap;

/** Opens what a notification leads to; without a link there is only its sheet. */
function useLink(props: NotificationItemProps, openSheet: () => void) {
  const { notification, attemptDeepLink, shouldView = false } = props;
  const { link_url: link, is_new: isNew, mark } = notification;
  const open = () => {
    if (link) void attemptDeepLink(false, true)(null, link);
  };
  // Holds the newest open, so that the effect on shouldView can call it without listing the link
  // or attemptDeepLink as dependencies.
  const view = useRef(open);
  // Runs after each render and has to stand before the next effect: effects run in order, so the
  // ref is up to date when that one reads it.
  useEffect(() => {
    view.current = open;
  });
  // Depends on shouldView alone, so a row opens its link when the flag turns true and not again
  // when the record or the callbacks change.
  useEffect(() => {
    if (shouldView) view.current();
  }, [shouldView]);
  // The press handler. Without a link nothing is marked here, since the sheet offers the actions.
  // With one, marking waits 1000 ms while the link opens at once; the timer isn't tied to the row,
  // so it still fires if the row has gone by then.
  return () => {
    if (!link) return openSheet();
    if (isNew) setTimeout(() => mark?.(), readingDelay);
    open();
  };
}

/** Of all rows of a list one is swiped open at most. */
function useSwiping(id: number, rows: CollapseRowMap | undefined, forgetSheet: () => void) {
  // A row outside a list gets a map of its own. Being state, the map is chosen at the first render
  // and a different one passed later is ignored.
  const [shared] = useState(() => rows ?? createCollapseRowMap());
  const swipeRef = useRef<SwipeableHandle>(null);
  const isFocused = useIsFocused();
  // Leaving the screen closes the open row, so it isn't found half swiped on return.
  useEffect(() => {
    if (!isFocused) collapseExpandedItem(shared);
  }, [isFocused, shared]);
  const close = () => swipeRef.current?.close();
  return {
    rows: shared,
    close,
    events: {
      swipeRef,
      // Also drops the sheet state of this row, which a plain collapse through the shared map
      // would leave as it is.
      collapseExpandedItem() {
        collapseExpandedItem(shared);
        forgetSheet();
      },
      // The row hands over its own close function along with its id, which gives the shared map a
      // way to close it from outside.
      actionsExpandedCallback: () => rowExpanded(shared, id, close),
      thisRowCollapsed: () => rowCollapsed(shared, id),
    },
  };
}

/** One notification: who and what, when, and what can be done with it. */
export const NotificationItem = memo(function NotificationItem(props: NotificationItemProps) {
  const { notification: item, notList = false, isFirst = false, navigation, textColor } = props;
  const { global, colors } = useTheme();
  const { notificationsScreenApi: api } = getExternalCodeSetup();
  // shouldOpen counts only when the row mounts. Once the member closes the sheet, later renders
  // with the same prop don't bring it back.
  const [isSheetOpen, setSheetOpen] = useState(props.shouldOpen ?? false);
  const openSheet = () => setSheetOpen(true);
  const closeSheet = () => setSheetOpen(false);
  const pressLink = useLink(props, openSheet);
  const { rows, close, events } = useSwiping(item.id, props.collapseRowMap, closeSheet);
  const avatarSource = notificationAvatarSource(item, props.disableGroupAvatarUpload ?? false);

  const swipeWidth = useWindow(actionsWidth);
  // One set of props for two uses: the sheet drawn below, and wrapperProps, from which a custom
  // wrapper can open the same sheet itself.
  const sheet = { item, avatarSource, navigation, onLinkPress: pressLink };

  // The order matters in a list: while any row is swiped open, a tap only closes it, and a second
  // tap is needed to follow the link. From a block the target screen is told by idToOpen which
  // sheet to show.
  const press = () => {
    if (notList) navigateToNotifications(navigation, { idToOpen: item.id });
    else if (isAnyExpanded(rows)) collapseExpandedItem(rows);
    else pressLink();
  };
  const renderRightActions = (progress: Readonly<SharedValue<number>>) => (
    <SwipeActions
      icon={item.is_new === 1 ? 'eye' : 'eye-slash'}
      label={t(item.is_new === 1 ? 'messages:read' : 'messages:unread')}
      width={swipeWidth}
      progress={progress}
      onMore={() => {
        close();
        openSheet();
      }}
      onPress={() => {
        // The row starts to close first and the mark follows 100 ms later, because marking can
        // change the records and with them the row that is still moving.
        close();
        setTimeout(() => item.mark?.(), closingDelay);
      }}
    />
  );
  // On the unread tab the room for a dot is kept even for an item already read, so the texts don't
  // jump sideways when it is marked; the colour is filled in only while is_new is 1.
  const hasDot = !notList && (props.selectedFilter === 'unread' || Boolean(item.is_new));
  // With a dot everything after it shifts by 9 + 8 = 17. The profile button and the request
  // buttons lie outside the pressable row and must add this themselves.
  const dotWidth = hasDot ? dotSize + dotGap : 0;
  const backgroundColor = props.bgColor ?? colors.bodyFrontBg;
  // Put on the body and not on the whole row, so the line starts beside the avatar; the first row
  // has none.
  const separator = { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.borderColor };
  return (
    <View>
      <HookComponent
        Custom={api.NotificationsItemWrapperComponent}
        Default={SwipeableWrapper}
        {...events}
        item={item}
        notList={notList}
        renderRightActions={renderRightActions}
        onItemPress={press}
        wrapperProps={{
          ...notificationSheetProps(sheet),
          shouldOpen: isSheetOpen,
          wrapStyle: styles.row,
          global,
          colors,
          notList,
          t,
          item,
          navigation,
        }}
        navigation={navigation}
      >
        <View style={{ backgroundColor }}>
          <Pressable
            role="button"
            onPress={press}
            onLongPress={notList ? undefined : openSheet}
            accessibilityActions={notList ? undefined : [{ name: 'more', label: t('common:more') }]}
            onAccessibilityAction={openSheet}
            style={({ pressed }) => [
              styles.row,
              props.headerStyle,
              pressed && { backgroundColor: colors.bodyBg },
            ]}
          >
            {hasDot ? (
              <View
                accessibilityLabel={item.is_new ? t('messages:unread') : undefined}
                style={[styles.dot, item.is_new === 1 && { backgroundColor: colors.linkColor }]}
              />
            ) : null}
            <View aria-hidden style={styles.avatar}>
              <HookComponent
                Custom={api.NotificationsItemWidgetAvatarComponent}
                Default={AvatarComponent}
                item={item}
                styles={styles}
                notList={notList}
                notificationAvatarSource={avatarSource}
              />
            </View>
            <View style={[styles.body, notList && styles.withinMargins, !isFirst && separator]}>
              <HookComponent
                Custom={api.NotificationsItemRowComponent}
                Default={NotificationRow}
                styles={styles}
                renderContent={() => (
                  <NotificationText item={item} textColor={textColor} navigation={navigation} />
                )}
                global={global}
                colors={colors}
                item={item}
                textColor={textColor}
                navigation={navigation}
                formatDateFunc={props.formatDateFunc}
                DefaultMetadataComponent={MetadataComponent}
                t={t}
              />
            </View>
          </Pressable>
          {item.navigateToProfile ? (
            <AppTouchableOpacity
              accessibilityLabel={item.user?.name}
              onPress={item.navigateToProfile}
              style={[styles.profile, { start: GUTTER + dotWidth }]}
            />
          ) : null}
          {notList ? null : (
            <View style={{ marginStart: textStart + dotWidth }}>
              <RequestButtons item={item} />
            </View>
          )}
        </View>
      </HookComponent>
      {isSheetOpen ? <NotificationSheet {...sheet} onClose={closeSheet} /> : null}
    </View>
  );
});

/**
 * The profile button's height of 78 is the avatar with its padding, 14 + 50 + 14. A change to
 * avatarSize or to that padding has to be repeated there, or the touch area no longer covers the
 * picture.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingStart: GUTTER },
  dot: { width: dotSize, height: dotSize, borderRadius: dotSize / 2, marginEnd: dotGap, alignSelf: 'center' },
  avatar: { paddingVertical: 14, marginEnd: avatarGap },
  profile: { position: 'absolute', top: 0, height: 78, width: avatarSize }, // over the picture
  body: { flex: 1, justifyContent: 'center', paddingVertical: 14, paddingEnd: GUTTER },
  withinMargins: { paddingEnd: 0, marginEnd: GUTTER },
  texts: { gap: 4 },
});
