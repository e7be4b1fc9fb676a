/*
 * Renders a list of reply ids as rows. The list hands over ids alone; each row selects its record
 * from the replies cache, turns it into a view model and draws author, title, excerpt, attachments
 * and preview. Taps go through the view model, which receives the navigation functions it needs
 * from the row.
 */
import type { List } from 'immutable';
import { memo, useCallback, useMemo } from 'react';
import { type ListRenderItemInfo, StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import type { ListScreenProps } from '@/kits/lists/types';
import { useLinking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { replyToViewModel } from '@/store/viewModels/forums';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

import { navigateToTopic } from '../lists/topicActions';
import { Attachments } from '../topic/Attachments';
import { getRepliesCache } from '../topic/repliesCache';

interface Props extends ListScreenProps, ListGetters {
  filter: string;
  data: List<number>;
  fetchRequest: FetchRequest;
}

const avatarSize = 26;
const inset = 36; // of what stands below the author

/**
 * Memoised on id and navigation, so a re-render of the list skips rows whose two props are
 * unchanged; store changes still reach a row through its selectors.
 */
const ReplyRow = memo(function ReplyRow({ id, navigation }: { id: number; navigation: ScreenNavigation }) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  // Room left for attachments and previews. The deductions mirror the row's paddingStart and the
  // content's marginStart and paddingEnd, so those styles and this sum must change together. With
  // a window of 390 and a GUTTER of 16, it would be 390 - 32 - 36 = 322.
  const width = useWindowWidth() - 2 * GUTTER - inset;
  const record = useAppSelector(state => getRepliesCache(state).get(String(id)));
  const language = useAppSelector(state => state.config.language);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { attemptDeepLink } = useLinking(navigation);
  // Gives the view model a navigateToTopic that is already tied to dispatch, so it needs no access
  // to the store.
  const replyActions = useMemo(
    () => ({
      navigateToTopic: (topicId: number, replyId: number) => dispatch(navigateToTopic(topicId, replyId)),
    }),
    [dispatch],
  );
  // An id can be listed while its record isn't in the cache; the row then draws nothing. The check
  // stands after the hooks, because React needs the same hooks in the same order on each render.
  if (!record) return null;
  const reply = replyToViewModel(record, { replyActions, toUserBasedOnSettings });
  const { author, shortContent, preview } = reply;
  const date = formatDate(language)(reply.date);
  return (
    <View style={styles.reply}>
      <AppTouchableOpacity
        accessibilityLabel={author.fullname}
        onPress={() => void reply.navigateToProfile()}
        style={styles.author}
      >
        <AppAvatar size={avatarSize} source={{ uri: author.avatarUrl }} name={author.fullname} />
        <Text numberOfLines={1} style={[global.itemName, styles.name]}>
          {author.fullname}
        </Text>
        <Text style={global.itemLightMeta}>{date}</Text>
      </AppTouchableOpacity>
      <View style={[global.bottomBorder, styles.content]}>
        <AppTouchableOpacity
          accessibilityLabel={[reply.title, shortContent, date].filter(Boolean).join(', ')}
          onPress={() => void reply.toSingle()}
          style={styles.text}
        >
          <Text numberOfLines={1} style={global.itemMeta}>
            {reply.title}
          </Text>
          {shortContent ? <Text style={global.itemTopicTitle}>{shortContent}</Text> : null}
        </AppTouchableOpacity>
        <Attachments
          of={{ ...reply, documents: record.bbp_documents }}
          width={width}
          navigation={navigation}
        />
        {preview
          ? renderPreviewData(preview, false, width, getReferer(), attemptDeepLink, colors, global)
          : null}
      </View>
    </View>
  );
});

/** The replies of a member; each opens its discussion where it stands. */
export function RepliesListPure(props: Props) {
  // Taken out of props so that renderItem can depend on it alone; a dependency on props would give
  // the list a new renderItem whenever props is a new object.
  const { navigation } = props;
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<number>) => <ReplyRow id={item} navigation={navigation} />,
    [navigation],
  );
  // Built during render, so that t is called when the list is drawn and not when the module loads.
  const emptyText = {
    title: t('empty:repliesTitle'),
    text: t('empty:repliesText'),
    icon: { fontIconName: 'comments', weight: 400 },
  };
  // The two local values are put on top of the list's own props and win over entries of the same
  // name.
  return <ListPure {...props} getListProps={list => ({ ...list, renderItem, emptyText })} />;
}

/**
 * Author and text are both touchable, and minHeight keeps each at 44 or more even when its text is
 * one short line.
 */
const styles = StyleSheet.create({
  reply: { paddingStart: GUTTER, paddingTop: 8 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44, paddingEnd: GUTTER },
  name: { flex: 1 },
  content: { marginStart: inset, paddingEnd: GUTTER, paddingBottom: 12 },
  text: { gap: 4, minHeight: 44, justifyContent: 'center' },
});
