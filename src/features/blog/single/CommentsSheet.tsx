import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, Text, View } from 'react-native';

import type { CommentRecord } from '@/api/records/blog';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { Linking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { BlogViewModel } from '@/store/viewModels/articles';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppList } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';
import { CardModalWrapper } from '@/ui/modals/CardModalWrapper';
import { ModalBgState } from '@/ui/modals/modalBgState';

import { useSetText } from '../../composer/editor/richText';
import { CreatePost } from '../../composer/frame/CreatePost';
import { submitForm } from '../../composer/frame/submitForm';
import { focusText } from '../../composer/frame/textHandle';
import type { TextHandle } from '../../composer/types';
import { navigateToReport } from '../../moderation/report/navigateToReport';
import { commentComposerStyles } from '../comments/commentComposerStyles';
import { CommentItem } from '../comments/CommentItem';
import type { ReplyTarget } from './replyTarget';
import { measureReplyTarget } from './replyTarget';
import { useComments } from './useComments';
import { useSendComment } from './useSendComment';

interface HeaderProps {
  globalStyle: GlobalStyles;
  colors: ThemeColors;
  closeCommentsModal(): void;
  allowComments: boolean;
}

export const ModalHeader = ({ globalStyle, colors, closeCommentsModal, allowComments }: HeaderProps) => (
  <View style={[globalStyle.bottomBorder, styles.header]}>
    <AppTouchableOpacity
      accessibilityLabel={t('common:back')}
      onPress={closeCommentsModal}
      style={styles.back}
    >
      <Icon fontIconName="angle-left" weight={400} size={25} tintColor={colors.linkColor} />
    </AppTouchableOpacity>
    <Text role="heading" style={[globalStyle.headerTitle, styles.title]}>
      {t(allowComments ? 'blog:comments' : 'blog:commentsClosed')}
    </Text>
    <View style={styles.back} />
  </View>
);

function ReplyHeader({ target, onCancel }: { target: ReplyTarget; onCancel(): void }) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.replyHeader}>
      <Text numberOfLines={1} style={[global.textSmall, styles.replyTo]}>
        {`${t('activities:replyTo')} `}
        <Text style={styles.name}>{target.item.authorName}</Text>
      </Text>
      <Text style={global.textSmall}>·</Text>
      <AppTouchableOpacity hitSlop={12} onPress={onCancel}>
        <Text style={[global.textSmall, { color: colors.linkColor }]}>{t('common:cancel')}</Text>
      </AppTouchableOpacity>
    </View>
  );
}

interface Props {
  post: BlogViewModel;
  navigation: ScreenNavigation;
  attemptDeepLink: Linking['attemptDeepLink'];
  target: ReplyTarget | null;
  setTarget(target: ReplyTarget | null): void;
  closeCommentsModal(): void;
}

const scrollWait = 1000; // ms until the new comment has its place
const keyExtractor = ({ id }: CommentRecord) => String(id);

/** Follows the thread: to the comment that is answered, and to what was written. */
function useListMotion(list: RefObject<ListHandle | null>) {
  const offset = useRef(0);
  const scrollTo = useCallback(
    (y: number) => list.current?.scrollToOffset({ offset: Math.max(0, y), animated: true }),
    [list],
  );
  return {
    offset,
    scrollTo,
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      offset.current = nativeEvent.contentOffset.y;
    },
  };
}

function CommentsAndComposer({ post, navigation, attemptDeepLink, target, setTarget }: Props) {
  const { global, colors } = useTheme();
  const hash = useAppSelector(state => state.config.hash);
  const deletingId = useAppSelector(({ blog }) => blog.deleteState.loading);
  const { threads, lastLoadedPage, loadingState, errorMessage, load } = useComments(post.id);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { setText } = useSetText();
  const editor = useRef<TextHandle>(null);
  const area = useRef<View>(null);
  const list = useRef<ListHandle>(null);
  const { offset, scrollTo, onScroll } = useListMotion(list);

  const { send, isSending, sent } = useSendComment(post.id, () => {
    const end = target ? target.fy + target.height : 999_999;
    setText('');
    setTarget(null);
    setTimeout(() => scrollTo(end), scrollWait);
  });
  const answer = async ({ item, view }: { item: ReplyTarget['item']; view: View | null }) => {
    const measured = await measureReplyTarget(area.current, view, offset.current);
    if (measured) setTarget({ item, ...measured });
    void focusText(editor.current);
  };
  useEffect(() => {
    if (!target) return undefined;
    const timer = setTimeout(() => scrollTo(target.fy - GUTTER), 500); // the keyboard is up by then
    return () => clearTimeout(timer);
  }, [target, scrollTo]);

  const isFirst = lastLoadedPage === 0;
  const renderPage = ({ bottomOffset }: { bottomOffset: number }) => (
    <View ref={area} collapsable={false} style={[styles.list, { marginBottom: bottomOffset }]}>
      <AppList
        key={hash}
        innerRef={list}
        data={threads}
        keyExtractor={keyExtractor}
        global={global}
        loaded={!isFirst}
        loading={loadingState === 'loading' && !isFirst}
        refreshing={loadingState === 'refreshing' || (loadingState === 'loading' && isFirst)}
        errorMessage={threads.length > 0 ? null : errorMessage}
        onRetry={() => load(true)}
        onRefresh={() => load(true)}
        refreshColor={colors.textIconColor}
        onEndReached={() => load()}
        onEndReachedThreshold={0.6}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={styles.content}
        emptyText={{ title: t('empty:blogComments'), icon: { fontIconName: 'comment-slash', weight: 400 } }}
        renderItem={({ item, index }) => (
          <CommentItem
            comment={item}
            navigation={navigation}
            isLast={index === threads.length - 1}
            allowComments={post.allowComments && item.can_reply === true}
            replyingItemId={target?.item.id}
            deletingId={deletingId}
            onComment={answered => void answer(answered)}
            navigateToReport={navigateToReport('comment')}
            attemptDeepLink={attemptDeepLink}
            toUserBasedOnSettings={toUserBasedOnSettings}
            hookApi="blogSingleApi"
          />
        )}
      />
    </View>
  );
  return (
    <CreatePost
      navigation={navigation}
      textInputRef={editor}
      mentionsEnabled
      fullPageMentions
      plainText
      keyboardOptionsBarStyle={{ backgroundColor: colors.bodyBg }}
      createSuccess={sent}
      renderPage={renderPage}
      renderKeybordOptions={options =>
        submitForm({
          textInputRef: editor,
          styles: commentComposerStyles,
          createLoading: isSending,
          onSubmit: ({ text }) => send(text, target?.item.id ?? 0),
          submitEnabled: true,
          hideEditor: !post.allowComments,
          fixedWidth: true,
          placeholder: t('blog:replyPlaceholder'),
          replyHeader: () =>
            target ? <ReplyHeader target={target} onCancel={() => setTarget(null)} /> : null,
        })(options)
      }
    />
  );
}

/** What was said about a post, on a card over it, with the line in which one answers. */
export function CommentsSheet(props: Props) {
  const { post, closeCommentsModal } = props;
  const { global, colors } = useTheme();
  const isFetching = useAppSelector(({ blog }) => blog.postFetch.loading);
  // A later fetch takes nothing away from what is being written.
  const [isReady, setReady] = useState(!isFetching);
  if (!isReady && !isFetching) setReady(true);
  return (
    <CardModalWrapper modalState={ModalBgState.open} style={{ backgroundColor: colors.bodyFrontBg }}>
      <HookComponent
        Custom={getExternalCodeSetup().blogSingleApi.CommentsModalHeader}
        Default={ModalHeader}
        globalStyle={global}
        t={t}
        colors={colors}
        closeCommentsModal={closeCommentsModal}
        modalHeaderContainerStyle={styles.header}
        allowComments={post.allowComments}
      />
      {isReady ? <CommentsAndComposer {...props} /> : null}
    </CardModalWrapper>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 64, paddingHorizontal: 6 },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center' },
  replyHeader: { flexDirection: 'row', gap: 6, paddingTop: 10, paddingHorizontal: GUTTER },
  replyTo: { flexShrink: 1 },
  name: { fontWeight: '600' },
  list: { flex: 1 },
  content: { paddingTop: 10, paddingBottom: 10 },
});
