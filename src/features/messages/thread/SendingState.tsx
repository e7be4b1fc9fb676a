/*
 * Draws a spinner while a message is being sent again, otherwise a notice with the ways to retry
 * or give up. The message's own `loading` decides between the two, and the component keeps no
 * state: both buttons act through the store.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { newMessageRequest } from '@/kits/messages/messageActions';
import type { ThreadMessage } from '@/kits/messages/records';
import { useAppDispatch, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { threadLiveMessageRemoveAjaxFailed } from '../data/liveActions';
import { noteReply } from '../data/replyNotes';

interface Props {
  item: ThreadMessage;
  threadId: number;
}

/** Below a message that the site doesn't have: it is on its way again, or wants to be. */
export function SendingState({ item, threadId }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // The cancel button reads the state at the moment of the press, so no selector is needed that
  // would draw this line anew.
  const { getState } = useAppStore();
  const { id, params, loading } = item;
  if (loading)
    return (
      <View role="status" style={styles.row}>
        <ActivityIndicator size="small" color={colors.textIconColor} />
        <Text style={global.textMeta}>{t('messages:sending')}</Text>
      </View>
    );
  const action = (label: string, onPress: () => void) => (
    <AppTouchableOpacity role="button" hitSlop={{ top: 12, bottom: 12, left: 4, right: 4 }} onPress={onPress}>
      <Text style={global.linkMeta}>{label}</Text>
    </AppTouchableOpacity>
  );
  // Without `params` there is nothing to send again, and only cancelling is offered.
  return (
    <View role="alert" style={styles.row}>
      <Icon fontIconName="exclamation" weight={200} size={16} tintColor={colors.warningColor} />
      <Text style={global.textMeta}>{t('messages:notDelivered')}</Text>
      {params
        ? action(t('messages:tryAgain'), () => void dispatch(newMessageRequest(params, id, true)))
        : null}
      <View style={global.dotSep} />
      {action(t('messages:cancel'), () => {
        // This has to come before the dispatch: it looks into the state by the message's id, and
        // the removal may take the message out of it.
        noteReply(getState(), id);
        dispatch(threadLiveMessageRemoveAjaxFailed(threadId, String(id)));
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, marginStart: 54, minHeight: 32 },
});
