/*
 * Lays out a sheet that reaches from just below the status bar to the bottom of the window.
 * TallSheet hands its props on to the card inside AppModal, and the card stacks a header, the
 * children and, if one is given, a button. The close button, a press on the backdrop and the
 * modal's own close request share one callback. The card measures how far the keyboard covers it
 * and pads itself by that much, so the button stays above the keys.
 */
import { type ReactNode, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea, useWindowTop } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppModal } from '@/ui/modals/AppModal';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { useKeyboardOverlap } from '@/ui/sheets/useKeyboardOverlap';

/**
 * close asks the owner to turn visible to false; onHidden goes to the modal as onClose, where the
 * owner can stop drawing the sheet.
 */
export interface SheetProps {
  visible: boolean;
  close(): void;
  onHidden(): void;
}

interface Props extends SheetProps {
  title: string;
  gap?: number; // points below the phone's status bar
  disableSwipe?: boolean;
  button?: { label: string; isLoading: boolean; onPress(): void };
  children: ReactNode;
}

/** Nearly as tall as the screen: a title, what there is to read or fill in, and the one button below it. */
export function TallSheet(props: Props) {
  const { visible, close, onHidden, gap = 0, disableSwipe } = props;
  // With a window top of 47 and a gap of 16, the card starts 63 points down.
  const top = useWindowTop() + gap;
  return (
    <AppModal
      visible={visible}
      onRequestClose={close}
      onClose={onHidden}
      disableSwipe={disableSwipe}
      modalProps={{ onBackdropPress: close }}
    >
      <View style={[styles.room, { paddingTop: top }]}>
        <Card {...props} />
      </View>
    </AppModal>
  );
}

function Card({ title, close, button, children }: Props) {
  const { global, colors } = useTheme();
  // The inset counts while the keyboard covers nothing: a corrected inset of 34 gives 34 below the
  // button, one of 0 gives 16. Above the keys 8 will do.
  const { bottom } = useSafeAreaInsets();
  const card = useRef<View>(null);
  const covered = useKeyboardOverlap(card);
  return (
    <View ref={card} style={[styles.card, { backgroundColor: colors.bodyFrontBg, paddingBottom: covered }]}>
      <BottomSheetHeader
        global={global}
        onClose={close}
        renderContent={() => (
          <Text role="heading" numberOfLines={1} style={global.filterTitle}>
            {title}
          </Text>
        )}
      />
      <View style={styles.content}>{children}</View>
      {button ? (
        <View
          style={[
            styles.footer,
            global.topBorder,
            { paddingBottom: covered > 0 ? 8 : Math.max(16, correctBottomSafeArea(bottom)) },
            covered > 0 && styles.tight,
          ]}
        >
          <AppButton
            global={global}
            label={button.label}
            loading={button.isLoading}
            onPress={button.onPress}
          />
        </View>
      ) : null}
    </View>
  );
}

/**
 * box-none lets presses beside the card through to the backdrop.
 */
const styles = StyleSheet.create({
  room: { flex: 1, alignItems: 'center', pointerEvents: 'box-none' },
  card: {
    flex: 1,
    width: '100%',
    maxWidth: 640,
    overflow: 'hidden',
    borderTopStartRadius: 15,
    borderTopEndRadius: 15,
  },
  content: { flex: 1 },
  footer: { paddingHorizontal: GUTTER, paddingTop: 16 },
  tight: { paddingTop: 8 },
});
