import type { Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DEVICE_HEIGHT } from '@/config/theme/dimensions';
import { device } from '@/platform/device';
import { WebView } from '@/platform/webView';
import { useTheme } from '@/store/useTheme';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

export interface AgreementPage {
  content: string; // HTML
  uri: string;
}

interface Props {
  ref?: Ref<SheetHandle>;
  modalContent: AgreementPage | null;
  modalHeader: string | null;
  hideModal(): void;
  onClosed(): void;
  headerStyle?: StyleProp<ViewStyle>;
}

/** Pages with scripts work only at their own address. */
const sourceOf = ({ content, uri }: AgreementPage, css: string) =>
  content.includes('<script')
    ? { uri }
    : { html: `<style>${css}</style><div class="content">${content}</div>` };

/** The terms or the privacy policy, over the form that asks for them. */
export function UserAgreementModal({
  ref,
  modalContent,
  modalHeader,
  hideModal,
  onClosed,
  headerStyle,
}: Props) {
  const { global, colors, htmlStylesCss, htmlAdjustedCss, htmlContentCss } = useTheme();
  const insets = useSafeAreaInsets();
  const topSpace = device.os === 'ios' && { paddingTop: insets.top, paddingBottom: 15 };
  const css = `${htmlStylesCss.replace(';overflow: hidden', '')}${htmlAdjustedCss}${htmlContentCss}`;
  return (
    <PortalScrollableModal
      ref={ref}
      panGestureEnabled={false}
      adjustToContentHeight={false}
      modalHeight={DEVICE_HEIGHT * 0.9}
      modalTopOffset={DEVICE_HEIGHT * 0.1}
      onClosed={onClosed}
      scrollViewProps={{ style: { backgroundColor: colors.bodyFrontBg }, scrollEnabled: device.os === 'ios' }}
      HeaderComponent={
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={modalHeader ?? ''}
          onClose={hideModal}
          containerStyle={[{ borderBottomColor: colors.borderColor }, styles.header, topSpace, headerStyle]}
        />
      }
    >
      <View style={styles.body}>
        {modalContent ? <WebView source={sourceOf(modalContent, css)} style={styles.page} /> : null}
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: 0.5, justifyContent: 'space-between' },
  page: { flex: 1, width: '100%' },
  body: { paddingHorizontal: 20, borderRadius: 12, height: DEVICE_HEIGHT * 0.8 },
});
