/*
 * Shows one web page in a sheet that covers the window except for a strip at the top. The caller
 * owns the page and the closing, and opens the sheet through the ref that is handed on to the
 * modal. The page's address decides whether the request carries the session's token. Window height
 * sets the sizes of the sheet, the web view and the loading indicator.
 */
import type { Ref } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { mayCarryToken } from '@/api/token';
import { useWindowHeight } from '@/config/theme/windowSize';
import { ResizingWebView } from '@/content/webViews/ResizingWebView';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { SheetEvents, SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

export interface TermsPage {
  title: string;
  url: string;
}

interface Props extends SheetEvents {
  ref?: Ref<SheetHandle>;
  page: TermsPage | undefined;
  close(): void;
  topOffset: number; // points that stay free above
}

/** A page of the site that buyers agree to, over the product. */
export function TermsPopup({ ref, page, close, topOffset, ...events }: Props) {
  const { global, colors } = useTheme();
  // With a window of 800 points and a topOffset of 60, the sheet is 740 high, while the web view
  // inside keeps at least the full 800.
  const height = useWindowHeight();
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  // Before a link is chosen there is no page, so address and title fall back to empty strings.
  const url = page?.url ?? '';
  // The member's token goes only to addresses that mayCarryToken accepts for this server; any
  // other page is requested without extra headers. Somebody who isn't signed in sends an empty
  // accessToken, and the pagemode header still goes along.
  const headers = mayCarryToken(url, serverUrl)
    ? { accessToken: token ?? '', pagemode: 'template' }
    : undefined;
  return (
    <PortalScrollableModal
      ref={ref}
      {...events}
      panGestureEnabled={false}
      adjustToContentHeight={false}
      modalHeight={height - topOffset}
      // On Android the page scrolls by itself.
      scrollViewProps={{
        style: { backgroundColor: colors.bodyFrontBg },
        scrollEnabled: device.os === 'ios',
      }}
      HeaderComponent={
        <BottomSheetHeader global={global} colors={colors} title={page?.title ?? ''} onClose={close} />
      }
    >
      <ResizingWebView
        source={{ uri: url, headers }}
        autoHeight={false}
        defaultHeight={height}
        minHeight={height}
        nestedScrollEnabled
        startInLoadingState
        renderLoading={() => (
          <View style={[styles.waiting, { paddingTop: height / 2.5 }]}>
            <ActivityIndicator color={colors.textIconColor} />
          </View>
        )}
        style={styles.page}
      />
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', marginBottom: 150 },
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center' },
});
