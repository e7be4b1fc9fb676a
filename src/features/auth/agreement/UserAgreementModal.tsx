/*
 * Shows a page of HTML, or the page at an address, in a tall bottom sheet. The owner opens it
 * through the ref and supplies the page; while that is null the body stays empty under the header.
 * The header's button calls hideModal, and onClosed tells the owner that the page can be dropped.
 * On iOS the sheet scrolls and the web view grows with its content, while elsewhere the sheet's
 * own scrolling is off and the web view scrolls.
 */
import type { Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { wrapHtml } from '@/common/htmlPages';
import { GUTTER, isAndroidEdgeToEdge } from '@/config/theme/dimensions';
import type { GlobalStyle } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import { generateAssetsFontCss } from '@/content/webViews/fontCss';
import { ResizingWebView } from '@/content/webViews/ResizingWebView';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

export interface AgreementPage {
  /**
   * Content such as "<p>Terms</p>" is wrapped with the theme's CSS and shown directly, while
   * content holding "<script" is not used and the web view loads uri.
   */
  content: string; // HTML; empty: only the address is known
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

const isIos = device.os === 'ios';

/**
 * The order counts, since of two equally specific CSS rules the later one wins. The overflow rule
 * is cut from the first sheet because it would clip a long page. A theme whose body text names no
 * family falls back to "Default".
 */
function cssOf({ htmlStylesCss, htmlAdjustedCss, htmlContentCss, typography }: GlobalStyle): string {
  const sheets = [htmlStylesCss.replace(';overflow: hidden', ''), htmlAdjustedCss, htmlContentCss];
  return [...sheets, generateAssetsFontCss(typography.bodyText?.family ?? 'Default')].join('');
}

/** The terms or the privacy policy, over the form that asks for them. */
export function UserAgreementModal(props: Props) {
  const { ref, modalContent: page, modalHeader, hideModal, onClosed, headerStyle } = props;
  const theme = useTheme();
  const windowHeight = useWindowHeight();
  const { global, colors } = theme;
  const insets = useWindowInsets();
  // Only Android drawn edge to edge keeps room below the page, the corrected inset plus GUTTER. An
  // inset corrected to 24 gives 24 + GUTTER, and other devices get 0.
  const marginBottom = isAndroidEdgeToEdge ? correctBottomSafeArea(insets.bottom) + GUTTER : 0;
  // Height and top offset add up to the window, so change them together: a window of 800 gives 720
  // and 80. The pan gesture is off, so a drag over a long text isn't taken for closing the sheet.
  return (
    <PortalScrollableModal
      ref={ref}
      panGestureEnabled={false}
      adjustToContentHeight={false}
      modalHeight={windowHeight * 0.9}
      modalTopOffset={windowHeight * 0.1}
      onClosed={onClosed}
      scrollViewProps={{ style: { backgroundColor: colors.bodyFrontBg }, scrollEnabled: isIos }}
      HeaderComponent={
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={modalHeader ?? ''}
          onClose={hideModal}
          containerStyle={[
            { borderBottomColor: colors.borderColor },
            styles.header,
            isIos && { paddingTop: insets.top, paddingBottom: 15 },
            headerStyle,
          ]}
        />
      }
    >
      <View style={styles.body}>
        {page ? (
          <ResizingWebView
            // Pages with scripts work only at their own address.
            source={
              page.content === '' || page.content.includes('<script')
                ? { uri: page.uri }
                : { html: wrapHtml(cssOf(theme))(page.content) }
            }
            contentId="userAgreementContent"
            defaultHeight={windowHeight * 0.9}
            autoHeight={isIos}
            startInLoadingState
            scrollEnabled
            nestedScrollEnabled
            renderLoading={() => (
              <View style={[styles.waiting, { backgroundColor: colors.bodyFrontBg }]}>
                <ContentPlaceholder global={global} base={colors.headingsColor} resolveDelay={longestWait} />
              </View>
            )}
            style={[styles.page, { marginBottom }]}
          />
        ) : null}
      </View>
    </PortalScrollableModal>
  );
}

/**
 * The waiting style covers the web view's whole area, so the placeholder lies over the page while
 * it loads.
 */
const styles = StyleSheet.create({
  header: { borderBottomWidth: 0.5, justifyContent: 'space-between' },
  body: { paddingHorizontal: 20, borderRadius: 12 },
  page: { flexGrow: 1, width: '100%' },
  waiting: { ...StyleSheet.absoluteFill, paddingTop: 20 },
});
