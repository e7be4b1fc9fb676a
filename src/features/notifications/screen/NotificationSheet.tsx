/*
 * Builds the action sheet of a notification: its buttons, its header and, for manual pushes, a
 * body with the whole text. The props are made apart from the component, so the same content can
 * be handed to a custom row wrapper. For a manual push the header names the sender and the text
 * moves to the body; otherwise the header holds the text and there is no body.
 */
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import type { MemberRecord } from '@/records/members';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';
import { ActionSheetHeader } from '@/ui/actions/ActionSheetHeader';
import type { AvatarSource } from '@/ui/avatars/AppAvatar';
import { ShortText } from '@/ui/ShortText';

import { notificationActionButtons } from './notificationActionButtons';
import { NotificationText } from './NotificationText';
import type { NotificationViewModel } from './notificationViewModel';

/** Who has sent a notification by hand: sites embed one member, or the recipient among others. */
export function senderOf({ _embedded: embedded, user_id: recipient }: NotificationViewModel) {
  // The first entry may itself be a list. With recipient 7 and members 7 and 12, the sender is 12;
  // a list holding only the recipient gives undefined, and then no sender line is drawn.
  const first: MemberRecord | MemberRecord[] | undefined = embedded?.user?.[0];
  return Array.isArray(first) ? first.find(({ id }) => id !== recipient) : first;
}

function SenderLine({ item, close }: { item: NotificationViewModel; close(): void }) {
  const { global } = useTheme();
  const sender = senderOf(item);
  if (!sender) return null;
  return (
    <ShortText lines={2} style={[global.actionSheetHeaderContent, styles.fill]}>
      {t('notifications:manualHeaderTitle')}{' '}
      <Text
        role="link"
        style={{ fontWeight: FontWeights.semiBold }}
        onPress={() => {
          // Navigation is optional, but the sheet closes in either case, so it doesn't stay over
          // the profile that opens.
          item.navigateToProfile?.();
          close();
        }}
      >
        {titleTrim(sender.name)}
      </Text>
    </ShortText>
  );
}

interface Shown {
  item: NotificationViewModel;
  avatarSource: AvatarSource;
  navigation: object;
  onLinkPress(): void;
}

/**
 * Gets close from the sheet wrapper through renderSheetHeader, not from the row, so links inside
 * the header can dismiss the sheet that shows them.
 */
function Header({ item, avatarSource, navigation, close }: Omit<Shown, 'onLinkPress'> & { close(): void }) {
  const { global, colors } = useTheme();
  return (
    <ActionSheetHeader
      avatarSource={avatarSource}
      global={global}
      colors={colors}
      closeBottomSheet={close}
      renderHtml={() => (
        <View style={styles.fill}>
          {item.action === 'manual_push' ? (
            <SenderLine item={item} close={close} />
          ) : (
            <NotificationText item={item} navigation={navigation} />
          )}
        </View>
      )}
    />
  );
}

/**
 * Turns truncation off, unlike the row, since the sheet is where a long message can be read in
 * full.
 */
function WholeText({ item, navigation }: Pick<Shown, 'item' | 'navigation'>) {
  const { global } = useTheme();
  return (
    <View style={[global.roundBox, styles.box]}>
      <NotificationText item={item} truncate={false} navigation={navigation} />
    </View>
  );
}

/** What the sheet of a notification shows. A customer's own row can open it as well. */
export const notificationSheetProps = ({ item, onLinkPress, ...shown }: Shown) => ({
  actionButtons: notificationActionButtons(item, onLinkPress),
  // The rest of shown goes on to the header; onLinkPress has been taken out above because only the
  // action buttons use it.
  renderSheetHeader: (close: () => void) => <Header item={item} {...shown} close={close} />,
  renderInnerContent:
    item.action === 'manual_push' ? () => <WholeText item={item} navigation={shown.navigation} /> : undefined,
});

/** Opens the sheet with what can be done with a notification, for as long as it is drawn. */
export const NotificationSheet = ({ onClose, ...shown }: Shown & { onClose(): void }) => (
  <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.nowhere}>
    <ActionSheetButtonWrapper
      shouldOpen
      object={shown.item}
      onActionSheetClose={onClose}
      innerContentStyle={styles.inner}
      {...notificationSheetProps(shown)}
    />
  </View>
);

/**
 * The style nowhere takes the wrapper out of the layout at zero size, so mounting an open sheet
 * inside a row doesn't change the row's height.
 */
const styles = StyleSheet.create({
  nowhere: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
  fill: { flex: 1 },
  inner: { marginTop: 0 },
  box: { padding: GUTTER },
});
