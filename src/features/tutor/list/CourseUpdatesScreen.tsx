/*
 * Shows the member's course notifications as a list, with a sheet in the header to mark them all
 * as read or unread. The list comes from the store through `useUpdates`, in the form of the
 * getters that `ListPure` asks for. Pressing a row marks that one as read and opens its course.
 * The sheet is filled and shown by the header's handler, and its choices close it before they
 * dispatch.
 */
import { useCallback, useMemo } from 'react';
import { type ListRenderItemInfo, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { CustomHTML } from '@/content/html/CustomHTML';
import type { ListScreenProps } from '@/kits/lists/types';
import { navigateAction } from '@/navigation/navigateAction';
import type { TutorNotificationRecord } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { useActionBottomSheet } from '@/ui/actions/ActionBottomSheet';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { SubFilterList } from '@/ui/filters/SubFilterList';
import { HeaderAction } from '@/ui/header/HeaderAction';
import { Icon } from '@/ui/icons/Icon';
import { ListPure } from '@/ui/lists/ListPure';
import { RowLine } from '@/ui/lists/RowLine';

import {
  tutorMarkNotificationReadRequest,
  tutorMarkNotificationUnReadRequest,
  tutorNotificationsRequest,
} from '../data/studyActions';
import { getTutor } from '../data/tutorSlice';

interface RowProps {
  update: TutorNotificationRecord;
  isLast: boolean;
  onPress(update: TutorNotificationRecord): void;
}

function Update({ update, isLast, onPress }: RowProps) {
  const { global, colors } = useTheme();
  const { title, content = '', status, read, created_at_readable: time } = update;
  // `status` decides the dot and the spoken "unread", while `read` decides the colour of icon and
  // title.
  const isUnread = status === 'UNREAD';
  const color = read ? colors.descLightTextColor : colors.primaryColor;
  // The top line is hidden from screen readers, since the label of the content below already
  // speaks the title, state, text and time in one go. `filter(Boolean)` drops the parts that don't
  // apply, so a read update without content is spoken as title and time, with no stray commas.
  return (
    <View style={styles.update}>
      <View aria-hidden style={styles.top}>
        <Icon fontIconName="user-card" size={20} tintColor={color} />
        <Text style={[global.textAltSemi, styles.title, { color }]}>{decodeHtmlEntities(title)}</Text>
        <Text style={global.textMeta}>{time}</Text>
        {isUnread ? (
          <Icon fontIconName="circle" weight={300} size={10} tintColor={colors.primaryColor} />
        ) : null}
      </View>
      <AppTouchableOpacity
        accessibilityLabel={[
          decodeHtmlEntities(title),
          isUnread && t('notifications:unread'),
          stripHTMLTags(content),
          time,
        ]
          .filter(Boolean)
          .join(', ')}
        onPress={() => onPress(update)}
        style={[styles.content, { backgroundColor: colors.bodyBg }]}
      >
        <CustomHTML
          source={{ html: content }}
          baseStyle={[global.textMetaSemiBold, { color: colors.textColor }]}
          tagsStyles={{ span: { color: colors.descLightTextColor } }}
        />
      </AppTouchableOpacity>
      {isLast ? null : <RowLine />}
    </View>
  );
}

interface OptionsProps {
  onRead(): void;
  onUnread(): void;
}

/**
 * Offers the two choices of the sheet and leaves closing and dispatching to the callbacks.
 */
function Options({ onRead, onUnread }: OptionsProps) {
  const { colors } = useTheme();
  const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  // The values are also the translation keys under `notifications:`, so renaming one changes its
  // label as well as the comparison in the click handler.
  const options = [
    { value: 'markallread', icon: { fontIconName: 'envelope-open', weight: 400 } },
    { value: 'markunread', icon: { fontIconName: 'envelope', weight: 400 } },
  ] as const;
  // The click handler tests for one value and treats whatever else comes as "mark unread"; a third
  // option would need a branch of its own.
  return (
    <View style={{ backgroundColor: colors.filterBottomSheetBg, padding: GUTTER, paddingBottom: bottom }}>
      <SubFilterList
        selectValue
        filters={options.map(option => ({ ...option, label: t(`notifications:${option.value}`) }))}
        filterClickCallBack={value => (value === 'markallread' ? onRead() : onUnread())}
      />
    </View>
  );
}

/** Reads of all lists at once: the site sends a single page. */
function useUpdates() {
  const list = useAppSelector(state => getTutor(state).notifications.ids);
  // The getters take no filter, since they all answer from the same list. They are rebuilt when
  // the list object changes, so their identity tells of new data.
  return useMemo(
    () => ({
      data: list.list,
      getLoadingState: () => list.loadingState,
      getLastLoadedPage: () => list.lastLoadedPage,
      getIsLastPage: () => list.isLastPage,
      getErrorMessage: () => list.errorMessage,
      getCount: () => list.list.length,
    }),
    [list],
  );
}

/**
 * Passed as the extra header height when `isMainNavigator` holds for the route; on other routes
 * the prop stays undefined.
 */
const lowerInTabs = -35; // points
const keyExtractor = ({ ID }: TutorNotificationRecord) => String(ID);
const emptyIcon = { fontIconName: 'bell-slash', weight: 400 };

/** What happened in the member's courses. */
export function CourseUpdatesScreen(props: ListScreenProps) {
  const { navigation, route } = props;
  const dispatch = useAppDispatch();
  const updates = useUpdates();
  const { setBottomProps, showBottomSheet, closeBottomSheet } = useActionBottomSheet();
  // Ignores the arguments of a list request, such as filter and search term: there is one page and
  // nothing to narrow.
  const fetchRequest = useCallback(() => dispatch(tutorNotificationsRequest()), [dispatch]);
  const headerProps = useMemo(() => {
    // Wraps an action for the sheet. Calling `then` during a render just builds the handler;
    // closing and dispatching wait for the press.
    const then = (action: () => void) => () => {
      closeBottomSheet();
      action();
    };
    // The content is set before the sheet is shown, so that it doesn't open with what another
    // screen left in it.
    const open = () => {
      setBottomProps({
        // Without an id, both requests concern the whole list, unlike the one sent by a row.
        renderContent: () => (
          <Options
            onRead={then(() => void dispatch(tutorMarkNotificationReadRequest()))}
            onUnread={then(() => void dispatch(tutorMarkNotificationUnReadRequest()))}
          />
        ),
      });
      showBottomSheet();
    };
    return { headerAction: { key: HeaderAction.options, handler: open } };
  }, [dispatch, setBottomProps, showBottomSheet, closeBottomSheet]);

  // `renderItem` depends on the count because the last row has no line below it. When three
  // updates become four, the row at index 2 is no longer last and must be drawn again with its
  // line.
  const count = updates.data.length;
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<TutorNotificationRecord>) => (
      <Update
        update={item}
        isLast={index === count - 1}
        onPress={({ ID, post_id: courseId }) => {
          // The id limits the request to this update.
          dispatch(tutorMarkNotificationReadRequest(ID));
          // `post_id` is used as the id of the course; as text it serves both as the param and as
          // the key of the route.
          const id = String(courseId);
          navigation.dispatch(navigateAction({ name: 'CoursesSingleScreen', params: { id }, key: id }));
        }}
      />
    ),
    [count, dispatch, navigation],
  );
  // Order matters here: the getters and the props after them win over props of the same name from
  // the screen.
  return (
    <ListPure
      {...props}
      {...updates}
      filter="all"
      hideFilters
      showSearch={false}
      screenTitle={t('course:updates')}
      headerProps={headerProps}
      headerExtraHeight={isMainNavigator(route) ? lowerInTabs : undefined}
      fetchRequest={fetchRequest}
      getListProps={list => ({
        ...list,
        keyExtractor,
        renderItem,
        emptyText: { title: t('empty:notificationsTitle'), icon: emptyIcon },
      })}
    />
  );
}

const styles = StyleSheet.create({
  update: { gap: 8, paddingHorizontal: GUTTER, paddingVertical: 14 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  content: { minHeight: 44, justifyContent: 'center', padding: 12, borderRadius: 10 },
});
