import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

interface Props {
  visible: boolean;
  onLeave(): void;
  onClose(): void;
}

/** Asks before an attempt is given up. */
export function AbandonQuizModal({ visible, onLeave, onClose }: Props) {
  const { global } = useTheme();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (visible) sheet.current?.open();
    else sheet.current?.close();
  }, [visible]);
  return (
    <PortalScrollableModal
      ref={sheet}
      adjustToContentHeight
      modalHeight={DEVICE_HEIGHT * 0.7}
      bottomEdgeAdjusted
      onClose={onClose}
    >
      <View style={styles.content}>
        <Text role="heading" style={[global.bigTitle, styles.text]}>
          {t('quiz:abandon')}
        </Text>
        <Text style={[global.text, styles.text]}>{t('quiz:abandonMessage')}</Text>
        <View style={styles.buttons}>
          <AppButton
            global={global}
            isSecondary
            label={t('quiz:leaveQuiz')}
            onPress={onLeave}
            style={styles.button}
          />
          <AppButton global={global} label={t('quiz:stay')} onPress={onClose} style={styles.button} />
        </View>
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  content: { gap: GUTTER, padding: GUTTER, paddingBottom: 2 * GUTTER },
  text: { textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: GUTTER },
  button: { flex: 1 },
});
