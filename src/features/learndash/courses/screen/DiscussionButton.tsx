/*
 * Draws a button that fetches a forum by its id when pressed and then opens the forum's screen.
 * The loading state blocks further presses and puts a spinner in place of the icon. The running
 * request is kept in a ref so that the cleanup can cancel it when the button goes away, and an
 * error is told only while the button is still there.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import type { Cancelable } from '@/api/cancelable';
import { getApi } from '@/api/getApi';
import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { openForumSingleScreen } from '@/navigation/links/shortcuts';
import type { ScreenNavigation } from '@/navigation/types';
import type { ForumRecord } from '@/records/forums';
import { useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';
import { tell } from '@/ui/toasts/tell';

interface Props {
  forumId: number;
  label?: string; // what the site calls a course
  navigation: ScreenNavigation;
}

/** Leads to the forum of a course. */
export function DiscussionButton({ forumId, label, navigation }: Props) {
  const { global, colors } = useTheme();
  const store = useAppStore();
  const [isLoading, setLoading] = useState(false);
  // A ref is enough, since nothing drawn depends on the request and the cleanup must reach the
  // latest one.
  const request = useRef<Cancelable<ForumRecord>>(undefined);
  const isGone = useRef(false);
  useEffect(() => {
    // React may run an effect, its cleanup and the effect again on one component, as its strict
    // mode does in development. Without this reset the flag would stay true and later errors would
    // go untold.
    isGone.current = false;
    return () => {
      // Set before the request is cancelled, so a rejection caused by cancelling finds the flag
      // and isn't told as an error.
      isGone.current = true;
      request.current?.cancel();
    };
  }, []);

  const open = async () => {
    if (isLoading) return;
    // Read at the press instead of subscribed to: the request gets the token of that moment, and
    // the button needn't draw again when it changes.
    const { config, auth } = store.getState();
    setLoading(true);
    try {
      request.current = getApi(config).fetchForum(
        auth.token,
        { _embed: true, forumId },
        config.app_id ?? '',
        config.app_version ?? '',
      );
      openForumSingleScreen(navigation, await request.current.promise);
    } catch (error) {
      if (isGone.current) return;
      tell(messageToShow(error, t), 'error');
    }
    // Reached after success and after a told error alike, so the button works again when the
    // member comes back to this screen.
    setLoading(false);
  };
  const color = colors.secondaryButtonColor;
  return (
    <AppTouchableOpacity
      aria-busy={isLoading}
      onPress={() => void open()}
      style={[global.footerButton, styles.button, { backgroundColor: colors.secondaryButtonBg }]}
    >
      {isLoading ? (
        <AppActivityIndicator colors={colors} size="small" color={color} />
      ) : (
        <Icon fontIconName="comments-square" weight={400} size={24} tintColor={color} />
      )}
      <Text style={[global.textMeta, { color }]}>{t('course:discussionButton', { label })}</Text>
      <Icon fontIconName="angle-right" weight={400} size={20} tintColor={color} />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({ button: { flexDirection: 'row', gap: 8 } });
