import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { holdsAny } from './frame/attachments';
import { PlainTextField } from './frame/PlainTextField';
import { tileRows } from './tiles/AddTile';
import type { ComposerPageProps } from './types';

interface Props {
  composer: ComposerPageProps;
  placeholder: string;
  audience: ReactNode; // the chip that chooses it
  isSent: boolean; // on its way: it arrives without the page, too
  children: ReactNode; // tiles
}

/** A text, what is sent with it, and who may see it. */
export function UploadPage(props: Props) {
  const { composer, placeholder, audience, isSent, children } = props;
  const [holdsText, setHoldsText] = useState(false);
  useLeaveGuard(!isSent && (holdsText || holdsAny(composer)), 'composer');
  return (
    <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <PlainTextField
        textInputRef={composer.textInputRef}
        placeholder={placeholder}
        onFocus={composer.onInputFocus}
        onChangeText={text => setHoldsText(text.trim() !== '')}
      />
      <View style={tileRows}>{children}</View>
      <View style={styles.audience}>{audience}</View>
    </KeyboardAwareScrollView>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER },
  audience: { paddingVertical: 16 },
});
