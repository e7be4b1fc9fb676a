/*
 * Draws a bar that tells which profile the app is being viewed as, and a dialog that leads back
 * from it. The names, the picture and the loading flag come from the user state. A press on the
 * bar only opens the dialog; its confirming button dispatches the request to restore, and nothing
 * here waits for the outcome. The keyboard drives one shared number, and the heights of both the
 * reserved room and the bar follow it.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { titleTrim, type Translate } from '@/common/text';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { makeAction } from '@/store/actions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { buttonRow } from '@/ui/buttons/buttonRow';
import { AppModal } from '@/ui/modals/AppModal';
import { ViewAsModalHeader } from '@/ui/modals/ViewAsModalHeader';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { viewAsButtonHeight } from '@/ui/sharedHooks/useViewAsButtonHeight';

const reservedHeight = 50; // the bar of a phone without a home button reaches over the screen

/** Says through whose eyes a moderator sees the app, below every screen, and leads back. */
export function ViewAsRestoreButton({ t }: { t: Translate }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { userObject, restoreUser, viewAsLoading } = useAppSelector(state => state.user);
  const { keyboardShown } = useKeyboard();
  // Used by the dialog's card alone: an inset of 34 leaves a margin of 50 below it.
  const { bottom } = useSafeAreaInsets();
  const [isAsking, setAsking] = useState(false);
  // A share between 0 (folded away) and 1 (full height). It begins at 0, so the bar grows into
  // view when it is first mounted without a keyboard.
  const isActive = useSharedValue(0);
  useEffect(() => isActive.set(withTiming(keyboardShown ? 0 : 1)), [keyboardShown, isActive]);
  // This box stands in the layout and takes room from what is above it: at a share of 0.5 it is 25
  // high.
  const reserved = useAnimatedStyle(() => ({ height: isActive.get() * reservedHeight }));
  // The bar lies absolutely at the bottom of that box, so its own height moves nothing else.
  const bar = useAnimatedStyle(() => ({ height: isActive.get() * viewAsButtonHeight }));

  const close = () => setAsking(false);
  const restore = () => {
    close();
    dispatch(makeAction('VIEW_AS_RESTORE_REQUEST', {}));
  };
  const color = colors.primaryButtonColor;
  return (
    <Animated.View style={reserved}>
      <Animated.View style={[styles.bar, { backgroundColor: colors.primaryButtonBg }, bar]}>
        <AppTouchableOpacity onPress={() => setAsking(true)} style={styles.content}>
          <Text numberOfLines={1} style={[global.viewAsRestoreTitle, styles.text, { color }]}>
            {t('viewAs:viewingAs')}{' '}
            <Text style={[global.viewAsRestoreUser, { color }]}>{titleTrim(userObject?.profile_name)}</Text>
          </Text>
          <View style={styles.picture}>
            <AppAvatar size={24} source={{ uri: userObject?.avatar_urls?.thumb ?? '' }} />
          </View>
          {viewAsLoading ? <ActivityIndicator size="small" color={color} style={styles.spinner} /> : null}
        </AppTouchableOpacity>
      </Animated.View>
      <AppModal visible={isAsking} onRequestClose={close}>
        <View style={[styles.card, { marginBottom: bottom + 16 }]}>
          <ViewAsModalHeader user={restoreUser} message={t('viewAs:restoreMessage')} global={global} />
          <View style={buttonRow.row}>
            <AppButton
              global={global}
              isSecondary
              label={t('common:cancel')}
              onPress={close}
              style={buttonRow.button}
            />
            <AppButton
              global={global}
              label={t('viewAs:switchBack')}
              onPress={restore}
              style={buttonRow.button}
            />
          </View>
        </View>
      </AppModal>
    </Animated.View>
  );
}

/**
 * The content keeps its full height while the bar around it shrinks and clips it, so the text is
 * cut off rather than squeezed. The picture is 24 plus 1 of padding on either side, 26 in all,
 * which a radius of 13 makes a circle. The spinner is placed absolutely so that its coming and
 * going doesn't shift the name.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', bottom: 0, left: 0, right: 0, overflow: 'hidden' },
  content: {
    height: reservedHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  text: { flexShrink: 1 },
  picture: { padding: 1, borderRadius: 13, backgroundColor: '#fff' },
  spinner: { position: 'absolute', right: 16 },
  card: { marginTop: 'auto', marginHorizontal: 16, padding: 20, borderRadius: 16, backgroundColor: '#fff' },
});
