/*
 * Shows a scrolling form for new media: a text field, the tiles it gets as children, and a privacy
 * selector. The field is shared with the composer through its ref, and here only the fact that it
 * holds text is kept. That flag, the composer's attachments and the caller's `isDone` together
 * decide whether the leave guard is on.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useAppStore } from '@/store/hooks';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { holdsAny } from '../../composer/frame/attachments';
import { PlainTextField } from '../../composer/frame/PlainTextField';
import { initialPrivacyOf } from '../../composer/post/edited';
import { ActivityPrivacySelect, type Privacy } from '../../composer/post/target/PostInSelect';
import { tileRows } from '../../composer/tiles/AddTile';
import type { ComposerPageProps } from '../../composer/types';
import { useLeaveGuard } from '../../members/editing/useLeaveGuard';

interface Props {
  composer: ComposerPageProps;
  placeholder: string;
  initialPrivacy?: Privacy; // the first that the site offers, unless said otherwise
  setPrivacy(value: string): void;
  isDone: boolean; // the site has it all
  children: ReactNode; // tiles
}

/** A text, what is sent with it, and who may see it. */
export function UploadPage(props: Props) {
  const { composer, placeholder, initialPrivacy, setPrivacy, isDone, children } = props;
  const { getState } = useAppStore();
  // Worked out once, at the first render: a later change of the prop or the store doesn't replace
  // the value that the selector started with.
  const [privacy] = useState(() => initialPrivacy ?? initialPrivacyOf(getState()));
  const [holdsText, setHoldsText] = useState(false);
  // Once `isDone` is true the guard is off, whatever the field still holds. Text of nothing but
  // spaces doesn't count as held.
  useLeaveGuard(!isDone && (holdsText || holdsAny(composer)), 'composer');
  return (
    <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <PlainTextField
        textInputRef={composer.textInputRef}
        placeholder={placeholder}
        onChangeText={text => setHoldsText(text.trim() !== '')}
      />
      <View style={tileRows}>{children}</View>
      <View style={styles.privacy}>
        <ActivityPrivacySelect disableSelection initialPrivacy={privacy} onSelectPrivacy={setPrivacy} />
      </View>
    </KeyboardAwareScrollView>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER },
  privacy: { paddingVertical: 16 },
});
