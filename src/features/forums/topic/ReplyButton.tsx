/*
 * Draws the button below a reply, within AuthWrapper. A press calls one of two functions,
 * depending on whether the discussion is closed for the user. The closed state only fades the
 * button, which must stay pressable, or the explanation couldn't be reached.
 */
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  topicCloseForUser: boolean;
  openClosedDiscussionModal(): void;
  reply(): void;
  /**
   * Follows the word for replying in the spoken label, after a comma, to tell many equal buttons
   * apart. Without a name the filter drops the entry, and no comma is left over.
   */
  name?: string; // who is answered
}

/** Opens the composer; in a closed discussion it says why not. */
export function ReplyButton({ topicCloseForUser, openClosedDiscussionModal, reply, name }: Props) {
  const { global, colors } = useTheme();
  return (
    <AuthWrapper>
      <AppTouchableOpacity
        accessibilityLabel={[t('topic:reply'), name].filter(Boolean).join(', ')}
        onPress={topicCloseForUser ? openClosedDiscussionModal : reply}
        style={[styles.button, topicCloseForUser && styles.closed]}
      >
        <Icon fontIconName="reply" weight={400} size={18} tintColor={colors.textIconColor} />
        <Text style={global.itemMeta}>{t('topic:reply')}</Text>
      </AppTouchableOpacity>
    </AuthWrapper>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, paddingEnd: 16 },
  closed: { opacity: 0.5 },
});
