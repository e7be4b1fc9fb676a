/*
 * Shows a dialog with two fields for a link and hands the result to its opener. It is opened
 * through its ref rather than by props, and the opener may pass a title, an address and the text
 * range that the link is for. The range is not shown or changed here, only handed back with the
 * answer. Confirming and cancelling both hide the dialog first and then call their handler; the
 * fields are emptied separately, by the modal's `onClose`.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, type TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowTop } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Field } from '@/ui/inputs/Field';
import { AppModal } from '@/ui/modals/AppModal';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import type { TextRange } from './types';

export interface LinkDialog {
  setModalVisible(isVisible: boolean, title?: string, url?: string, range?: TextRange): void;
}

interface Props {
  ref?: Ref<LinkDialog>;
  onDone(link: { title: string; url: string; rangeText: TextRange }): void;
  onCancel(): void;
}

const nowhere: TextRange = { index: 0, length: 0 };

const complete = (url: string) => (url === '' || url.startsWith('http') ? url : `http://${url}`);

/** Asks for the title and the address of a link. */
export function InsertLink({ ref, onDone, onCancel }: Props) {
  const { global, colors } = useTheme();
  const [isVisible, setVisible] = useState(false);
  const [title, setTitle] = useState('');
  const [url, setUrl] = useState('');
  const [rangeText, setRange] = useState(nowhere);
  const address = useRef<TextInput>(null);
  const scroll = useRef<ScrollView>(null); // small phones have room for one field above the keyboard
  const { keyboardShown, keyboardHeight } = useKeyboard();
  // The card is centred in what the paddings leave: a keyboard of 300 points moves its middle up
  // by 150.
  const free = { paddingTop: useWindowTop(), paddingBottom: keyboardShown ? keyboardHeight : 0 };
  useImperativeHandle(ref, () => ({
    setModalVisible(isWanted, nextTitle, nextUrl, range) {
      // Missing or empty values leave the fields as they are, so a call that only hides the dialog
      // doesn't disturb them. Such a call runs neither `onDone` nor `onCancel`.
      if (nextTitle) setTitle(nextTitle);
      if (nextUrl) setUrl(nextUrl);
      if (range) setRange(range);
      setVisible(isWanted);
    },
  }));
  // Shared by the button, a press on the backdrop and the system's request to close, so the opener
  // hears of each.
  const cancel = () => {
    setVisible(false);
    onCancel();
  };
  const done = () => {
    setVisible(false);
    onDone({ title, url: complete(url.trim()), rangeText });
  };
  // Needed because opening skips empty values: without it, a link without a title would show the
  // title of the last one.
  const empty = () => {
    setTitle('');
    setUrl('');
  };
  // `submit` keeps the focus when return is pressed, so the keyboard doesn't drop while the title
  // hands over to the address.
  const fields = { autoCapitalize: 'none', submitBehavior: 'submit' } as const;
  return (
    <AppModal
      visible={isVisible}
      disableSwipe
      onRequestClose={cancel}
      onClose={empty}
      modalProps={{ onBackdropPress: cancel }}
    >
      <View style={[styles.middle, free]}>
        <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
          <Text role="heading" style={[global.text, styles.title]}>
            {t('common:insertLink')}
          </Text>
          <ScrollView
            ref={scroll}
            keyboardShouldPersistTaps="handled"
            style={styles.fields}
            contentContainerStyle={styles.column}
          >
            <Field
              {...fields}
              autoFocus
              onFocus={() => scroll.current?.scrollTo({ y: 0 })}
              value={title}
              placeholder={t('common:enterTitle')}
              onChangeText={setTitle}
              onSubmitEditing={() => address.current?.focus()}
            />
            <Field
              {...fields}
              ref={address}
              onFocus={() => scroll.current?.scrollToEnd()}
              value={url}
              inputMode="url"
              placeholder={t('common:enterUrl')}
              onChangeText={setUrl}
              onSubmitEditing={done}
            />
          </ScrollView>
          <View style={styles.buttons}>
            {[['common:cancel', cancel] as const, ['common:ok', done] as const].map(([label, press]) => (
              <AppTouchableOpacity key={label} onPress={press} style={styles.button}>
                <Text style={[global.text, { color: colors.linkColor }]}>{t(label)}</Text>
              </AppTouchableOpacity>
            ))}
          </View>
        </View>
      </View>
    </AppModal>
  );
}

/**
 * `middle` covers the whole modal, and `box-none` lets presses beside the card through to the
 * backdrop, which cancels. When room is short the card shrinks and its fields scroll, while title
 * and buttons stay in view.
 */
const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  card: { flexShrink: 1, width: '86%', maxWidth: 400, borderRadius: 16, padding: 16, gap: 8 },
  fields: { flexGrow: 0 },
  column: { gap: 8 },
  title: { fontWeight: '600', textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
  button: { minWidth: 64, height: 44, alignItems: 'center', justifyContent: 'center' },
});
