import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { HEADERHEIGHT } from '@/config/theme/dimensions';
import { FX_DARK_COLOR, FX_SIGNATURE_ORANGE_COLOR, WHITE_COLOR } from '@/config/theme/fixedColors';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BottomSheetCloseButton } from '@/ui/buttons/BottomSheetCloseButton';
import { Icon } from '@/ui/icons/Icon';
import { AppModal } from '@/ui/modals/AppModal';

import type { AppSwitchEntry } from './recentApps';
import { SwitcherButton } from './SwitcherButton';

interface Props {
  recent: readonly AppSwitchEntry[];
  selected: AppSwitchEntry;
  onSelect(entry: AppSwitchEntry): void;
  onView(): void;
  onScan(): void;
}

const heading = (
  <Text role="heading" style={[textStyle(20), { fontWeight: '600' }]}>
    Recently Viewed
  </Text>
);

function textStyle(fontSize: number) {
  return { fontSize, color: FX_DARK_COLOR } as const;
}

function RecentList({ recent, selected, onSelect, onView, onClose }: Props & { onClose(): void }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.sheet, { marginTop: top + HEADERHEIGHT, paddingBottom: bottom + 16 }]}>
      <View style={styles.header}>
        {heading}
        <BottomSheetCloseButton onClose={onClose} />
      </View>
      <ScrollView role="radiogroup" aria-label="Recently Viewed" style={styles.list}>
        {recent.map((entry, at) => {
          const isSelected = entry.site_url === selected.site_url;
          return (
            <AppTouchableOpacity
              key={entry.site_url}
              role="radio"
              aria-checked={isSelected}
              accessibilityLabel={entry.site_name}
              onPress={() => onSelect(entry)}
              style={[styles.row, at < recent.length - 1 && styles.line]}
            >
              <Text numberOfLines={1} style={[styles.name, textStyle(17)]}>
                {entry.site_name}
              </Text>
              {isSelected ? (
                <Icon fontIconName="check" weight={400} size={24} tintColor={FX_SIGNATURE_ORANGE_COLOR} />
              ) : null}
            </AppTouchableOpacity>
          );
        })}
      </ScrollView>
      <SwitcherButton label="View App" onPress={onView} />
    </View>
  );
}

/** Back to an app that was previewed before, or on to another one. */
export function AppPicker(props: Props) {
  const { recent, selected, onView, onScan } = props;
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const hasChoice = recent.length > 1;
  return (
    <View style={styles.page}>
      <View style={styles.content}>
        {heading}
        <AppTouchableOpacity
          role={hasChoice ? 'button' : undefined}
          disabled={!hasChoice}
          onPress={() => setOpen(true)}
          style={styles.picker}
        >
          <Text numberOfLines={1} style={[styles.name, textStyle(17)]}>
            {selected.site_name}
          </Text>
          {hasChoice ? <Icon fontIconName="angle-down" weight={400} tintColor={FX_DARK_COLOR} /> : null}
        </AppTouchableOpacity>
        <SwitcherButton label="View App" onPress={onView} />
        <SwitcherButton label="Scan QR Code" isOutlined onPress={onScan} />
      </View>
      <AppModal visible={isOpen} onRequestClose={close} modalProps={{ onBackdropPress: close }}>
        <RecentList {...props} onClose={close} />
      </AppModal>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: WHITE_COLOR },
  content: { alignSelf: 'center', width: '100%', maxWidth: 440, paddingHorizontal: 20, gap: 16 },
  picker: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: `${FX_DARK_COLOR}40`,
  },
  name: { flex: 1 },
  sheet: {
    flex: 1,
    paddingTop: 16,
    paddingHorizontal: 20,
    borderTopStartRadius: 16,
    borderTopEndRadius: 16,
    backgroundColor: WHITE_COLOR,
  },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  list: { flex: 1, marginVertical: 12 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 60 },
  line: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: `${FX_DARK_COLOR}40` },
});
