import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { SelectListItem } from '@/ui/inputs/SelectListItem';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

const rates = [0.5, 0.75, 1, 1.25, 1.5, 1.75, 2];

interface Props {
  rate: number;
  onChange(rate: number): void;
}

/** How fast a sound is played. */
export function SpeedButton({ rate, onChange }: Props) {
  const { global, colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <AppTouchableOpacity
        role="button"
        accessibilityLabel={`${t('media:speed')}, ${rate}x`}
        onPress={() => setOpen(true)}
        style={styles.button}
      >
        <Text style={[global.text, { color: colors.linkColor }]}>{`${rate}x`}</Text>
      </AppTouchableOpacity>
      <ChoiceSheet
        visible={isOpen}
        onHide={close}
        bar={<BottomSheetHeader title={t('media:speed')} global={global} onClose={close} />}
      >
        {rates.map(each => (
          <SelectListItem
            key={each}
            title={`${each.toFixed(2)}x`}
            titleStyle={global.settingsItemTitle}
            containerStyle={styles.choice}
            isSelected={each === rate}
            rightIcon={
              each === rate ? (
                <Icon fontIconName="check" weight={400} size={22} tintColor={colors.primaryColor} />
              ) : undefined
            }
            onPress={() => {
              close();
              onChange(each);
            }}
          />
        ))}
      </ChoiceSheet>
    </>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 52, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  choice: { marginStart: 12, marginEnd: 18 },
});
