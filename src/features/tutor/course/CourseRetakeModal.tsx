import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { Icon } from '@/ui/icons/Icon';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

interface Props {
  visible: boolean;
  loading: boolean; // the progress is being taken back
  onKeep(): void;
  onReset(): void;
  onClose(): void;
}

/** Asks how a completed course is to be taken again. */
export function CourseRetakeModal({ visible, loading, onKeep, onReset, onClose }: Props) {
  const { global, colors } = useTheme();
  const sheet = useRef<SheetHandle>(null);
  const close = useLatest(onClose);
  useEffect(() => {
    if (visible) sheet.current?.open();
    else sheet.current?.close();
  }, [visible]);
  const wasLoading = useRef(loading);
  useEffect(() => {
    const hasEnded = wasLoading.current && !loading;
    wasLoading.current = loading;
    if (hasEnded) close.current();
  }, [loading, close]);
  return (
    <PortalScrollableModal ref={sheet} modalHeight={DEVICE_HEIGHT * 0.7} bottomEdgeAdjusted onClose={onClose}>
      <View style={styles.content}>
        <Icon fontIconName="cog" weight={300} size={100} tintColor={colors.primaryColor} />
        <Text role="heading" style={[global.title, styles.text]}>
          {t('course:retakeTitle')}
        </Text>
        <Text style={[global.text, styles.text]}>{t('course:retakeTitleMessage')}</Text>
        <View style={styles.buttons}>
          <AppButton
            global={global}
            isSecondary
            label={t('course:retake_data')}
            onPress={() => {
              onClose();
              onKeep();
            }}
            style={styles.button}
          />
          <AppButton
            global={global}
            label={t('course:reset_data')}
            loading={loading}
            onPress={() => {
              if (!loading) onReset();
            }}
            style={styles.button}
          />
        </View>
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: GUTTER, padding: GUTTER },
  text: { textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: GUTTER },
  button: { flex: 1 },
});
