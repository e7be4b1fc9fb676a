import { NavigationContext } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import type { Pieces } from '@/kits/pieces';
import { useReactonsVisible } from '@/kits/posts/reactions/visibility';
import { lazyPart } from '@/navigation/lazyScreen';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

/** The editor comes with it: more code than a picture needs. */
const ActivitySingleScreen = lazyPart(
  async () => (await import('./ActivitySingleScreen')).ActivitySingleScreen,
);

/**
 * On iPhones the composer keeps clear of the lower edge by itself. On Android the sheet begins lower, under the status
 * bar, and the composer leaves its place for the keyboard alone.
 */
function useRoomBelow(): number {
  const { top, bottom } = useWindowInsets();
  const { keyboardShown } = useKeyboard();
  if (device.os === 'ios') return 0;
  return keyboardShown ? top : Math.max(top + bottom, GUTTER);
}

export function ActivityCommentsModal({
  ref,
  navigation,
  item,
  closeModal,
  autoFocus = false,
  onClosed,
}: Pieces['ActivityCommentsModal']) {
  const { colors } = useTheme();
  const windowHeight = useWindowHeight();
  const paddingBottom = useRoomBelow();
  const { reactonsState: isReacting } = useReactonsVisible();
  return (
    <PortalScrollableModal
      ref={ref}
      title={t('blog:comments')}
      bottomEdgeAdjusted
      modalHeight={windowHeight * 0.9}
      modalTopOffset={windowHeight * 0.1}
      panGestureEnabled={!isReacting}
      HeaderComponent={
        <View style={styles.grip}>
          <View style={[styles.handle, { backgroundColor: colors.borderColor }]} />
        </View>
      }
      scrollViewProps={{ scrollEnabled: false }}
      onClosed={onClosed}
    >
      <View style={{ height: windowHeight * 0.9 - gripHeight, paddingBottom }}>
        {/* The sheet is drawn outside the screens. */}
        <NavigationContext value={navigation as ComponentProps<typeof NavigationContext>['value']}>
          <ActivitySingleScreen
            isInsideModal
            navigation={navigation}
            route={{ params: { id: item.id, autoFocus } }}
            onCommentReplyButtonPress={closeModal}
          />
        </NavigationContext>
      </View>
    </PortalScrollableModal>
  );
}

const gripHeight = 28;

const styles = StyleSheet.create({
  grip: { height: gripHeight, alignItems: 'center', justifyContent: 'center' },
  handle: { width: 36, height: 5, borderRadius: 3 },
});
