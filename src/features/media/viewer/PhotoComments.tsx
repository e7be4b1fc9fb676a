/*
 * Shows the buttons for reacting and commenting under a photo, and the sheet with its comments.
 * `useActivity` finds the post in the store or asks for it once; `PhotoComments` decides from it
 * whether there is anything to show, and `ButtonRow` draws it. While the comments are open the row
 * hands its post back up through `onRead`, and that copy carries on if the store loses the
 * original.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { parseIntSafe } from '@/common/records';
import { Piece, type Pieces } from '@/kits/pieces';
import { ActivityButtons } from '@/kits/posts/components/ActivityButtons';
import type { ActivityWithComments } from '@/kits/posts/records';
import { useToViewModel } from '@/kits/posts/rows/useToViewModel';
import { getActivityByIdWithComments } from '@/kits/posts/selectors';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isActivityComponentEnabled } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { photoActivityFetchRequest } from '../single/mediaActions';

type Props = Pieces['PhotoComments'];

/** Feeds bring the number alone. */
const hasComments = ({ comments, comment_count: count }: ActivityWithComments) =>
  (comments?.length ?? 0) > 0 || parseIntSafe(count) > 0;

/**
 * Asks once for a post that no list has brought. One that goes while it shows isn't asked for again, and stays until its
 * comments are closed: the member may be writing one.
 */
function useActivity({ id, activityId, onGone }: Props, isOn: boolean) {
  const dispatch = useAppDispatch();
  const found = useAppSelector(state => getActivityByIdWithComments(state)(String(activityId)));
  // A record without an id isn't taken for a post that was found.
  const activity = found?.id ? found : undefined;
  // Decided on the first rendering and never changed, as there is no setter. A post that vanishes
  // later therefore doesn't start a request.
  const [isMissing] = useState(!activity);
  const isAsked = isOn && isMissing;
  const isLoading = useAppSelector(state => state.photos.photoActivity.fetchActivityInProgress.has(id));
  const [isOver, setOver] = useState(false);
  // Marks that the fetch has ended, so the spinner also goes away when it brought no post.
  useEndOf(isLoading, () => setOver(true));
  useEffect(() => {
    if (!isAsked) return undefined;
    // Waiting for the next frame lets the photo be drawn first. The cleanup cancels a request that
    // hasn't been sent yet, for example when the page is removed at once.
    const frame = requestAnimationFrame(() => void dispatch(photoActivityFetchRequest(activityId, id)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, isAsked, activityId, id]);

  const [read, setRead] = useState<ActivityWithComments>(); // while its comments are open
  // While a copy is being read the post still counts as present, so `onGone` waits until the
  // comments are closed.
  useEndOf((activity ?? read) !== undefined, onGone);
  // The store's version comes first, so an open sheet shows new comments; the copy is used only
  // when that is missing.
  return { activity: activity ?? read, setRead, isWaiting: isAsked && !activity && !isOver };
}

export function PhotoComments(props: Props) {
  const isOn = useAppSelector(isActivityComponentEnabled);
  const { activity, setRead, isWaiting } = useActivity(props, isOn);
  // Comes before the spinner and after the hooks, which must run in the same order on every
  // rendering.
  if (!isOn) return null;
  if (isWaiting) return <ActivityIndicator size="small" style={styles.spinner} />;
  if (!activity) return null;
  const { hideActivityActions, hidePhotoComments } = props;
  const canFavorite = !hideActivityActions && activity.can_favorite;
  // With the actions hidden, the button only leads to comments that exist, so `can_comment`
  // doesn't matter then. Without them there would be nothing to open, and no row is drawn.
  const canComment = hideActivityActions ? !hidePhotoComments && hasComments(activity) : activity.can_comment;
  return canFavorite || canComment ? <ButtonRow {...props} activity={activity} onRead={setRead} /> : null;
}

interface RowProps extends Props {
  activity: ActivityWithComments;
  onRead(activity: ActivityWithComments | undefined): void; // its comments; none: they are closed
}

function ButtonRow({ activity, onRead, ...props }: RowProps) {
  const { navigation, hideActivityActions, lightMode, containerStyle, closeModal } = props;
  const { global } = useTheme();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const toViewModel = useToViewModel(navigation);
  // The hidden actions are switched off in a copy, as the activity belongs to the store.
  // `can_comment` becomes true there if comments exist, so that they can still be read.
  const item = useMemo(
    () =>
      toViewModel(
        hideActivityActions
          ? { ...activity, can_favorite: false, can_comment: hasComments(activity) }
          : activity,
      ),
    [toViewModel, activity, hideActivityActions],
  );
  const sheet = useRef<SheetHandle>(null);
  const [autoFocus, setAutoFocus] = useState(false);
  // The sheet opens a frame later, when `autoFocus` and the copy kept by `onRead` have had time to
  // be rendered. `onRead(undefined)` comes only after the sheet has closed, so the post is held
  // all that while.
  const open = (isWriting = false) => {
    setAutoFocus(isWriting);
    onRead(activity);
    requestAnimationFrame(() => sheet.current?.open());
  };
  // Used when something in the comments leads elsewhere: the viewer is told to close first, and
  // the sheet follows in the next frame.
  const close = () => {
    closeModal();
    requestAnimationFrame(() => sheet.current?.close());
  };
  return (
    <View style={containerStyle}>
      {item.comment_closed_notice ? (
        <Text style={[global.regularText, styles.notice]}>{item.comment_closed_notice}</Text>
      ) : null}
      <ActivityButtons
        item={item}
        onComment={open}
        size="large"
        hookApi="photosScreenApi"
        lightMode={lightMode}
        style={[styles.buttons, isLoggedIn === false && styles.ofGuests]}
      />
      <Piece
        piece="ActivityCommentsModal"
        ref={sheet}
        navigation={navigation}
        item={item}
        closeModal={close}
        autoFocus={autoFocus}
        onClosed={() => onRead(undefined)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  spinner: { marginTop: 20 },
  notice: { marginTop: 30, color: 'white', fontWeight: '600', textAlign: 'center' },
  buttons: { marginTop: 4, paddingHorizontal: 15 },
  ofGuests: { marginTop: 40 },
});
