/*
 * Asks for the camera, shows a scanner in a modal, and hands the text of one code to its caller.
 * The caller draws its own button through `children`, which is given `openScanner` to call. The
 * modal is open only while `isOpen` is set: a granted permission sets it, and cancelling, a
 * request to close or a read code ends it.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { FX_SIGNATURE_ORANGE_COLOR } from '@/config/theme/fixedColors';
import { dialogs } from '@/platform/dialogs';
import { permissions } from '@/platform/permissions';
import { QrScanner } from '@/platform/qrCodes';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppModal } from '@/ui/modals/AppModal';

interface Scanner {
  askPermission(): Promise<boolean>;
  openScanner(): Promise<void>;
}

interface Props {
  children(scanner: Scanner): ReactNode;
  /**
   * Gets the raw text of the code, unchecked: what it has to contain is for the caller to decide.
   */
  onScanCompleted(code: { data: string }): void;
  buttonTitleStyle?: StyleProp<TextStyle>;
}

/**
 * Checks first, so that nobody who has already agreed is asked again. Any answer other than
 * 'granted' counts as a refusal.
 */
async function askPermission(): Promise<boolean> {
  if ((await permissions.check('camera')) === 'granted') return true;
  const [answer] = await permissions.request('camera');
  return answer === 'granted';
}

/** Lets what it draws open the camera over the whole app, to read one QR code. */
export function AppBarCodeScanner({ children, onScanCompleted, buttonTitleStyle }: Props) {
  const [isOpen, setOpen] = useState(false);

  // The modal waits for the permission, so the scanner is never drawn without it. After a refusal
  // the way on leads through the settings.
  const openScanner = async () => {
    if (await askPermission()) setOpen(true);
    else
      dialogs.openSettingsAlert(
        'Permission Error',
        "Can't access device's camera. Go to settings and grant access to the camera",
      );
  };
  const close = () => setOpen(false);
  // Closes before it reports, so the modal goes away even if the caller's handler throws.
  const read = (code: { data: string }) => {
    if (!isOpen) return; // The camera goes on while it fades.
    close();
    onScanCompleted(code);
  };

  return (
    <>
      {children({ askPermission, openScanner })}
      <AppModal visible={isOpen} onRequestClose={close} disableSwipe>
        <View style={styles.camera}>
          <QrScanner onRead={read} style={StyleSheet.absoluteFill} />
          <AppTouchableOpacity onPress={close} style={styles.button}>
            <Text style={[styles.label, buttonTitleStyle]}>Cancel</Text>
          </AppTouchableOpacity>
        </View>
      </AppModal>
    </>
  );
}

const styles = StyleSheet.create({
  camera: { flex: 1, backgroundColor: '#000' },
  button: {
    position: 'absolute',
    bottom: 100,
    start: GUTTER,
    end: GUTTER,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  label: { fontSize: 16, fontWeight: '600', color: FX_SIGNATURE_ORANGE_COLOR },
});
