import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import type { ProfileOpener } from '@/navigation/profileAction';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { filterActions } from '@/ui/itemActions/filterActions';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import type { ThreadViewModel } from '../data/threadViewModel';
import { ParticipantsSheet } from '../thread/ParticipantsSheet';
import { messagesActionButtons } from './conversationActions';
import { MessagesAvatars } from './MessagesAvatars';

function SheetHeader({ item, close }: { item: ThreadViewModel; close(): void }) {
  const { global, colors } = useTheme();
  return (
    <BottomSheetHeader
      global={global}
      colors={colors}
      containerStyle={styles.header}
      onClose={close}
      renderContent={() => (
        <View style={styles.row}>
          <MessagesAvatars size={40} item={item} circleColor={colors.bodyFrontBg} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={global.actionSheetHeaderTitle}>
              {item.title}
            </Text>
            <Text numberOfLines={1} style={global.itemMeta}>
              {item.startDate}
            </Text>
          </View>
        </View>
      )}
    />
  );
}

type Participants = 'all' | 'can_report' | undefined; // the latter: those who can be blocked

interface Props {
  item: ThreadViewModel;
  toUserBasedOnSettings: ProfileOpener;
  shouldOpen?: boolean;
  color?: string;
  renderButton?(): ReactNode;
  onActionSheetShow?(): void;
  onActionSheetClose?(): void; // nothing of it is open any more
  actionButtonTouchableStyle?: StyleProp<ViewStyle>;
}

/** The "more" button of a conversation; nothing when there is nothing to do. */
export function ConversationOptions(props: Props) {
  const { item, toUserBasedOnSettings, actionButtonTouchableStyle, color, onActionSheetClose, ...sheet } =
    props;
  const { colors } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  const [next] = useState<{ shown: Participants }>({ shown: undefined }); // opens after the sheet of actions
  const [participants, setParticipants] = useState<Participants>();
  const openNext = (shown: Participants) => () => {
    Object.assign(next, { shown });
  };
  const configs = messagesActionButtons({
    settings,
    openMembers: openNext('all'),
    chooseWhomToBlock: openNext('can_report'),
  });
  const { actionsFilter } = getExternalCodeSetup().messagesSingleScreenApi;
  return (
    <>
      <ActionSheetButton
        {...sheet}
        actionButtons={filterActions(actionsFilter(configs), item)}
        object={item}
        color={color ?? colors.textIconColor}
        touchableStyle={actionButtonTouchableStyle}
        renderSheetHeader={close => <SheetHeader item={item} close={close} />}
        onActionSheetClose={() => {
          if (next.shown) setParticipants(next.shown);
          else onActionSheetClose?.();
          openNext(undefined)();
        }}
      />
      {participants ? (
        <ParticipantsSheet
          item={item}
          shown={participants}
          toUserBasedOnSettings={toUserBasedOnSettings}
          closeModal={() => {
            setParticipants(undefined);
            onActionSheetClose?.();
          }}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  header: { paddingVertical: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
