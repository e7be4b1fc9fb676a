/*
 * Shows the active channels of one kind of news as a button and opens a sheet with a switch for
 * each distinct channel. The channels come in as props and no choice is kept here: a switch
 * reports through onChange, and the new state appears once the parent passes changed channels.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { labelTextScale } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';
import { Icon } from '@/ui/icons/Icon';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { activeChannels, type Channel, distinctChannels } from './preferenceSections';

interface Props {
  title: string;
  channels: readonly Channel[];
  /**
   * Gets the channel's name, not its label, and the state that the switch should take.
   */
  onChange(name: string, isOn: boolean): void;
  onClose(): void;
}

/** Shows on which ways news of a kind reaches the member, and lets them choose. */
export function ChannelButton({ title, channels, onChange, onClose }: Props) {
  const { global, colors } = useTheme();
  // Used twice: as the visible text and, after the title and a colon, as what a screen reader
  // says.
  const active = activeChannels(channels, t);
  // Only the value 'yes' turns a switch on. A channel that is disabled or has no name is locked
  // and shown as inactive, since without a name onChange couldn't tell which channel is meant.
  const buttons = distinctChannels(channels).map(({ name, label, value, disabled }) => ({
    label,
    hasSwitch: true,
    switchState: value === 'yes',
    switchDisabled: Boolean(disabled) || !name,
    isInactive: Boolean(disabled) || !name,
    switchOnValueChange: (isOn: boolean) => onChange(name, isOn),
  }));
  return (
    <ActionSheetButtonWrapper
      object={title}
      actionButtons={buttons}
      accessibilityLabel={withColon(title) + active}
      onActionSheetClose={onClose}
      touchableStyle={styles.button}
      renderSheetHeader={close => (
        <BottomSheetHeader
          title={t('settings:notificationPreferences')}
          global={global}
          colors={colors}
          onClose={close}
        />
      )}
    >
      <View style={styles.content}>
        <Text
          numberOfLines={2}
          maxFontSizeMultiplier={labelTextScale}
          style={[global.settingsTitleInfo, styles.text]}
        >
          {active}
        </Text>
        <Icon icon={angle} size={18} tintColor={colors.descLightTextColor} />
      </View>
    </ActionSheetButtonWrapper>
  );
}

const angle = { fontIconName: 'angle-down', weight: 400 };

const styles = StyleSheet.create({
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, maxWidth: '45%' },
  content: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { flexShrink: 1 },
});
